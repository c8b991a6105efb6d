import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Card, Text } from '#/ui';
import { space } from '#/ui/theme';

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

const styles = StyleSheet.create({
  label: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  card: { gap: space.sm },
  grow: { flex: 1 },
});
