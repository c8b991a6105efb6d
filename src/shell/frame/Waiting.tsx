import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTheme } from '#/ui/theme';

/** Shows while nothing else can: the session, or the code of a page, is on its way. */
export function Waiting() {
  const { c } = useTheme();
  return (
    <View style={[styles.page, { backgroundColor: c.bg }]}>
      <ActivityIndicator aria-label="Ładowanie" aria-busy color={c.muted} />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
