import { useRef, useState } from 'react';
import {
  StyleSheet,
  View,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';
import { Defs, LinearGradient, Rect, Stop, Svg } from '#/platform/svg';
import { useGradientId } from '../icons/gradient-id';
import { useTheme } from '../theme';

type EdgeFadeProps = {
  edge: 'right' | 'bottom';
  /** The ground that it lies on: a surface, unless said otherwise. */
  color?: string;
};

/** Shows that what is clipped goes on beyond this edge. */
export function EdgeFade({ edge, color }: EdgeFadeProps) {
  const { c } = useTheme();
  const ground = color ?? c.surface;
  const id = useGradientId('fade');
  return (
    <View style={[styles.fade, edge === 'right' ? styles.right : styles.bottom]}>
      <Svg width="100%" height="100%" aria-hidden>
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2={edge === 'right' ? 1 : 0} y2={edge === 'right' ? 0 : 1}>
            <Stop offset="0" stopColor={ground} stopOpacity={0} />
            <Stop offset="1" stopColor={ground} stopOpacity={1} />
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  fade: { position: 'absolute', right: 0, bottom: 0, pointerEvents: 'none' },
  right: { top: 0, width: 32 },
  bottom: { left: 0, height: 32 },
});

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
