import { useState } from 'react';
import type { KeyDownEvent, LayoutChangeEvent } from 'react-native';
import { usePanGesture, usePinchGesture, useSimultaneousGestures } from 'react-native-gesture-handler';
import type { Point } from '../layout/shapes';
import { keepInView, pan, wholeScale, windowOf, zoom, type Lens, type Size } from './lens';

const STEP = 1.5;
const MAX_ZOOM = 3;
const KEY_WAY = 60;

const WAYS = new Map([
  ['ArrowLeft', { x: KEY_WAY, y: 0 }],
  ['ArrowRight', { x: -KEY_WAY, y: 0 }],
  ['ArrowUp', { x: 0, y: KEY_WAY }],
  ['ArrowDown', { x: 0, y: -KEY_WAY }],
]);
const ZOOMS = new Map([
  ['+', STEP],
  ['=', STEP],
  ['-', 1 / STEP],
]);

/** Moves over a drawing, closer to it, and back until all of it is in view: by fingers, by keys and by steps. */
export function useLens(drawing: Size, start: Lens) {
  const [frame, setFrame] = useState<Size>({ width: 0, height: 0 });
  const [lens, setLens] = useState(start);
  const limits = { smallest: Math.min(start.scale, wholeScale(drawing, frame)), largest: MAX_ZOOM * start.scale };
  const settled = (next: Lens) => keepInView(next, drawing, frame);

  const panBy = (way: Point) => setLens((now) => settled(pan(settled(now), way)));
  const zoomBy = (factor: number, focus = { x: 0, y: 0 }) =>
    setLens((now) => settled(zoom(settled(now), factor, focus, limits)));

  const panGesture = usePanGesture({
    // @ts-expect-error -- an option of the browser that the types hide: the page itself would scroll and zoom.
    touchAction: 'none',
    disableReanimated: true,
    onUpdate: ({ changeX, changeY }) => panBy({ x: changeX, y: changeY }),
  });
  const pinchGesture = usePinchGesture({
    // @ts-expect-error -- as above.
    touchAction: 'none',
    disableReanimated: true,
    onUpdate: ({ scaleChange, focalX, focalY }) =>
      zoomBy(scaleChange, { x: focalX - frame.width / 2, y: focalY - frame.height / 2 }),
  });

  return {
    frame,
    window: windowOf(settled(lens), frame),
    gesture: useSimultaneousGestures(panGesture, pinchGesture),
    zoomIn: () => zoomBy(STEP),
    zoomOut: () => zoomBy(1 / STEP),
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => setFrame(nativeEvent.layout),
    onKeyDown: ({ nativeEvent }: KeyDownEvent) => {
      const way = WAYS.get(nativeEvent.key);
      const factor = ZOOMS.get(nativeEvent.key);
      if (way) panBy(way);
      if (factor) zoomBy(factor);
    },
  };
}
