import { useEffect, useRef } from 'react';
import {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useReducedMotion } from '#/ui';
import { pop } from '../figures/pop';
import type { PanelTone } from '../questions/rules';

const { Never } = ReduceMotion;
const ENTER = { duration: 240, easing: Easing.out(Easing.cubic), reduceMotion: Never };
const GOOD = { to: 1.03, duration: 110, damping: 10, stiffness: 220 };

const noMore = () =>
  withSequence(
    Never,
    withTiming(-9, { duration: 45 }),
    withTiming(9, { duration: 70 }),
    withTiming(-7, { duration: 65 }),
    withTiming(6, { duration: 60 }),
    withTiming(0, { duration: 50 }),
  );

/** A question slides in, jumps at a good answer and shakes its head at a wrong one: once for each `feedbackSeq`. */
export function useCardMotion(feedbackSeq: number, tone: PanelTone | null) {
  const reduced = useReducedMotion();
  const enter = useSharedValue(reduced ? 1 : 0);
  const shake = useSharedValue(0);
  const scale = useSharedValue(1);
  useEffect(() => {
    enter.set(reduced ? 1 : withTiming(1, ENTER));
  }, [enter, reduced]);

  const played = useRef(feedbackSeq);
  useEffect(() => {
    if (played.current === feedbackSeq) return;
    played.current = feedbackSeq;
    if (reduced) return;
    if (tone === 'ok') scale.set(pop(GOOD));
    if (tone === 'bad') shake.set(noMore());
  }, [feedbackSeq, tone, reduced, scale, shake]);

  return useAnimatedStyle(() => ({
    opacity: enter.get(),
    transform: [{ translateX: (1 - enter.get()) * 24 + shake.get() }, { scale: scale.get() }],
  }));
}
