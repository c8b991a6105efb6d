import { FadeIn, LinearTransition, ReduceMotion, ZoomIn } from 'react-native-reanimated';
import { useReducedMotion } from '#/ui';

const { Never } = ReduceMotion;
const MOTION = {
  zoom: ZoomIn.duration(140).reduceMotion(Never),
  fade: FadeIn.duration(140).reduceMotion(Never),
  glide: LinearTransition.duration(160).reduceMotion(Never),
};

/** How pieces come to their places, and make room for each other. Nothing moves where motion is reduced. */
export const useArrival = (): Partial<typeof MOTION> => (useReducedMotion() ? {} : MOTION);
