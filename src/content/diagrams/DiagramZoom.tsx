import { useState } from 'react';
import { StyleSheet, View, type KeyDownEvent, type LayoutChangeEvent } from 'react-native';
import { GestureDetector, usePanGesture, usePinchGesture, useSimultaneousGestures } from 'react-native-gesture-handler';
import { ModalWindow } from '#/platform/window/ModalWindow';
import { IconButton, Rise, Text, useModalInsets } from '#/ui';
import { TopLayer } from '#/ui/sheet/TopLayer';
import { space, useTheme } from '#/ui/theme';
import { Drawing } from './drawing/Drawing';
import type { DiagramFit } from './fit';
import { centre, type Point } from './layout/shapes';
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

/** Lets people move and zoom a drawing with their fingers, with keys and with buttons. */
function useLens(drawing: Size, start: Lens) {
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

type DiagramZoomProps = { fit: DiagramFit; title: string; markedNode?: string; onClose: () => void };

/** A diagram on the whole screen. At first its text is at least as large as designed. */
export function DiagramZoom({ fit, title, markedNode, onClose }: DiagramZoomProps) {
  const { c } = useTheme();
  const { top, right, bottom, left } = useModalInsets();
  const { layout, geometry, scale } = fit;
  const marked = layout.nodes.find(({ id }) => id === markedNode);
  const start = marked ? centre(marked) : { x: 0, y: 0 };
  const { frame, window, gesture, ...control } = useLens(layout, { ...start, scale: Math.max(1, 1.6 * scale) });

  const insets = { paddingTop: top, paddingRight: right, paddingBottom: bottom, paddingLeft: left };
  return (
    <ModalWindow open label={title} onRequestClose={onClose}>
      <Rise duration={200} distance={0} style={{ flex: 1, backgroundColor: c.bg }}>
        <View style={[styles.whole, insets]} onKeyDown={control.onKeyDown}>
          <View style={styles.header}>
            <Text variant="row" tone="hi" numberOfLines={1} role="heading" style={styles.whole}>
              {title}
            </Text>
            <IconButton icon="x" label="Zamknij" onPress={onClose} />
          </View>
          <GestureDetector gesture={gesture}>
            {/* Keys work once it has the focus, also after a touch. */}
            <View tabIndex={0} style={styles.pane} onLayout={control.onLayout}>
              {frame.width > 0 && (
                <Drawing
                  layout={layout}
                  geometry={geometry}
                  title={title}
                  width={frame.width}
                  height={frame.height}
                  window={window}
                  markedNode={markedNode}
                />
              )}
            </View>
          </GestureDetector>
          <View style={[styles.steps, { right: right + space.md, bottom: bottom + space.md }]}>
            <IconButton icon="minus" label="Oddal" onPress={control.zoomOut} />
            <IconButton icon="plus" label="Przybliż" onPress={control.zoomIn} />
          </View>
        </View>
      </Rise>
      <TopLayer />
    </ModalWindow>
  );
}

const styles = StyleSheet.create({
  whole: { flex: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    paddingHorizontal: space.md,
    paddingVertical: 6,
  },
  pane: { flex: 1, overflow: 'hidden' },
  steps: { position: 'absolute', flexDirection: 'row', gap: space.sm },
});
