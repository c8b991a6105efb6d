import { readState } from '#/api/read';
import { SHOWN_STATUSES } from '#/scheduling/lessons/api';
import { useLessons, useNextLesson } from '#/scheduling/lessons/queries';
import { useCurrentUser } from '#/session/auth';
import { addDays, startOfDay } from '#/ui/dates';
import { dayOf } from './rules';

/** Today's lessons: a teacher's own, for admins the whole school's. */
export function useStaffDay(now: Date) {
  const { uid, isAdmin } = useCurrentUser();
  const midnight = startOfDay(now);
  const tomorrow = addDays(midnight, 1).toISOString();
  const lessons = useLessons({
    from: midnight.toISOString(),
    to: tomorrow,
    instructorId: isAdmin ? undefined : uid,
    status: SHOWN_STATUSES,
  });
  const day = dayOf(lessons.data ?? [], uid, now);
  const isLoaded = lessons.data !== undefined;
  const isFree = isLoaded && day.own.length === 0;
  const later = useNextLesson({ from: tomorrow, instructorId: uid }, isFree);
  return { ...day, later: isFree ? later.data : null, isLoaded, error: lessons.error, ...readState(lessons) };
}
