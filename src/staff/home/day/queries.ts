import { isWaiting, readState } from '#/api/read';
import { useLessonBrief } from '#/scheduling/brief/queries';
import { SHOWN_STATUSES } from '#/scheduling/lessons/api';
import { useLessons, useNextLesson } from '#/scheduling/lessons/queries';
import { useCurrentUser } from '#/session/auth';
import { addDays, startOfDay } from '#/ui/dates';
import { useFirstLoad } from '#/ui/first-load';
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
  const isFree = lessons.data !== undefined && day.own.length === 0;
  const later = useNextLesson({ from: tomorrow, instructorId: uid }, isFree);
  const brief = useLessonBrief(day.next?.id);
  const state = readState(lessons);
  const isLaterComing = useFirstLoad(state.isLoading || isWaiting(later));
  // Only a day without any lessons names the next one in their place.
  const isLoading = state.isLoading || (day.lessons.length === 0 && isLaterComing);
  return {
    ...day,
    later: isFree ? later.data : null,
    isLoaded: lessons.data !== undefined && !isLaterComing,
    error: lessons.error,
    ...state,
    isLoading,
    /** The brief in the next lesson's card makes room for itself in the middle of the day. */
    isFirstLoad: useFirstLoad(isLoading || isWaiting(brief)),
  };
}
