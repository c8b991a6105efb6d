import type { ScheduledLesson } from '#/scheduling/lessons/types';
import type { ToMarkItem } from '#/scheduling/todo/types';
import { useUserDirectory, type NameOf } from '#/session/people/directory';
import { AllDone, Button } from '#/ui';
import { space } from '#/ui/theme';
import { HomeCard } from '../HomeCard';
import { useMarking, useMorePages, selectableOf, withMore } from './marking';
import { MarkingActions } from './MarkingActions';
import { ToMarkRow } from './ToMarkRow';

type Props = {
  /** The first page. */
  items: ToMarkItem[];
  /** How many lessons wait in all. */
  total: number;
  /** Where the second page begins. */
  next?: string | null;
  nameOf: NameOf;
  titleOf: NameOf;
  onOpen: (lesson: ScheduledLesson) => void;
  onAttendance: (lesson: ScheduledLesson) => void;
};

/** Lessons that are over and have no outcome yet. Several can be marked at once, and that taken back. */
export function ToMarkList({ items, total, next, nameOf, titleOf, onOpen, onAttendance }: Props) {
  const more = useMorePages(items, next);
  const shown = withMore(items, more.items);
  const selectable = selectableOf(shown);
  const marking = useMarking(selectable, more);
  // The caller knows the people of the first page only.
  const directory = useUserDirectory(more.items.map(({ lesson }) => lesson.studentId));
  if (shown.length === 0 && !marking.offer) return null;

  const { selected } = marking;
  const rest = total - shown.length;
  const canSelectAll = selectable.length > 1 && selected.size < selectable.length;
  const labelOf = ({ studentId, courseId }: ScheduledLesson) =>
    nameOf(studentId) ?? directory.name(studentId) ?? titleOf(courseId) ?? 'Lekcja';

  return (
    <HomeCard
      title={`Do oznaczenia · ${total}`}
      action={
        canSelectAll && <Button label="Zaznacz wszystkie" variant="ghost" size="sm" onPress={marking.selectAll} />
      }
    >
      {shown.map(({ lesson, attendanceRequired }, index) => (
        <ToMarkRow
          key={lesson.id}
          lesson={lesson}
          label={labelOf(lesson)}
          isFirst={index === 0}
          isSelected={selected.has(lesson.id)}
          onToggle={() => marking.toggle(lesson.id)}
          onOpen={() => onOpen(lesson)}
          onAttendance={attendanceRequired ? () => onAttendance(lesson) : undefined}
        />
      ))}
      {shown.length === 0 && <AllDone>Wszystko oznaczone</AllDone>}
      {more.hasNext && rest > 0 && (
        <Button
          label={`Pokaż kolejne (${rest})`}
          variant="ghost"
          size="sm"
          loading={more.isLoading}
          onPress={() => void more.load()}
          style={{ alignSelf: 'center', marginVertical: space.xs }}
        />
      )}
      <MarkingActions marking={marking} />
    </HomeCard>
  );
}
