import { StyleSheet, View } from 'react-native';
import { Text, useFontScale } from '#/ui';
import { space } from '#/ui/theme';

/** One fact about a lesson. */
export function InfoRow({ label, value }: { label: string; value: string }) {
  // In large type the value goes below its label.
  const room = 160 * useFontScale();
  return (
    <View accessible style={styles.row}>
      <Text variant="caption" tone="muted" style={styles.label}>
        {label}
      </Text>
      <Text style={[styles.value, { flexBasis: room }]}>{value}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.md },
  label: { minWidth: 96, lineHeight: 20 },
  value: { flexGrow: 1, maxWidth: '100%' },
});
