import { usePanGesture } from 'react-native-gesture-handler';
import { useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { usePageHold } from '#/platform/window/page-hold';

const FAR_ENOUGH = 60;

/** Turns the page of a calendar by a swipe to the side. */
export function usePageSwipe(onSwipe: (pages: 1 | -1) => void) {
  const holdPage = usePageHold();
  // The gesture counts its way from where it became active, 40 in.
  const from = useSharedValue(0);
  return usePanGesture({
    // @ts-expect-error -- an option of the browser that the types hide. The detector's own one gets lost.
    touchAction: 'pan-y',
    activeOffsetX: [-40, 40],
    failOffsetY: [-12, 12],
    onBegin: ({ absoluteX }) => from.set(absoluteX),
    onActivate: () => scheduleOnRN(holdPage, true),
    onDeactivate: ({ absoluteX, canceled }) => {
      scheduleOnRN(holdPage, false);
      const way = absoluteX - from.get();
      if (!canceled && Math.abs(way) > FAR_ENOUGH) scheduleOnRN(onSwipe, way < 0 ? 1 : -1);
    },
  });
}
