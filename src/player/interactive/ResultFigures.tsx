import { StyleSheet, View } from 'react-native';
import type { SessionSummary } from '#/learning/sessions/types';
import { Card, ProgressRing, Rise, Text, useReducedMotion } from '#/ui';
import { fmtDigits } from '#/ui/dates';
import { display, radius, space, useTheme } from '#/ui/theme';
import { CountUp, useRingGrowth } from '../parts/CountUp';
import { partsWord } from './texts';

const MOST_GROWTH = 1.5;

type ScoreRingProps = { correct: number; total: number; passed: boolean };

export function ScoreRing({ correct, total, passed }: ScoreRingProps) {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  const growth = useRingGrowth(MOST_GROWTH);
  return (
    <ProgressRing
      value={correct / total}
      size={132 * growth}
      stroke={11}
      color={passed ? c.lime : c.warnFg}
      duration={reduced ? 0 : 900}
    >
      <View accessible role="img" aria-label={`${correct} z ${total}`} style={styles.score}>
        <CountUp
          value={correct}
          delay={300}
          duration={400}
          maxFontSizeMultiplier={MOST_GROWTH}
          style={[styles.number, { color: c.textHi }]}
        />
        <Text variant="micro" tone="muted" maxFontSizeMultiplier={MOST_GROWTH}>
          z {total} {total === 1 ? 'poprawnej' : 'poprawnych'}
        </Text>
      </View>
    </ProgressRing>
  );
}

type StatProps = { value: string; label: string; extra?: string; index: number };

function Stat({ value, label, extra, index }: StatProps) {
  const { c } = useTheme();
  return (
    <Rise index={index} style={[styles.tile, { backgroundColor: c.surface, borderColor: c.line }]}>
      <Text variant="screen" tone="hi" style={styles.value}>
        {value}
      </Text>
      <Text variant="caption" tone="muted">
        {label}
      </Text>
      {extra && (
        <Text variant="micro" tone="muted3">
          {extra}
        </Text>
      )}
    </Rise>
  );
}

/** The lesson in numbers; `parts` is how many it has. */
export function Stats({ summary, parts }: { summary: SessionSummary; parts: number }) {
  const { correct, total, points, streak } = summary;
  const rate = total > 0 ? Math.round((100 * correct) / total) : 0;
  return (
    <View style={styles.tiles}>
      {parts > 0 && <Stat index={5} value={String(parts)} label={partsWord(parts)} />}
      <Stat index={6} value={`${correct}/${total}`} label="odpowiedzi" />
      <Stat index={7} value={`${rate}%`} label="skuteczność" />
      <Stat
        index={8}
        value={`+${points}`}
        label="Punkty"
        extra={streak.extendedToday ? `Seria ${streak.days}` : undefined}
      />
    </View>
  );
}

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
  score: { alignItems: 'center' },
  number: { fontFamily: display(700), fontSize: 34, lineHeight: 40 },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  value: { fontFamily: display(700), fontVariant: ['proportional-nums'] },
  tile: { flexBasis: '47%', flexGrow: 1, gap: 2, padding: space.md, borderWidth: 1, borderRadius: radius.tile },
  card: { gap: space.md },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: space.md },
  title: { flex: 1 },
});
