import { useRef, memo } from 'react';
import { StyleSheet, View, type GestureResponderEvent } from 'react-native';
import { useTimed } from '#/platform/clock';
import { tileState, tileStateLabel } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { Pressable } from '#/ui';
import { DAY_SHORT, minuteOfDay, timeAt, fmtTime } from '#/ui/dates';
import { useTheme } from '#/ui/theme';
import { MORNING } from '../rules';
import { CANCELLED_MARKER_H, CancelledMarker } from '../tiles/CancelledMarker';
import { LessonTile } from '../tiles/LessonTile';
import { movableUntil } from './DragArea';
import { isNarrow, minuteAt, topOf, type DayRecord, type GridSize, type Tile } from './geometry';
import { TimeOffBand } from './TimeOffBand';

const PULL_PX = 10;

/** Whoever pulls with a mouse, and moves nothing by it, didn't want to press. */
function useStillPress(press: () => void) {
  const from = useRef<GestureResponderEvent['nativeEvent']>(null);
  return {
    onPressIn: ({ nativeEvent }: GestureResponderEvent) => {
      from.current = nativeEvent;
    },
    onPress: ({ nativeEvent }: GestureResponderEvent) => {
      const { pageX, pageY } = from.current ?? nativeEvent;
      from.current = null;
      const isMouse = 'pointerType' in nativeEvent && nativeEvent.pointerType === 'mouse';
      if (!isMouse || Math.hypot(nativeEvent.pageX - pageX, nativeEvent.pageY - pageY) < PULL_PX) press();
    },
  };
}

export type LessonTexts = {
  nameOf: (lesson: ScheduledLesson) => string;
  topicOf: (lesson: ScheduledLesson) => string | null;
  colorOf: (lesson: ScheduledLesson) => string | undefined;
};

type Props = LessonTexts & {
  record: DayRecord;
  tiles: readonly Tile[];
  size: GridSize;
  isToday: boolean;
  /** Where the day first shows. */
  initialTop: number;
  onSelect: (lesson: ScheduledLesson) => void;
  onCreateAt: (start: Date) => void;
};

export function DayColumn({
  record,
  tiles,
  size,
  isToday,
  initialTop,
  nameOf,
  topicOf,
  colorOf,
  onSelect,
  onCreateAt,
}: Props) {
  const { c } = useTheme();
  const { columnWidth, hourHeight } = size;
  const { day, duty, off, cancelled } = record;
  const narrow = isNarrow(columnWidth);
  const pressedAt = useRef<number | null>(null);

  const still = useStillPress(() => {
    // A keyboard presses no place: it starts with the day's work.
    const minute = pressedAt.current === null ? (duty[0]?.from ?? MORNING) : minuteAt(pressedAt.current, hourHeight);
    pressedAt.current = null;
    onCreateAt(timeAt(day, minute));
  });

  return (
    <View style={{ width: columnWidth, borderLeftWidth: 1, borderLeftColor: c.line }}>
      <Pressable
        role="button"
        aria-label={`${DAY_SHORT[day.getDay()]} ${day.getDate()} — dodaj lekcję`}
        onPressIn={(event) => {
          pressedAt.current = event.nativeEvent.locationY ?? null;
          still.onPressIn(event);
        }}
        onPress={still.onPress}
        style={StyleSheet.absoluteFill}
      />
      {off.map((period) => (
        <TimeOffBand key={period.id} period={period} hourHeight={hourHeight} initialTop={initialTop} narrow={narrow} />
      ))}
      {tiles.map((tile) => (
        <GridTile
          key={tile.lesson.id}
          tile={tile}
          name={nameOf(tile.lesson)}
          topic={topicOf(tile.lesson)}
          color={colorOf(tile.lesson)}
          hourHeight={isToday ? hourHeight : undefined}
          onSelect={onSelect}
        />
      ))}
      {cancelled.map((lesson) => {
        const top = topOf(minuteOfDay(lesson.startsAt), hourHeight);
        return (
          <CancelledMarker
            key={lesson.id}
            lesson={lesson}
            name={nameOf(lesson)}
            top={top}
            narrow={narrow}
            isTaken={tiles.some((tile) => Math.abs(tile.top - top) < CANCELLED_MARKER_H)}
            onPress={onSelect}
          />
        );
      })}
    </View>
  );
}

type GridTileProps = {
  tile: Tile;
  name: string;
  topic: string | null;
  color?: string;
  hourHeight?: number;
  onSelect: (lesson: ScheduledLesson) => void;
};

/**
 * A lesson in its day, to press and to read out. Topics come in one after the other, and of hundreds of lessons only
 * those that get one are drawn again.
 */
const GridTile = memo(function GridTile({ tile, name, topic, color, hourHeight, onSelect }: GridTileProps) {
  const { lesson } = tile;
  const state = useTimed((now) => tileState(lesson, now));
  const isMovable = useTimed((now) => movableUntil(lesson) > now.getTime());
  const still = useStillPress(() => onSelect(lesson));
  const said = [fmtTime(lesson.startsAt), name, topic, tileStateLabel(state, lesson)];
  return (
    <LessonTile
      {...tile}
      name={name}
      topic={topic}
      color={color}
      hourHeight={hourHeight}
      label={said.filter(Boolean).join(', ') + (isMovable ? '. Przytrzymaj, aby przenieść' : '')}
      {...still}
    />
  );
});
