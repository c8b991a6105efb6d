// How far back the list of a student's lessons reaches. It grows by whole steps, and never shrinks.

import { useState } from 'react';
import { useLessons } from '#/scheduling/lessons/queries';
import { addDays } from '#/ui/dates';

const DAYS_AHEAD = 60;
const DAYS_BACK_INITIAL = 88;
const DAYS_BACK_STEP = 90;
const DAYS_BACK_MAX = 358;

export function useLessonWindow() {
  const [opened] = useState(() => new Date());
  const [daysBack, setDaysBack] = useState(DAYS_BACK_INITIAL);
  const to = addDays(opened, DAYS_AHEAD).toISOString();
  const query = useLessons({
    from: addDays(opened, -daysBack).toISOString(),
    to,
    status: ['PLANNED', 'COMPLETED', 'NO_SHOW'],
    include: ['attendance'],
  });
  // What is there stays on screen while a longer list loads.
  const [kept, setKept] = useState(query.data);
  if (query.data && query.data !== kept) setKept(query.data);
  return {
    query,
    to,
    lessons: query.data ?? kept,
    canReachFurther: daysBack < DAYS_BACK_MAX,
    reachFurther: () => setDaysBack(Math.min(DAYS_BACK_MAX, daysBack + DAYS_BACK_STEP)),
    reachAll: () => setDaysBack(DAYS_BACK_MAX),
  };
}
