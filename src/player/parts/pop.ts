import { ReduceMotion, withSequence, withSpring, withTiming } from 'react-native-reanimated';

type Pop = { to: number; duration: number; damping: number; stiffness: number };

/** For a scale: swells, and springs back. Callers leave it out where motion is reduced. */
export const pop = ({ to, duration, damping, stiffness }: Pop) =>
  withSequence(ReduceMotion.Never, withTiming(to, { duration }), withSpring(1, { damping, stiffness, mass: 1 }));
