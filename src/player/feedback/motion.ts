import { useEffect } from 'react';
import {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { useReducedMotion } from '#/ui';

const { Never } = ReduceMotion;
const RISE = { duration: 260, easing: Easing.out(Easing.cubic), reduceMotion: Never };
const BADGE = { mass: 1, damping: 9, stiffness: 200 };

export function usePanelMotion() {
  const reduced = useReducedMotion();
  const hidden = useSharedValue(reduced ? 0 : 1);
  useEffect(() => {
    hidden.set(reduced ? 0 : withTiming(0, RISE));
  }, [hidden, reduced]);
  return useAnimatedStyle(() => ({
    opacity: 1 - 0.4 * hidden.get(),
    transform: [{ translateY: 320 * hidden.get() }],
  }));
}

/** The points pop in once the panel is on its way. */
export function useBadgeMotion() {
  const reduced = useReducedMotion();
  const shown = useSharedValue(reduced ? 1 : 0);
  useEffect(() => {
    shown.set(reduced ? 1 : withDelay(180, withSpring(1, BADGE), Never));
  }, [shown, reduced]);
  return useAnimatedStyle(() => ({ opacity: shown.get(), transform: [{ scale: shown.get() }] }));
}
