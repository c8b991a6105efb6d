import { useEffect, useState, type ComponentProps } from 'react';
import { View } from 'react-native';
import { DayColumn } from './DayColumn';
import type { DayRecord, Tile } from './geometry';

type Props = Omit<ComponentProps<typeof DayColumn>, 'record' | 'tiles' | 'isToday'> & {
  records: readonly DayRecord[];
  /** By day. */
  tiles: readonly Tile[][];
  todayColumn: number;
};

const NOT_YET: Tile[] = [];

export function DayColumns({ records, tiles, todayColumn, ...shared }: Props) {
  const drawn = useDaysDrawn(tiles);
  return (
    <View style={{ flex: 1, flexDirection: 'row' }}>
      {/* A turned page fills the same columns, so that the next swipe can begin on them meanwhile. */}
      {records.map((record, column) => (
        <DayColumn
          key={column}
          {...shared}
          record={record}
          tiles={(column < drawn && tiles[column]) || NOT_YET}
          isToday={column === todayColumn}
        />
      ))}
    </View>
  );
}

/** Drawing more lessons in one go would keep a finger waiting. */
const AT_ONCE = 100;

/**
 * How many days are drawn, from the left. A large school has hundreds of lessons in a week: its first day shows at
 * once then, the others follow in a few steps, and the app responds to what is pressed in between.
 */
export function useDaysDrawn(tiles: readonly (readonly unknown[])[]): number {
  const [drawn, setDrawn] = useState(1);
  const lessons = tiles.flat().length;
  const days = tiles.length;
  useEffect(() => {
    if (lessons <= AT_ONCE || drawn >= days) return;
    // Not a transition: every topic that comes in would start it over.
    const timer = setTimeout(() => setDrawn(Math.min(2 * drawn, days)));
    return () => clearTimeout(timer);
  }, [lessons, drawn, days]);

  // Days that are drawn stay when lessons are added. Only a week without any, which may still be loading, starts over.
  const settled = lessons === 0 ? 1 : lessons <= AT_ONCE ? days : drawn;
  if (settled !== drawn) setDrawn(settled);
  return settled;
}
