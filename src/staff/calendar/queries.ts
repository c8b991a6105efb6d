import { useEffect, useState } from 'react';
import { hasFailed, isWaiting } from '#/api/read';
import { storage } from '#/platform/storage/storage';
import { useTemplates, useUnavailability } from '#/scheduling/availability/queries';
import type { AvailabilityTemplate, UnavailabilityPeriod } from '#/scheduling/availability/types';
import { SHOWN_STATUSES } from '#/scheduling/lessons/api';
import { useLessons } from '#/scheduling/lessons/queries';
import { peopleOn } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useAuth } from '#/session/auth';
import { usePeople } from '#/session/people/directory';
import { useFirstLoad } from '#/ui/first-load';
import { daysOf, weeksAround, type CalendarMode } from './rules';

// One list each for "nothing yet", so that the grid isn't laid out again for another empty one.
const NO_LESSONS: ScheduledLesson[] = [];
const NO_TIME_OFF: UnavailabilityPeriod[] = [];
const NO_TEMPLATES: AvailabilityTemplate[] = [];

/** The same list for as long as the days are the same: the grid is laid out and scrolled anew for another one. */
function useDays(mode: CalendarMode, anchor: Date): Date[] {
  const [days, setDays] = useState<Date[]>([]);
  const wanted = daysOf(mode, anchor);
  if (String(wanted) === String(days)) return days;
  setDays(wanted);
  return wanted;
}

/**
 * What the calendar shows around a day. Admins see everyone's lessons, but their own duty hours and time off. While
 * another screen lies over it, nothing of it is read again.
 */
export function useCalendarData(mode: CalendarMode, anchor: Date, isShown: boolean, showCancelled: boolean) {
  const { user } = useAuth();
  const uid = user?.uid;
  const days = useDays(mode, anchor);
  const weeks = weeksAround(days);
  const query = useLessons(
    {
      ...weeks,
      instructorId: user?.isAdmin ? undefined : uid,
      status: showCancelled ? undefined : SHOWN_STATUSES,
    },
    isShown && Boolean(uid),
  );
  const timeOff = useUnavailability(uid ? { instructorId: uid, ...weeks } : null, isShown);
  const templates = useTemplates(uid ?? '', isShown);
  const lessons = query.data ?? NO_LESSONS;
  const people = usePeople(peopleOn(lessons));

  return {
    days,
    /** Of the whole weeks around the days. */
    lessons,
    timeOff: timeOff.data ?? NO_TIME_OFF,
    templates: templates.data ?? NO_TEMPLATES,
    nameOf: people.name,
    instructorIds: [...new Set(lessons.map(({ instructorId }) => instructorId))],
    isLoading: isWaiting(query),
    /**
     * Duty hours and lessons tell at which hour the days show first: they would move by hours. What isn't read while
     * another screen lies over it has not been loaded.
     */
    isFirstLoad: useFirstLoad(isWaiting(query) || isWaiting(templates), isShown ? '' : 'covered'),
    isFetching: query.isFetching,
    /** The lessons could not be loaded at all. */
    isError: hasFailed(query),
    /** The last refresh failed, so older lessons show. */
    isStale: query.isRefetchError,
    refetch: () => Promise.all([query.refetch(), timeOff.refetch()]),
  };
}

export type CalendarData = ReturnType<typeof useCalendarData>;

const SHOW_CANCELLED_KEY = 'pelvan.calendar.showCancelled.';

/** Whether a person wants to see cancelled lessons, remembered on the device. */
export function useShowCancelled(uid: string | undefined): [boolean, (shown: boolean) => void] {
  const [isShown, setShown] = useState(false);

  useEffect(() => {
    if (!uid) return;
    let isCurrent = true;
    storage.get(SHOW_CANCELLED_KEY + uid).then(
      (kept) => isCurrent && setShown(kept === '1'),
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [uid]);

  const choose = (shown: boolean) => {
    setShown(shown);
    if (uid) storage.set(SHOW_CANCELLED_KEY + uid, shown ? '1' : '0').catch(() => {});
  };
  return [isShown, choose];
}
