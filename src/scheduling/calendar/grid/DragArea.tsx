/*
 * Lets a lesson be moved by a long press and reports its new start. The gesture's callbacks work
 * on shared values, so a tile follows the finger without a React render for each movement. They
 * cross to React through scheduleOnRN at three moments: lift, a change of slot, and release. The
 * order matters: the touch first records the box under the finger, and the later steps do nothing
 * if there was none.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector, GestureStateManager, usePanGesture } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { haptic } from '../../../platform/haptics';
import { usePageHold } from '../../../platform/page-hold';
import { useTheme } from '../../../ui/theme';
import type { ScheduledLesson } from '../../lessons/types';
import { canMove } from '../rules';
import { DropTarget } from './DropTarget';
import { boxAt, slotAt, timeAt, type GridSize, type Slot, type Tile, type TileBox } from './geometry';

/**
 * Shorter touches stay with scrolling and tapping.
 */
const LONG_PRESS_MS = 320;

/**
 * Reported only when the start really changes; the lesson itself still holds its old time.
 */
export type Drop = { item: ScheduledLesson; newStart: Date };

type Props = {
  days: readonly Date[];
  /** By day. */
  tiles: readonly Tile[][];
  /**
   * Turns columns and minutes into places. The area is 24 hour heights tall, so one at 60 is 1440.
   */
  size: GridSize;
  onDrop: (drop: Drop) => void;
  /**
   * Draws the lifted copy, which gets the same tile data as the one left in place.
   */
  renderTile: (tile: Tile) => ReactNode;
  children: ReactNode;
};

/**
 * A tile with its left edge measured from the whole area and not from its own column.
 */
type Lifted = { tile: Tile; x: number };

/**
 * A long press lifts a tile, which then follows the finger. One gesture serves all tiles, and what is lifted is drawn
 * above them, so that the week underneath stays as it was drawn.
 */
