import { useDeferredValue } from 'react';
import { View } from 'react-native';
import { useCurrentUser } from '../../session/auth';
import { Banner, ErrorState, Skeleton } from '../../ui';
import { instructorColors } from '../../ui/colors';
import { nextFullHour } from '../../ui/dates';
import { space, useTheme } from '../../ui/theme';
import { studentLabel } from '../../scheduling/lessons/state';
import type { ScheduledLesson } from '../../scheduling/lessons/types';
import { AgendaList } from './agenda/AgendaList';
import { SlowLoad } from './grid/SlowLoad';
import { CalendarGrid } from './grid/CalendarGrid';
import type { Drop } from './grid/drag';
import type { CalendarData } from './queries';
import { initialMinute, withTeacher, type CalendarMode, type Teacher } from './rules';

type Props = {
  data: CalendarData;
  mode: CalendarMode;
  /** Midnight. */
  today: number;
  /** Whose lessons are shown; null for everyone's. */
  teacher: Teacher | null;
  onSelect: (lesson: ScheduledLesson) => void;
  onPlan: (start: Date) => void;
  onDrop: (drop: Drop) => void;
  onTurn: (pages: 1 | -1) => void;
};

export function CalendarBody({ data, mode, today, teacher, onSelect, onPlan, onDrop, onTurn }: Props) {
  const { uid } = useCurrentUser();
  const { scheme } = useTheme();
  const { days, templates, timeOff, instructorIds, nameOf, isLoading, isError, isStale, refetch } = data;
  const lessons = teacher ? data.lessons.filter(({ instructorId }) => instructorId === teacher.id) : data.lessons;

  const severalTeach = instructorIds.length > 1;
  const labelOf = (lesson: ScheduledLesson) => {
    const label = studentLabel(lesson, nameOf);
    const isForeign = severalTeach && !teacher && lesson.instructorId !== uid;
    return isForeign ? withTeacher(label, nameOf(lesson.instructorId)) : label;
  };
  const colorOf = ({ instructorId }: ScheduledLesson) =>
    severalTeach ? instructorColors(instructorId, scheme === 'dark')?.bar : undefined;

  const shared = { days, today, lessons, nameOf: labelOf, colorOf, onSelect };
  const lessonsInView =
    mode !== 'list' ? (
      <CalendarGrid
        {...shared}
        timeOff={timeOff}
        templates={templates}
        initialMinute={initialMinute(days, templates, lessons)}
        showHeaders={mode !== 'day'}
        onCreateAt={onPlan}
        onDrop={onDrop}
        onSwipe={onTurn}
      />
    ) : isLoading ? (
      <View style={styles.aside}>
        <Skeleton rows={5} />
      </View>
    ) : isError ? null : (
      <AgendaList {...shared} onCreate={() => onPlan(nextFullHour())} />
    );

  return (
    <>
      {isError && (
        <View style={styles.aside}>
          <ErrorState compact message="Nie udało się pobrać lekcji." onRetry={refetch} />
        </View>
      )}
      {isStale && (
        <View style={styles.aside}>
          <Banner tone="warn" action={{ label: 'Spróbuj ponownie', onPress: refetch }}>
            Nie udało się odświeżyć, widać ostatnie dane.
          </Banner>
        </View>
      )}
      {isLoading && mode !== 'list' && <SlowLoad />}
      {/* A full school has hundreds of lessons: while they are drawn, the buttons above answer already. */}
      {useDeferredValue(lessonsInView, null)}
    </>
  );
}

const styles = { aside: { paddingHorizontal: space.md, paddingBottom: space.sm } };
