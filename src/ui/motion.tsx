// Movement that wraps its children and changes nothing but their opacity and transform.

import { useEffect, type ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { useReducedMotion } from '#/platform/reading/motion';

export type Wrapper = { style?: StyleProp<ViewStyle>; children?: ReactNode };

/** A fast start and a long, soft landing. */
const EASE_OUT = Easing.bezier(0.2, 0.8, 0.2, 1);
const SWAY = Easing.inOut(Easing.sin);
// The hook above follows the setting live. The library's own check knows only how it stood at the start.
const { Never } = ReduceMotion;

/** Runs from 0 to 1 once. With reduced motion it is 1 from the first draw. */
function useEntrance(duration: number, delay = 0): SharedValue<number> {
  const reduced = useReducedMotion();
  const progress = useSharedValue(reduced ? 1 : 0);
  useEffect(() => {
    progress.set(reduced ? 1 : withDelay(delay, withTiming(1, { duration, easing: EASE_OUT }), Never));
  }, [progress, reduced, duration, delay]);
  return progress;
}

/** Runs from 0 to 1 and back without end. With reduced motion it rests. */
function useLoop(there: number, back: number, easing: typeof SWAY, delay = 0): SharedValue<number> {
  const reduced = useReducedMotion();
  const progress = useSharedValue(0);
  useEffect(() => {
    if (reduced) return;
    const lap = () =>
      withSequence(withTiming(1, { duration: there, easing }), withTiming(0, { duration: back, easing }));
    // Every lap of a repetition begins where its first one did, and that first one may begin halfway.
    progress.set(withDelay(delay, withSequence(lap(), withRepeat(lap(), -1)), Never));
    return () => cancelAnimation(progress);
  }, [progress, reduced, there, back, easing, delay]);
  return progress;
}

export type RiseProps = Wrapper & { index?: number; step?: number; duration?: number; distance?: number };

/** Lets the blocks of a screen land one after another, by their `index` from the top. */
export function Rise({ index = 0, step = 70, duration = 500, distance = 14, style, children }: RiseProps) {
  const progress = useEntrance(duration, Math.min(index, 12) * step);
  const moving = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateY: (1 - progress.get()) * distance }],
  }));
  return <Animated.View style={[style, moving]}>{children}</Animated.View>;
}

/** One screen after another, from the side it lies on. Give each its own `key`. */
export function Enter({ direction, style, children }: Wrapper & { direction?: 'next' | 'prev' }) {
  const progress = useEntrance(direction ? 380 : 500);
  const side = direction === 'next' ? 36 : -36;
  const moving = useAnimatedStyle(() => {
    const away = 1 - progress.get();
    return {
      opacity: progress.get(),
      transform: [direction ? { translateX: away * side } : { translateY: away * 14 }],
    };
  });
  return <Animated.View style={[style, moving]}>{children}</Animated.View>;
}

export type FloatProps = Wrapper & { period?: number; delay?: number; lift?: number; tilt?: number };

export function Float({ period = 5000, delay = 0, lift = 5, tilt = 2, style, children }: FloatProps) {
  const progress = useLoop(period / 2, period / 2, SWAY, delay);
  const moving = useAnimatedStyle(() => ({
    transform: [{ translateY: -lift * progress.get() }, { rotate: `${tilt * progress.get()}deg` }],
  }));
  return <Animated.View style={[style, moving]}>{children}</Animated.View>;
}

export function Spin({ period = 30_000, style, children }: Wrapper & { period?: number }) {
  const progress = useLoop(period, 0, Easing.linear);
  const moving = useAnimatedStyle(() => ({ transform: [{ rotate: `${360 * progress.get()}deg` }] }));
  return <Animated.View style={[style, moving]}>{children}</Animated.View>;
}

export function Twinkle({ delay = 0, style, children }: Wrapper & { delay?: number }) {
  const progress = useLoop(1000, 1000, SWAY, delay);
  const moving = useAnimatedStyle(() => ({
    opacity: 1 - 0.5 * progress.get(),
    transform: [{ scale: 1 - 0.4 * progress.get() }],
  }));
  return <Animated.View style={[style, moving]}>{children}</Animated.View>;
}

/** Turns a little about the point `originY` below its centre. */
export function Swing({ originY = 0, style, children }: Wrapper & { originY?: number }) {
  const progress = useLoop(1500, 1500, SWAY);
  const moving = useAnimatedStyle(() => ({
    transform: [{ translateY: originY }, { rotate: `${3 * progress.get()}deg` }, { translateY: -originY }],
  }));
  return <Animated.View style={[style, moving]}>{children}</Animated.View>;
}

/** For a faint sign around what matters: it comes and goes, and rests where it is faint. */
export function Breathe({ style }: Pick<Wrapper, 'style'>) {
  const progress = useLoop(1400, 1400, SWAY);
  const moving = useAnimatedStyle(() => ({
    opacity: 0.35 + 0.4 * progress.get(),
    transform: [{ scale: 1 + 0.08 * progress.get() }],
  }));
  return <Animated.View style={[style, moving]} />;
}

/** Says that something is still to come. */
export function Pulse({ style, children }: Wrapper) {
  const progress = useLoop(900, 900, SWAY);
  const moving = useAnimatedStyle(() => ({ opacity: 1 - 0.45 * progress.get() }));
  return <Animated.View style={[style, moving]}>{children}</Animated.View>;
}
