import { StyleSheet, View } from 'react-native';
import { Text } from '../../ui';
import { space } from '../../ui/theme';

/** One fact about a lesson. */
export function InfoRow({ label, value }: { label: string; value: string }) {
  return (
    <View accessible style={styles.row}>
      <Text variant="caption" tone="muted" style={styles.label}>
        {label}
      </Text>
      <Text style={styles.value}>{value}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  // In large type the value goes below its label.
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.md },
  label: { minWidth: 96, lineHeight: 20 },
  value: { flexGrow: 1, flexShrink: 1, flexBasis: 160 },
});
