import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon, Text, useWindowInsets } from '#/ui';
import { space, useTheme } from '#/ui/theme';

/** Stands where one would write, and says why one can't. */
export function ReadOnlyFooter({ text, children }: { text: string; children?: ReactNode }) {
  const { c } = useTheme();
  const { bottom } = useWindowInsets();
  return (
    <View
      style={[
        styles.footer,
        { borderTopColor: c.line, backgroundColor: c.surface, paddingBottom: space.md + Math.min(16, bottom) },
      ]}
    >
      <View accessible aria-label={text} style={styles.row}>
        <Icon name="lock" size={16} strokeWidth={2} color={c.muted} />
        <Text variant="caption" tone="muted" style={styles.text}>
          {text}
        </Text>
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { gap: space.sm, paddingTop: space.md, paddingHorizontal: space.lg, borderTopWidth: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  text: { flex: 1 },
});