export function DragArea({ days, tiles, size, onDrop, renderTile, children }: Props) {
  const { c } = useTheme();
  const holdPage = usePageHold();
  const [lifted, setLifted] = useState<Lifted | null>(null);
  // Null until the first movement after a lift, so no target is drawn before then.
  const [target, setTarget] = useState<Slot | null>(null);

  // Flattens the days into one list. With columns 100 wide, a tile in column 2 with left 4 gets x
  // 204.
  const all = tiles.flatMap((some, column) => some.map((tile) => ({ tile, x: column * size.columnWidth + tile.left })));
  // A copy of the tiles' places for the gesture callbacks, refreshed by the effect whenever the
  // tiles change.
  const boxes = useSharedValue<Box[]>([]);
  useEffect(() => boxes.set(all.map(boxOf)), [all, boxes]);

  // The box under the finger when the touch began, or null on empty space or a lesson that cannot
  // move.
  const grabbed = useSharedValue<Box | null>(null);
  // The slot last aimed at; null marks that a drag has had no update yet.
  const slot = useSharedValue<Slot | null>(null);
  const dx = useSharedValue(0);
  const dy = useSharedValue(0);
  const follow = useAnimatedStyle(() => ({ transform: [{ translateX: dx.get() }, { translateY: dy.get() }] }));

  // Holds the page until release lets it go, so the two must stay paired. Only the id arrives
  // here; if the tile has gone in the meantime, nothing is drawn as lifted.
  const lift = (lessonId: string) => {
    holdPage(true);
    haptic.medium();
    setLifted(all.find(({ tile }) => tile.lesson.id === lessonId) ?? null);
  };
  // The first slot of a drag gives no haptic tick, since the lift has just given its own.
  const aim = (next: Slot, isFirst: boolean) => {
    if (!isFirst) haptic.select();
    setTarget(next);
  };
  // Lets go of the page and clears the drawing before any early return, so that a cancelled drag
  // leaves nothing behind.
  const release = (lessonId: string, end: Slot | null) => {
    holdPage(false);
    setLifted(null);
    setTarget(null);
    const item = all.find(({ tile }) => tile.lesson.id === lessonId)?.tile.lesson;
    // A cancelled drag has no end, and a column outside the days has no day. Either way the lesson
    // stays where it was.
    const day = end && days[end.column];
    if (!item || !day) return;
    const newStart = timeAt(day, end.minute);
    // A tile put back on its own start is no move: from 10:00 to 10:00 on the same day onDrop is
    // not called.
    if (newStart.getTime() === Date.parse(item.startsAt)) return;
    haptic.success();
    onDrop({ item, newStart });
  };

  const drag = usePanGesture({
    activateAfterLongPress: LONG_PRESS_MS,
    // Runs at the touch itself, before the long press is complete, and so decides whether the
    // gesture may go on at all.
    onBegin: ({ x, y, handlerTag }) => {
      const box = boxAt(boxes.get(), x, y);
      // Elsewhere a finger that rests before it scrolls must not lose the page.
      if (!box?.movable) GestureStateManager.fail(handlerTag);
      grabbed.set(box?.movable ? box : null);
    },
    onActivate: () => {
      const box = grabbed.get();
      if (!box) return;
      dx.set(0);
      dy.set(0);
      // Makes the next update count as the first, even if it lands on the slot where the last drag
      // ended.
      slot.set(null);
      scheduleOnRN(lift, box.id);
    },
    onUpdate: ({ translationX, translationY }) => {
      const box = grabbed.get();
      if (!box) return;
      dx.set(translationX);
      dy.set(translationY);
      const last = slot.get();
      // The tile's top left corner decides the slot, not the finger: a box at left 204 moved by
      // 100 is looked up at 304.
      const next = slotAt(box.left + translationX, box.top + translationY, days.length, size);
      // The finger moves far more often than the slot changes, so React is told only when column
      // or minute differs.
      if (last && last.column === next.column && last.minute === next.minute) return;
      slot.set(next);
      scheduleOnRN(aim, next, last === null);
    },
    // Works the end out from the final movement instead of the last slot. A cancelled gesture
    // sends null, which still reaches release so that the page is freed.
    onDeactivate: ({ translationX, translationY, canceled }) => {
      const box = grabbed.get();
      if (!box) return;
      const end = canceled ? null : slotAt(box.left + translationX, box.top + translationY, days.length, size);
      scheduleOnRN(release, box.id, end);
    },
  });

  return (
    <GestureDetector gesture={drag} touchAction="pan-y">
      <View style={{ flex: 1, height: 24 * size.hourHeight }}>
        {children}
        {lifted && (
          <>
            <View style={[styles.lifted, placeOf(lifted), { backgroundColor: c.bg, opacity: 0.6 }]} />
            <Animated.View style={[styles.lifted, placeOf(lifted), follow]}>{renderTile(lifted.tile)}</Animated.View>
          </>
        )}
        {lifted && target && <DropTarget days={days} slot={target} size={size} height={lifted.tile.height} />}
      </View>
    </GestureDetector>
  );
}

/**
 * Holds just the numbers, id and flag that the callbacks need, so the whole lesson stays on the
 * React side.
 */
type Box = TileBox & { id: string; movable: boolean };

/**
 * Whether a lesson may move is settled here, ahead of the touch, so the gesture only has to read a
 * flag.
 */
const boxOf = ({ tile: { lesson, top, width, height }, x }: Lifted): Box => ({
  id: lesson.id,
  left: x,
  top,
  width,
  height,
  movable: canMove(lesson),
});

/**
 * Both the faded backing and the moving copy start from this place; only the copy then gets the
 * finger's offset.
 */
const placeOf = ({ tile: { top, width, height }, x }: Lifted) => ({ left: x, top, width, height });

/**
 * The lifted copy lies over everything but takes no touches.
 */
const styles = StyleSheet.create({ lifted: { position: 'absolute', pointerEvents: 'none' } });
