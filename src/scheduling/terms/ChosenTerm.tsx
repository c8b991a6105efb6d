import { StyleSheet, View } from 'react-native';
import { Chip, Text } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';

/** Sums up the choice, since its tile may be out of sight. */
export function ChosenTerm({ label, children }: { label: string; children: string }) {
  const { c } = useTheme();
  return (
    <View style={[styles.box, { backgroundColor: c.lesBg, borderColor: c.lesBd }]}>
      <Chip label={label} tone="lime" />
      <Text variant="caption" tone="inherit" style={[styles.text, { color: c.lesFg }]}>
        {children}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    padding: space.sm,
    borderWidth: 1,
    borderRadius: radius.panel,
  },
  text: { flex: 1 },
});
