import { useEffect } from 'react';
import {
  createAnimatedComponent,
  Easing,
  ReduceMotion,
  useAnimatedProps,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { Circle } from 'react-native-svg';

const AnimatedCircle = createAnimatedComponent(Circle);

type ProgressArcProps = {
  cx: number;
  cy: number;
  r: number;
  strokeWidth: number;
  fill: string;
  stroke: string;
  /** From 0 to 1. */
  value: number;
  duration: number;
};

/** The part of a ring that is reached. It grows from nothing, and from one value to the next. */
export function ProgressArc({ value, duration, ...circle }: ProgressArcProps) {
  const shown = useSharedValue(0);
  useEffect(() => {
    const motion = { duration, easing: Easing.out(Easing.cubic), reduceMotion: ReduceMotion.Never };
    shown.set(duration > 0 ? withTiming(value, motion) : value);
  }, [shown, value, duration]);

  const length = 2 * Math.PI * circle.r;
  const arc = useAnimatedProps(() => ({ strokeDashoffset: length * (1 - shown.get()) }));
  return <AnimatedCircle {...circle} strokeLinecap="round" strokeDasharray={[length, length]} animatedProps={arc} />;
}
