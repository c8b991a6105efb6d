import { StyleSheet, View } from 'react-native';
import { CountUp } from '#/player/parts/CountUp';
import { ProgressRing, Text, useFontScale, useReducedMotion } from '#/ui';
import { display, useTheme } from '#/ui/theme';

/** The ring grows with the texts in it, as long as it leaves room for others. */
const MOST_GROWTH = 1.5;

type ScoreRingProps = { correct: number; total: number; passed: boolean };

export function ScoreRing({ correct, total, passed }: ScoreRingProps) {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  const growth = Math.min(MOST_GROWTH, Math.max(1, useFontScale()));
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

const styles = StyleSheet.create({
  score: { alignItems: 'center' },
  number: { fontFamily: display(700), fontSize: 34, lineHeight: 40 },
});
