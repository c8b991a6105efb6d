import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { useReducedMotion } from '../../../ui';
import { useTheme } from '../../../ui/theme';
import { RING } from './geometry';

const OUTSIDE = 6;
const PULSE = { duration: 1400, easing: Easing.inOut(Easing.quad), reduceMotion: ReduceMotion.Never };

/** Breathes around the lesson that the student is at. */
export function Halo() {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  const pulse = useSharedValue(0);
  useEffect(() => {
    if (reduced) return;
    pulse.set(withRepeat(withTiming(1, PULSE), -1, true, undefined, ReduceMotion.Never));
    return () => cancelAnimation(pulse);
  }, [pulse, reduced]);
  const moving = useAnimatedStyle(() => ({
    opacity: 0.35 + 0.4 * pulse.get(),
    transform: [{ scale: 1 + 0.08 * pulse.get() }],
  }));
  return <Animated.View style={[styles.halo, { borderColor: c.lesBd }, moving]} />;
}

const styles = StyleSheet.create({
  halo: {
    position: 'absolute',
    top: -OUTSIDE,
    left: -OUTSIDE,
    width: RING + 2 * OUTSIDE,
    height: RING + 2 * OUTSIDE,
    borderWidth: 3,
    borderRadius: RING / 2 + OUTSIDE,
    pointerEvents: 'none',
  },
});
