import { useEffect, useEffectEvent } from 'react';
import { usePanGesture } from 'react-native-gesture-handler';
import {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useReducedMotion } from '#/platform/reading/motion';
import { haptic } from '#/platform/touch/haptics';
import { useWindowClass } from '../theme';

export type SheetPlace = 'bottom' | 'panel' | 'dialog';

const DRAG_OUT_MS = 180;
const REFUSED_MS = 500;

const FAR_ENOUGH = 90;
const FAST_ENOUGH = 900;

// Reduced motion takes the distance away, not the time: a sheet then fades.
const always = { reduceMotion: ReduceMotion.Never };
// One curve both ways: where one sheet hands over to the next, their two scrims together stay equally dark.
const slide = { ...always, duration: 220, easing: Easing.out(Easing.cubic) };
const spring = { ...always, mass: 1, stiffness: 400, damping: 40, overshootClamping: true };

type Options = {
  open: boolean;
  place: SheetPlace;
  /** It may not go without a question: a drag only leads to `onRefused`. */
  asks: boolean;
  onClose: () => void;
  onRefused: () => void;
  /** The sheet has left the window. */
  onGone: () => void;
};

/** How a sheet comes, goes and follows the finger. It stays smooth while the main loop is busy. */
export function useSheetMotion({ open, place, asks, onClose, onRefused, onGone }: Options) {
  const { width, height } = useWindowClass();
  const reduced = useReducedMotion();
  const shown = useSharedValue(0);
  const dragged = useSharedValue(0);
  const size = useSharedValue(0);

  const enter = () => {
    if (open) shown.set(withTiming(1, slide));
  };
  const gone = (finished?: boolean) => {
    'worklet';
    if (finished) scheduleOnRN(onGone);
  };
  const leave = useEffectEvent(() =>
    shown.set(dragged.get() < height ? withTiming(0, slide, gone) : withTiming(0, { duration: 0 }, gone)),
  );
  useEffect(() => {
    if (!open) leave();
  }, [open]);

  const askDragged = () => {
    haptic.warning();
    onRefused();
  };
  const drag = usePanGesture({
    enabled: open && place === 'bottom',
    activeOffsetY: 8,
    failOffsetX: [-20, 20],
    onUpdate: ({ translationY }) => {
      dragged.set(Math.max(0, translationY));
    },
    onDeactivate: ({ translationY, velocityY, canceled }) => {
      const passes = !canceled && (translationY > FAR_ENOUGH || velocityY > FAST_ENOUGH);
      if (!passes || asks) {
        dragged.set(withSpring(0, spring));
        if (passes) scheduleOnRN(askDragged);
        return;
      }
      const out = (finished?: boolean) => {
        'worklet';
        if (!finished) return;
        scheduleOnRN(onClose);
        // A caller that is still sending may keep its sheet open. Then it comes back.
        dragged.set(withDelay(REFUSED_MS, withSpring(0, spring), ReduceMotion.Never));
      };
      dragged.set(withTiming(height, { ...always, duration: DRAG_OUT_MS }, out));
    },
  });

  const sheetStyle = useAnimatedStyle(() => {
    const away = reduced ? 0 : 1 - shown.get();
    const below = place === 'dialog' ? (height + size.get()) / 2 : size.get() || height;
    return {
      opacity: reduced ? shown.get() : 1,
      transform: [
        { translateX: place === 'panel' ? away * width : 0 },
        { translateY: dragged.get() + (place === 'panel' ? 0 : away * below) },
      ],
    };
  });
  const scrimStyle = useAnimatedStyle(() => ({
    opacity: shown.get() * Math.max(0, 1 - dragged.get() / (height || 1)),
  }));

  return { enter, drag, sheetStyle, scrimStyle, measure: (measured: number) => size.set(measured) };
}
