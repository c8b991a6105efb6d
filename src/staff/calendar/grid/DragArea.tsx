import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { useTheme } from '#/ui/theme';
import { useTileDrag, type Drop } from './drag';
import { DropTarget } from './DropTarget';
import type { GridSize, Tile } from './geometry';

type Props = {
  days: readonly Date[];
  /** By day. */
  tiles: readonly Tile[][];
  size: GridSize;
  onDrop: (drop: Drop) => void;
  renderTile: (tile: Tile) => ReactNode;
  /** The days as they are. A lifted tile is drawn above them, so that nothing of them is drawn again. */
  children: ReactNode;
};

export function DragArea({ days, tiles, size, onDrop, renderTile, children }: Props) {
  const { c } = useTheme();
  const { gesture, lifted, target, follow } = useTileDrag({ days, tiles, size, onDrop });
  const { left, top, width, height } = lifted?.box ?? {};
  const place = [styles.lifted, { left, top, width, height }];

  return (
    <GestureDetector gesture={gesture}>
      <View style={{ flex: 1, height: 24 * size.hourHeight }}>
        {children}
        {lifted && (
          <>
            <View style={[place, { backgroundColor: c.bg, opacity: 0.6 }]} />
            {target && <DropTarget days={days} slot={target} size={size} height={lifted.box.height} />}
            <Animated.View style={[place, follow]}>{renderTile(lifted.tile)}</Animated.View>
          </>
        )}
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  // A layer of its own: what lies below is not painted again.
  lifted: { position: 'absolute', pointerEvents: 'none', backfaceVisibility: 'hidden' },
});
