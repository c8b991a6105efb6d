import { useEffect, useLayoutEffect, useRef, useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type ScrollViewInstance, type ViewInstance } from 'react-native';
import { Easing, ReduceMotion, useSharedValue, withTiming } from 'react-native-reanimated';
import { Button, EdgeFade, useEndFade, useFontScale, useReducedMotion } from '#/ui';
import { fontScaleCap, radius, useTheme } from '#/ui/theme';
import type { DiagramScreen } from '../screens/types';
import { DiagramZoom } from './DiagramZoom';
import { Drawing } from './drawing/Drawing';
import { revealTotal } from './drawing/reveal';
import { knownCandidates, pickLargeFit, type DiagramFit } from './fit';
import { centre } from './layout/shapes';

type DiagramScreenViewProps = {
  screen: DiagramScreen;
  /** The id of an anchor, whose node is highlighted. */
  highlightAnchor?: string;
  /** Shows everything at once, without an animation. */
  still?: boolean;
};

/** Fits a diagram into the available width. If it would be too small to read, it scrolls and can be enlarged. */
export function DiagramScreenView({ screen, highlightAnchor, still = false }: DiagramScreenViewProps) {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  const fontScale = useFontScale();
  const room = useRef<ViewInstance>(null);
  const [width, setWidth] = useState(0);
  // Measured before the first paint, so that nothing below has to move.
  useLayoutEffect(() => setWidth(Math.floor(room.current?.getBoundingClientRect().width ?? 0)), []);
  const [isZoomed, setZoomed] = useState(false);

  const letters = Math.min(Math.max(1, fontScale), fontScaleCap.body);
  const fit = width > 0 ? pickLargeFit(knownCandidates(screen), width, letters) : null;
  const markedNode = screen.anchors?.find(({ id }) => id === highlightAnchor)?.nodeId;
  const title = screen.caption || 'Diagram';
  const clock = useRevealClock(fit, !reduced && !still && !markedNode);

  const drawing = fit && (
    <Drawing
      layout={fit.layout}
      geometry={fit.geometry}
      title={title}
      width={fit.layout.width * fit.scale}
      height={fit.layout.height * fit.scale}
      markedNode={markedNode}
      clock={clock}
    />
  );
  const marked = fit?.layout.nodes.find(({ id }) => id === markedNode);
  return (
    <View style={[styles.card, { backgroundColor: c.surface, borderColor: c.border }]}>
      <View
        ref={room}
        style={styles.room}
        onLayout={({ nativeEvent }) => setWidth(Math.floor(nativeEvent.layout.width))}
      >
        {fit?.scrolls ? (
          <SideScroll start={marked ? fit.scale * centre(marked).x - width / 2 : 0}>{drawing}</SideScroll>
        ) : (
          drawing
        )}
      </View>
      {fit?.scrolls && (
        <Button
          variant="ghost"
          icon="search"
          label="Powiększ"
          accessibilityLabel={`Powiększ: ${title}`}
          style={styles.zoom}
          onPress={() => setZoomed(true)}
        />
      )}
      {fit && isZoomed && (
        <DiagramZoom fit={fit} title={title} markedNode={markedNode} onClose={() => setZoomed(false)} />
      )}
    </View>
  );
}

/** Runs once, for as long as the diagram takes to draw itself. Undefined if nothing is animated. */
function useRevealClock(fit: DiagramFit | null, moves: boolean) {
  const clock = useSharedValue(0);
  const total = fit ? revealTotal(fit.layout.nodes.length, fit.layout.edges.length) : 0;
  useEffect(() => {
    if (!moves) return;
    clock.set(0);
    clock.set(withTiming(total, { duration: total, easing: Easing.linear, reduceMotion: ReduceMotion.Never }));
  }, [clock, moves, total]);
  return moves ? clock : undefined;
}

/** Scrolls a drawing that is wider than the screen. It starts at `start`. */
function SideScroll({ start, children }: { start: number; children: ReactNode }) {
  const { hasMore, onLayout, scroller } = useEndFade();
  const view = useRef<ScrollViewInstance>(null);
  useEffect(() => {
    if (start > 0) view.current?.scrollTo({ x: start, animated: false });
  }, [start]);
  return (
    <View style={styles.scroll} onLayout={onLayout}>
      <ScrollView ref={view} {...scroller} showsHorizontalScrollIndicator>
        {children}
      </ScrollView>
      {hasMore && <EdgeFade edge="right" />}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: 10,
    paddingTop: 14,
    paddingBottom: 8,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: radius.card,
  },
  room: { alignSelf: 'stretch', alignItems: 'center' },
  scroll: { alignSelf: 'stretch' },
  zoom: { alignSelf: 'center' },
});
