import { fmtTime } from '../../../ui/dates';
import { tileState, tileStateLabel } from '../../../scheduling/lessons/state';
import type { ScheduledLesson } from '../../../scheduling/lessons/types';
import { canMove } from '../rules';
import { LessonTile } from '../tiles/LessonTile';
import type { Tile } from './geometry';

type Props = Tile & {
  name: string;
  topic: string | null;
  color?: string;
  hourHeight?: number;
  onSelect: (lesson: ScheduledLesson) => void;
};

/** A lesson in its day, to press and to read out. */
export function GridTile({ onSelect, ...tile }: Props) {
  const { lesson, name, topic } = tile;
  const said = [fmtTime(lesson.startsAt), name, topic, tileStateLabel(tileState(lesson), lesson)];
  return (
    <LessonTile
      {...tile}
      label={said.filter(Boolean).join(', ') + (canMove(lesson) ? '. Przytrzymaj, aby przenieść' : '')}
      onPress={() => onSelect(lesson)}
    />
  );
}
