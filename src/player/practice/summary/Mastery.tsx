import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import type { SessionSummary } from '#/learning/sessions/types';
import { Text, useReducedMotion, WithEnd } from '#/ui';
import { useTheme } from '#/ui/theme';
import { LabelledCard } from './parts';

const LESSONS_SHOWN = 3;

const gainOf = ({ before, after }: SessionSummary['mastery'][number]) => after - before;

type MasteryProps = {
  mastery: SessionSummary['mastery'];
  /** Of lessons, by their ids. */
  titles: ReadonlyMap<string, string>;
};

/** The lessons that the session has changed most. */
export const Mastery = ({ mastery, titles }: MasteryProps) => (
  <LabelledCard label="Opanowanie lekcji">
    <View style={styles.bars}>
      {[...mastery]
        .sort((a, b) => gainOf(b) - gainOf(a))
        .slice(0, LESSONS_SHOWN)
        .map(({ lessonId, before, after }, index) => (
          <MasteryBar
            key={lessonId}
            title={titles.get(lessonId) ?? 'Lekcja'}
            before={before}
            after={after}
            delay={600 + 150 * index}
          />
        ))}
    </View>
    <Text variant="caption" tone="muted3">
      Pytanie jest opanowane, gdy odpowiesz dobrze kilka razy w odstępach kilku dni.
    </Text>
  </LabelledCard>
);

type MasteryBarProps = {
  title: string;
  /** In percent, as is `after`. */
  before: number;
  after: number;
  /** In milliseconds. */
  delay?: number;
};

const { Never } = ReduceMotion;
const MOVE = { duration: 900, easing: Easing.out(Easing.cubic) };
const percent = (value: number) => Math.min(100, Math.max(0, value));

/** How well a lesson was known before the session, and is known now. */
export function MasteryBar({ title, before, after, delay = 400 }: MasteryBarProps) {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  const [old, now] = [percent(before), percent(after)];
  const [oldText, nowText] = [Math.round(old), Math.round(now)];
  const change = nowText - oldText;

  const shown = useSharedValue(reduced ? now : old);
  useEffect(() => {
    shown.set(reduced ? now : withDelay(delay, withTiming(now, MOVE), Never));
  }, [shown, now, delay, reduced]);
  const moving = useAnimatedStyle(() => ({ width: `${shown.get()}%` }));

  return (
    <View
      accessible
      role="img"
      aria-label={`${title}: opanowanie ${oldText} procent, teraz ${nowText} procent`}
      style={styles.whole}
    >
      <WithEnd
        end={
          <View style={styles.figures}>
            <Text variant="caption" tone="muted3">
              {oldText}% →
            </Text>
            <Text variant="row" weight={700} tone="hi">
              {nowText}%
            </Text>
            {change !== 0 && (
              <Text variant="caption" weight={700} tone="inherit" style={{ color: change > 0 ? c.okFg : c.dangerFg }}>
                {change > 0 ? '+' : '−'}
                {Math.abs(change)}
              </Text>
            )}
          </View>
        }
      >
        <Text variant="row" numberOfLines={2}>
          {title}
        </Text>
      </WithEnd>
      <View style={[styles.track, { borderColor: c.line, backgroundColor: c.fill }]}>
        <Animated.View style={[styles.fill, { backgroundColor: c.lime }, moving]} />
        <View style={[styles.fill, { backgroundColor: c.lesBd, width: `${Math.min(old, now)}%` }]} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bars: { gap: 14 },
  whole: { gap: 8 },
  figures: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  track: { height: 12, borderWidth: 1, borderRadius: 6, overflow: 'hidden' },
  fill: { position: 'absolute', top: 0, bottom: 0, left: 0, borderRadius: 6 },
});
