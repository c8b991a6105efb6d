import { StyleSheet, View } from 'react-native';
import { Text } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';

const UPDATE = 'Ten rodzaj pytania wymaga nowszej wersji aplikacji. Zaktualizuj ją';

/** Stands where a question of a type that this app doesn't know would have its answer. */
export function UnknownQuestion({ canSkip }: { canSkip: boolean }) {
  const { c } = useTheme();
  return (
    <View role="alert" style={[styles.box, { backgroundColor: c.moveBg, borderColor: c.warnBd }]}>
      <Text tone="warn">{canSkip ? `${UPDATE}, a na razie pomiń pytanie.` : `${UPDATE}.`}</Text>
    </View>
  );
}

const styles = StyleSheet.create({ box: { padding: space.lg, borderWidth: 1, borderRadius: radius.tileLg } });
