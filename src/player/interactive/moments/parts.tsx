// What the moments of a lesson are built from: its welcome, the word before the final questions, its result.

import { StyleSheet, View } from 'react-native';
import { Icon, Text, type GlyphName } from '#/ui';
import { useTheme } from '#/ui/theme';

export const Title = ({ children }: { children: string }) => (
  <Text variant="hero" tone="hi" align="center" role="heading" style={styles.title}>
    {children}
  </Text>
);

export const Lead = ({ children }: { children: string }) => (
  <Text tone="text2" align="center" style={styles.lead}>
    {children}
  </Text>
);

type FactProps = { icon: GlyphName; label: string; tone?: 'plain' | 'reward' };

export function Fact({ icon, label, tone = 'plain' }: FactProps) {
  const { c } = useTheme();
  const [ink, ground, edge] = tone === 'reward' ? [c.flame, c.flameBg, c.flame] : [c.text2, c.bg, c.border];
  return (
    <View style={[styles.fact, { backgroundColor: ground, borderColor: edge }]}>
      <Icon name={icon} size={15} color={ink} />
      <Text variant="caption" weight={600} tone="inherit" style={{ color: ink }}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  title: { fontSize: 28, lineHeight: 33 },
  lead: { alignSelf: 'center', maxWidth: 340, lineHeight: 22 },
  fact: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 32,
    paddingVertical: 4,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 16,
  },
});
