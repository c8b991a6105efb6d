import { useRef, useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

/**
 * Tells when a block that scrolls sideways has more to show on its right, where an `EdgeFade` then lies over it.
 * The frame takes `onLayout`, the scroller in it takes `scroller`.
 */
export function useEndFade() {
  const sizes = useRef({ frame: 0, content: 0, offset: 0 });
  const [overflows, setOverflows] = useState(false);
  const [hasMore, setHasMore] = useState(false);

  const measure = (change: Partial<typeof sizes.current>) => {
    const { frame, content, offset } = Object.assign(sizes.current, change);
    const isWider = frame > 0 && content > frame + 2;
    setOverflows(isWider);
    setHasMore(isWider && offset + frame < content - 4);
  };
  const onScroll = ({ nativeEvent }: ScrollEvent) => measure({ offset: nativeEvent.contentOffset.x });

  return {
    overflows,
    hasMore,
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => measure({ frame: nativeEvent.layout.width }),
    scroller: {
      horizontal: true,
      // The arrow keys scroll what has the focus.
      tabIndex: overflows ? (0 as const) : undefined,
      showsHorizontalScrollIndicator: false,
      scrollEventThrottle: 64,
      onContentSizeChange: (content: number) => measure({ content }),
      onScroll,
      // The last of the sampled events may come from just before the end.
      onScrollEndDrag: onScroll,
      onMomentumScrollEnd: onScroll,
    },
  };
}
