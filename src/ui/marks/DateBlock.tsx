import { StyleSheet, View } from 'react-native';
import { MONTH_SHORT } from '../dates';
import { Text } from '../text/Text';
import { radius, useTheme } from '../theme';

/** The day over its month, like a leaf of a calendar. */
export function DateBlock({ iso, accent }: { iso: string; accent?: boolean }) {
  const { c } = useTheme();
  const date = new Date(iso);
  return (
    <View style={[styles.block, { backgroundColor: accent ? c.lesBg : c.fill }]}>
      <Text variant="section" weight={700} tone="inherit" style={{ color: accent ? c.lesFg : c.text }}>
        {date.getDate()}
      </Text>
      <Text variant="label" upper tone="inherit" style={{ color: accent ? c.lesFg : c.muted2 }}>
        {MONTH_SHORT[date.getMonth()]}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { width: 44, paddingVertical: 4, borderRadius: radius.field, alignItems: 'center' },
});
