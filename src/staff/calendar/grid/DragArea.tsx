import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector, GestureStateManager, usePanGesture } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { haptic } from '#/platform/touch/haptics';
import { usePageHold } from '#/platform/window/page-hold';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { timeAt } from '#/ui/dates';
import { useTheme } from '#/ui/theme';
import { DropTarget } from './DropTarget';
import { boxAt, slotAt, type GridSize, type Slot, type Tile, type TileBox } from './geometry';

/** Until when the lesson can be dragged to another time. */
export function movableUntil({ awaiting, can, status, endsAt }: ScheduledLesson): number {
  if (awaiting || !(can ? can.move : status === 'PLANNED')) return 0;
  return can ? Infinity : Date.parse(endsAt);
}

const LONG_PRESS_MS = 320;

export type Drop = { item: ScheduledLesson; newStart: Date };

/** What the gesture must know of a tile. Its place is that in the whole grid, not in its day. */
type Box = TileBox & { id: string; column: number; movableUntil: number };

type Lifted = { tile: Tile; box: Box; columnWidth: number };

type Props = {
  days: readonly Date[];
  /** By day. */
  tiles: readonly Tile[][];
  size: GridSize;
  onDrop: (drop: Drop) => void;
  renderTile: (tile: Tile) => ReactNode;
  /** The days as they are. A lifted tile is drawn above them, so that they needn't be drawn again. */
  children: ReactNode;
};

/** A long press lifts a tile, which then follows the finger. One gesture serves all tiles. */
function useTileDrag({ days, tiles, size, onDrop }: Omit<Props, 'renderTile' | 'children'>) {
  const holdPage = usePageHold();
  const [lifted, setLifted] = useState<Lifted | null>(null);
  const [target, setTarget] = useState<Slot | null>(null);

  const all = tiles.flatMap((some, column) => some.map((tile) => ({ tile, box: boxOf(tile, column, size) })));
  const boxes = useSharedValue<Box[]>([]);
  useEffect(() => boxes.set(all.map(({ box }) => box)), [all, boxes]);

  const grabbed = useSharedValue<Box | null>(null);
  const slot = useSharedValue<Slot | null>(null);
  const right = useSharedValue(0);
  const down = useSharedValue(0);
  const follow = useAnimatedStyle(() => ({ transform: [{ translateX: right.get() }, { translateY: down.get() }] }));

  const startDrag = (id: string) => {
    holdPage(true);
    haptic.medium();
    const found = all.find(({ box }) => box.id === id);
    setLifted(found ? { ...found, columnWidth: size.columnWidth } : null);
  };
  const aim = (next: Slot, isFirst: boolean) => {
    if (!isFirst) haptic.select();
    setTarget(next);
  };
  const finishDrag = (id: string | undefined, end: Slot | null) => {
    holdPage(false);
    setLifted(null);
    setTarget(null);
    const item = all.find(({ box }) => box.id === id)?.tile.lesson;
    const day = end && days[end.column];
    if (!item || !day) return;
    const newStart = timeAt(day, end.minute);
    if (newStart.getTime() === Date.parse(item.startsAt)) return;
    haptic.success();
    onDrop({ item, newStart });
  };

  // In days of another width the finger would aim at the wrong one.
  const isLost = lifted !== null && lifted.columnWidth !== size.columnWidth;
  useEffect(() => {
    if (isLost) grabbed.set(null);
  }, [isLost, grabbed]);

  const dayCount = days.length;
  const gesture = usePanGesture({
    // @ts-expect-error -- an option of the browser that the types hide. The detector's own one gets lost.
    touchAction: 'pan-y',
    activateAfterLongPress: LONG_PRESS_MS,
    onBegin: ({ x, y, handlerTag }) => {
      const box = boxAt(boxes.get(), x, y);
      const isMovable = box && box.movableUntil > Date.now();
      // Where nothing can be dragged, a finger that rests first must still scroll the page.
      if (!isMovable) GestureStateManager.fail(handlerTag);
      grabbed.set(isMovable ? box : null);
    },
    onActivate: () => {
      const box = grabbed.get();
      if (!box) return;
      right.set(0);
      down.set(0);
      slot.set(null);
      scheduleOnRN(startDrag, box.id);
    },
    onUpdate: ({ translationX, translationY }) => {
      const box = grabbed.get();
      if (!box) return;
      right.set(translationX);
      down.set(translationY);
      const last = slot.get();
      const next = slotAt(box, translationX, translationY, dayCount, size);
      if (last && last.column === next.column && last.minute === next.minute) return;
      slot.set(next);
      scheduleOnRN(aim, next, last === null);
    },
    onDeactivate: ({ translationX, translationY, canceled }) => {
      const box = grabbed.get();
      const end = box && !canceled ? slotAt(box, translationX, translationY, dayCount, size) : null;
      scheduleOnRN(finishDrag, box?.id, end);
    },
  });

  return { gesture, lifted: isLost ? null : lifted, target, follow };
}

const boxOf = ({ lesson, left, top, width, height }: Tile, column: number, { columnWidth }: GridSize): Box => ({
  id: lesson.id,
  column,
  left: column * columnWidth + left,
  top,
  width,
  height,
  movableUntil: movableUntil(lesson),
});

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
