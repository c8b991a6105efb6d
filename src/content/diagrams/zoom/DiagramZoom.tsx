import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { ModalWindow } from '#/platform/window/ModalWindow';
import { IconButton, Rise, Text, useWindowInsets } from '#/ui';
import { TopLayer } from '#/ui/sheet/TopLayer';
import { space, useTheme } from '#/ui/theme';
import { Drawing } from '../drawing/Drawing';
import type { DiagramFit } from '../fit';
import { centre } from '../layout/shapes';
import { useLens } from './controls';

type DiagramZoomProps = { fit: DiagramFit; title: string; markedNode?: string; onClose: () => void };

/** A diagram over the whole screen, at first with its letters at least as large as they were meant to be. */
export function DiagramZoom({ fit, title, markedNode, onClose }: DiagramZoomProps) {
  const { c } = useTheme();
  const { top, right, bottom, left } = useWindowInsets();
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
            {/* Whoever touched it goes on with the keys. */}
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
