import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, ReduceMotion, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useReducedMotion } from '#/ui';
import { useTheme } from '#/ui/theme';

type ProgressBarProps = {
  /** From 0 to 1. */
  value: number;
  /** The same in words: 3 z 10. */
  done: number;
  total: number;
};

const MOVE = { duration: 420, easing: Easing.out(Easing.cubic), reduceMotion: ReduceMotion.Never };

/** How far a session or a lesson is. */
export function ProgressBar({ value, done, total }: ProgressBarProps) {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  const shown = useSharedValue(value);
  useEffect(() => {
    shown.set(reduced ? value : withTiming(value, MOVE));
  }, [shown, value, reduced]);
  const moving = useAnimatedStyle(() => ({ width: `${100 * shown.get()}%`, minWidth: shown.get() > 0 ? HEIGHT : 0 }));

  return (
    <View
      accessible
      role="progressbar"
      aria-label="Postęp sesji"
      aria-valuemin={0}
      aria-valuemax={total}
      aria-valuenow={done}
      aria-valuetext={`${done} z ${total}`}
      style={[styles.track, { borderColor: c.line, backgroundColor: c.fill }]}
    >
      <Animated.View style={[styles.fill, { backgroundColor: c.lime }, moving]}>
        <View style={[styles.shine, { backgroundColor: c.limeH }]} />
      </Animated.View>
    </View>
  );
}

const HEIGHT = 14;

const styles = StyleSheet.create({
  track: { flex: 1, height: HEIGHT, borderWidth: 1, borderRadius: HEIGHT / 2, overflow: 'hidden' },
  fill: { height: '100%', borderRadius: HEIGHT / 2, overflow: 'hidden' },
  shine: { height: 3, marginTop: 3, marginHorizontal: 6, borderRadius: 2, opacity: 0.8 },
});
