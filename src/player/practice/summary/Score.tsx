import { StyleSheet, View } from 'react-native';
import type { SessionSummary } from '#/learning/sessions/types';
import { CountUp, useRingGrowth } from '#/player/parts/CountUp';
import { ProgressRing, Text, useReducedMotion } from '#/ui';
import { display, space, useTheme } from '#/ui/theme';
import { Pill } from './parts';
import { headlineOf, passLabel, scoreOf } from './rules';

const MOST_GROWTH = 1.3;

type ScoreProps = {
  summary: SessionSummary;
  /** Why the session ended, where that needs a word. */
  note: string | null;
};

/** The result in a ring, and what to think of it. */
export function Score({ summary, note }: ScoreProps) {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  const growth = useRingGrowth(MOST_GROWTH);
  const { kind, correct, total, perfect, test } = summary;
  const isTest = kind === 'TEST';
  const score = scoreOf(summary);
  const { title, subtitle } = headlineOf(summary);
  const label = passLabel(summary);
  const ring = isTest ? (test?.passed ? c.okBd : c.dangerBd) : perfect ? c.okBd : c.lime;

  return (
    <View style={styles.column}>
      <ProgressRing value={score / 100} size={176 * growth} stroke={14} color={ring} duration={reduced ? 0 : 1100}>
        <View style={styles.figure}>
          <CountUp
            value={score}
            delay={150}
            duration={1000}
            maxFontSizeMultiplier={MOST_GROWTH}
            style={[styles.score, { color: c.textHi }]}
          />
          <Text variant="screen" tone="muted" maxFontSizeMultiplier={MOST_GROWTH} style={styles.percent}>
            %
          </Text>
        </View>
        <Text variant="caption" tone="muted3" maxFontSizeMultiplier={MOST_GROWTH}>
          {isTest ? 'wynik' : 'trafności'}
        </Text>
      </ProgressRing>
      <View style={styles.words}>
        <Text variant="display" tone="hi" align="center" role="heading">
          {title}
        </Text>
        <Text variant="row" weight={400} tone="muted" align="center">
          {subtitle}
        </Text>
      </View>
      <View style={styles.pills}>
        {isTest && label && <Pill label={label} tone={test?.passed ? 'ok' : 'bad'} />}
        <Pill label={`${correct} z ${total} ${isTest ? 'dobrze' : total === 1 ? 'pytania' : 'pytań'}`} />
        {perfect && !isTest && <Pill label="Bez błędu" tone="ok" />}
      </View>
      {note && (
        <Text variant="caption" weight={600} tone="warn" align="center">
          {note}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: space.lg, paddingTop: space.sm },
  figure: { flexDirection: 'row', alignItems: 'flex-start' },
  score: { fontFamily: display(), fontSize: 46, lineHeight: 52 },
  percent: { marginTop: 6, fontVariant: ['proportional-nums'] },
  words: { gap: 4 },
  pills: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: space.sm },
});
