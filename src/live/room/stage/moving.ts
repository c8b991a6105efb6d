import { useRef } from 'react';
import { usePanGesture } from 'react-native-gesture-handler';
import { usePageHold } from '#/platform/window/page-hold';

/** How far something stands from its corner at the bottom right. */
export type Way = { left: number; up: number };

const between = (value: number, most: number) => Math.max(0, Math.min(value, most));

/** A window that lies over the app can be pushed off what one wants to press; it stays inside `free`. */
export function useMoving(way: Way, free: Way, onMove: (way: Way) => void) {
  const holdPage = usePageHold();
  const settled = ({ left, up }: Way): Way => ({ left: between(left, free.left), up: between(up, free.up) });
  const at = settled(way);
  const from = useRef(at);
  const gesture = usePanGesture({
    // @ts-expect-error -- an option of the browser that the types hide: the page itself would scroll.
    touchAction: 'none',
    disableReanimated: true,
    onActivate: () => {
      holdPage(true);
      from.current = at;
    },
    onUpdate: ({ translationX, translationY }) =>
      onMove(settled({ left: from.current.left - translationX, up: from.current.up - translationY })),
    onDeactivate: () => holdPage(false),
  });
  return { at, gesture };
}
