import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { DayColumn } from './DayColumn';
import { useDaysDrawn } from './days-drawn';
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
