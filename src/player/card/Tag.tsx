import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '#/ui';
import { height, useTheme, type ColorKey } from '#/ui/theme';

type TagProps = { label: string; bg: ColorKey; fg: ColorKey; icon?: ReactNode };

/** Where a question comes from. */
export function Tag({ label, bg, fg, icon }: TagProps) {
  const { c } = useTheme();
  return (
    <View style={[styles.tag, { backgroundColor: c[bg] }]}>
      {icon}
      <Text variant="caption" weight={600} tone="inherit" numberOfLines={1} style={[styles.label, { color: c[fg] }]}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    minHeight: height.chip,
    maxWidth: '100%',
    paddingHorizontal: 9,
    borderRadius: height.chip / 2,
  },
  label: { flexShrink: 1 },
});
