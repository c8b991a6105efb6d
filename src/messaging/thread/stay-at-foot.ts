import { useRef, type RefObject } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import type { LongListRef } from '#/ui';

/** The list counts as scrolled to its foot while less than this is out of view. */
const NEAR_PX = 40;

const awayFromFoot = <Row>(list: LongListRef<Row>) =>
  list.getFirstItemOffset() +
  list.getChildContainerDimensions().height -
  list.getWindowSize().height -
  list.getAbsoluteLastScrollOffset();

/**
 * Keeps the newest message in view until somebody scrolls away from it: while rows get their true heights, when another
 * message comes, and when the keyboard, a longer text or a late button takes room from the list.
 */
export function useStayAtFoot<Row>(list: RefObject<LongListRef<Row> | null>) {
  const isThere = useRef(true);
  const before = useRef({ y: 0, away: 0, height: 0 });
  const follow = () => {
    if (isThere.current) list.current?.scrollToEnd({ animated: false });
  };
  return {
    /** For a change at the foot itself: the list is too short for a moment, and must not lose its place by that. */
    stay: () => {
      isThere.current = true;
    },
    /** Leads somebody to another row, which may well be one of the last. */
    leadTo: async (index: number, animated: boolean) => {
      isThere.current = false;
      await list.current?.scrollToIndex({ index, animated, viewPosition: 0.5 });
      isThere.current = list.current !== null && awayFromFoot(list.current) < NEAR_PX;
    },
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
      const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
      const { y } = contentOffset;
      const { height } = contentSize;
      const away = height - layoutMeasurement.height - y;
      const last = before.current;
      // Rows that come, go or grow move the foot away too, until the list corrects its place. Nobody has scrolled then.
      if (away < NEAR_PX) isThere.current = true;
      else if (height === last.height && y < last.y && away > last.away) isThere.current = false;
      before.current = { y, away, height };
    },
    onContentSizeChange: follow,
    onLayout: follow,
  };
}
