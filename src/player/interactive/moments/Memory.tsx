import { StyleSheet, View } from 'react-native';
import type { SessionSummary } from '#/learning/sessions/types';
import { Card, Rise, Text } from '#/ui';
import { fmtDigits } from '#/ui/dates';
import { space } from '#/ui/theme';

type MemoryProps = {
  outcome: NonNullable<SessionSummary['interactive']>;
  /** Of the fragments, by their ids. */
  titles: ReadonlyMap<string, string>;
};

/** How well each part of the lesson is remembered. */
export const Memory = ({ outcome: { fragments, weakestDueAt }, titles }: MemoryProps) => (
  <Rise index={9}>
    <Card style={styles.card}>
      <Text variant="row" weight={600} tone="hi" role="heading">
        Co zapamiętałeś z lekcji
      </Text>
      {fragments.map(({ fragmentId, retrievability }) => (
        <View key={fragmentId} style={styles.row}>
          <Text tone="text2" style={styles.title}>
            {titles.get(fragmentId) ?? 'Część lekcji'}
          </Text>
          <Text weight={700}>{Math.round(100 * retrievability)}%</Text>
        </View>
      ))}
      {weakestDueAt && (
        <Text variant="caption" tone="muted3">
          Najsłabsza część lekcji wróci w powtórce około {fmtDigits(weakestDueAt)}.
        </Text>
      )}
    </Card>
  </Rise>
);

const styles = StyleSheet.create({
  card: { gap: space.md },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: space.md },
  title: { flex: 1 },
});
