import { memo } from 'react';
import { useTimed } from '#/platform/clock';
import { tileState, tileStateLabel } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { fmtTime } from '#/ui/dates';
import { movableUntil } from '../rules';
import { LessonTile } from '../tiles/LessonTile';
import type { Tile } from './geometry';

type Props = {
  tile: Tile;
  name: string;
  topic: string | null;
  color?: string;
  hourHeight?: number;
  onSelect: (lesson: ScheduledLesson) => void;
};

/**
 * A lesson in its day, to press and to read out. Topics come in one after the other, and of hundreds of lessons only those
 * that get one are drawn again.
 */
export const GridTile = memo(function GridTile({ tile, name, topic, color, hourHeight, onSelect }: Props) {
  const { lesson } = tile;
  const state = useTimed((now) => tileState(lesson, now));
  const isMovable = useTimed((now) => movableUntil(lesson) > now.getTime());
  const said = [fmtTime(lesson.startsAt), name, topic, tileStateLabel(state, lesson)];
  return (
    <LessonTile
      {...tile}
      name={name}
      topic={topic}
      color={color}
      hourHeight={hourHeight}
      label={said.filter(Boolean).join(', ') + (isMovable ? '. Przytrzymaj, aby przenieść' : '')}
      onPress={() => onSelect(lesson)}
    />
  );
});
