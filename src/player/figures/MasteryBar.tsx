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
import { Text, useReducedMotion, WithEnd } from '#/ui';
import { useTheme } from '#/ui/theme';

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
  whole: { gap: 8 },
  figures: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  track: { height: 12, borderWidth: 1, borderRadius: 6, overflow: 'hidden' },
  fill: { position: 'absolute', top: 0, bottom: 0, left: 0, borderRadius: 6 },
});
