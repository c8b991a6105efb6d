import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { ReduceMotion, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useReducedMotion } from '#/platform/reading/motion';

/** How far one scrolls before the header folds or unfolds. */
const ENOUGH = 24;

/**
 * On a phone half of the window is header: it folds while the lessons below scroll on, and unfolds when they scroll
 * back. It lies over the lessons, which keep `room` for it at their top, so nothing of them moves meanwhile.
 */
export function useFolding(folds: boolean) {
  const reduced = useReducedMotion();
  const [room, setRoom] = useState(0);
  const folded = useSharedValue(0);
  const isFolded = useRef(false);
  /** Where the lessons were last, and where they last changed direction. */
  const way = useRef({ last: 0, from: 0 });
  const isByHand = useRef(false);
  const takeInHand = () => {
    isByHand.current = true;
  };

  const fold = (wanted: boolean) => {
    if (isFolded.current === wanted) return;
    isFolded.current = wanted;
    const end = Number(wanted);
    folded.set(reduced ? end : withTiming(end, { duration: 180, reduceMotion: ReduceMotion.Never }));
  };

  return {
    room,
    /** Behind another screen it has no height. */
    measure: (height: number) => {
      if (height > 0) setRoom(height);
    },
    header: useAnimatedStyle(() => ({
      opacity: 1 - folded.get(),
      transform: [{ translateY: -room * folded.get() }],
    })),
    /** For what stands right below the header. */
    below: useAnimatedStyle(() => ({ transform: [{ translateY: room * (1 - folded.get()) }] })),
    /**
     * For the view around the lessons: they also scroll by themselves, as a long list does while it finds its place.
     */
    hands: { onTouchStart: takeInHand, onWheel: takeInHand },
    unfold: () => {
      // The end of a scroll may be reported late, and must not fold it again.
      isByHand.current = false;
      fold(false);
    },
    /** The lessons were put at this place by the app: nobody has scrolled. */
    place: (y: number) => {
      way.current = { last: y, from: y };
    },
    placeNow: () => way.current.last,
    scroll: (y: number) => {
      const { last, from } = way.current;
      const start = !isByHand.current ? y : (y - last) * (last - from) < 0 ? last : from;
      way.current = { last: y, from: start };
      if (folds && y - start > ENOUGH) fold(true);
      if (start - y > ENOUGH || y <= 0) fold(false);
    },
  };
}

export type Folding = ReturnType<typeof useFolding>;

/**
 * The header may grow while somebody aims at a lesson, as when a request comes in: then it lies over more of the
 * lessons, which are scrolled along and so stay where they are.
 */
export function useStandstill({ room, placeNow, place }: Folding, scrollTo: (y: number) => void) {
  const known = useRef(room);
  const follow = useEffectEvent((way: number) => {
    const y = Math.max(0, placeNow() + way);
    place(y);
    scrollTo(y);
  });
  useLayoutEffect(() => {
    const way = room - known.current;
    // Without a height yet, there was nothing to be seen below it.
    if (known.current > 0 && way !== 0) follow(way);
    known.current = room;
  }, [room]);
}
