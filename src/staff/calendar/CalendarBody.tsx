import { useDeferredValue, useState } from 'react';
import { View } from 'react-native';
import { studentLabel } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useCurrentUser } from '#/session/auth';
import { Skeleton } from '#/ui';
import { nextFullHour } from '#/ui/dates';
import { space, useTheme } from '#/ui/theme';
import { LessonSheet } from '../lesson-sheet/LessonSheet';
import { AgendaList } from './AgendaList';
import type { Folding } from './folding';
import { CalendarGrid } from './grid/CalendarGrid';
import type { Drop } from './grid/DragArea';
import { instructorColors } from './instructor-colors';
import type { CalendarData } from './queries';
import { initialMinute, withTeacher, type CalendarMode, type Teacher } from './rules';

type Props = {
  data: CalendarData;
  mode: CalendarMode;
  folding: Folding;
  /** Midnight. */
  today: number;
  /** Whose lessons are shown; null for everyone's. */
  teacher: Teacher | null;
  onSelect: (lesson: ScheduledLesson) => void;
  onPlan: (start: Date) => void;
  onTurn: (pages: 1 | -1) => void;
};

export function CalendarBody({ data, mode, folding, today, teacher, onSelect, onPlan, onTurn }: Props) {
  const { uid } = useCurrentUser();
  const { scheme } = useTheme();
  const [drop, setDrop] = useState<Drop | null>(null);
  const { days, templates, timeOff, instructorIds, nameOf, isLoading, isFirstLoad, isError } = data;
  const lessons = teacher ? data.lessons.filter(({ instructorId }) => instructorId === teacher.id) : data.lessons;

  const severalTeach = instructorIds.length > 1;
  const labelOf = (lesson: ScheduledLesson) => {
    const label = studentLabel(lesson, nameOf);
    const isForeign = severalTeach && !teacher && lesson.instructorId !== uid;
    return isForeign ? withTeacher(label, nameOf(lesson.instructorId)) : label;
  };
  const colors = new Map(
    severalTeach ? instructorIds.map((id) => [id, instructorColors(id, scheme === 'dark')?.bar]) : [],
  );
  const colorOf = ({ instructorId }: ScheduledLesson) => colors.get(instructorId);

  const shared = { days, today, lessons, folding, nameOf: labelOf, colorOf, onSelect };
  const isWaiting = mode === 'list' ? isLoading : isFirstLoad;
  const lessonsInView = isWaiting ? (
    <View style={{ paddingTop: folding.room, paddingHorizontal: space.md }}>
      <Skeleton rows={5} />
    </View>
  ) : mode !== 'list' ? (
    <CalendarGrid
      {...shared}
      timeOff={timeOff}
      templates={templates}
      initialMinute={initialMinute(days, templates, lessons)}
      showHeaders={mode !== 'day'}
      onCreateAt={onPlan}
      onDrop={setDrop}
      onSwipe={onTurn}
    />
  ) : isError || folding.room === 0 ? null : (
    <AgendaList {...shared} onCreate={() => onPlan(nextFullHour())} />
  );

  return (
    <>
      {/* A full school has hundreds of lessons: while they are drawn, the buttons above respond already. */}
      {useDeferredValue(lessonsInView)}
      <LessonSheet item={drop && drop.item} dropStart={drop?.newStart} onClose={() => setDrop(null)} />
    </>
  );
}
