// What the summary is built from.

import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Card, Text } from '#/ui';
import { space, useTheme } from '#/ui/theme';

type LabelledProps = { label: string; glyph?: ReactNode; grow?: boolean; children: ReactNode };

export const Label = ({ glyph, label }: Pick<LabelledProps, 'glyph' | 'label'>) => (
  <View style={styles.label}>
    {glyph}
    <Text variant="label" upper tone="muted2">
      {label}
    </Text>
  </View>
);

/** A card of the summary, under the name of what it tells. */
export const LabelledCard = ({ label, glyph, grow, children }: LabelledProps) => (
  <Card style={[styles.card, grow && styles.grow]}>
    <Label glyph={glyph} label={label} />
    {children}
  </Card>
);

const LOOKS = {
  ok: ['okBg', 'okFg'],
  bad: ['dangerBg', 'dangerFg'],
  neutral: ['fill', 'text2'],
} as const;

export function Pill({ label, tone = 'neutral' }: { label: string; tone?: keyof typeof LOOKS }) {
  const { c } = useTheme();
  const [bg, fg] = LOOKS[tone];
  return (
    <View style={[styles.pill, { backgroundColor: c[bg] }]}>
      <Text variant="caption" weight={700} tone="inherit" style={{ color: c[fg] }}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  label: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  card: { gap: space.sm },
  grow: { flex: 1 },
  pill: { minHeight: 28, justifyContent: 'center', paddingVertical: 4, paddingHorizontal: 12, borderRadius: 14 },
});
