import { useEffect } from 'react';
import { unsent } from '#/api/unsent';
import type { useHomework } from './queries';
import { canHandIn } from './rules';

const placeIn = (courseId: string) => `homework/${courseId}/`;

/** Where the text and the files for a task are, until it is handed in. */
export const homeworkPlace = (courseId: string, assignmentId: string) => placeIn(courseId) + assignmentId;

/** Once a task is graded, closed or deleted, nobody is asked any more about what was typed for it. */
export function useClosedTasks(courseId: string | null, { items, isKnown }: ReturnType<typeof useHomework>) {
  const open = items.flatMap((item) => (canHandIn(item) ? item.assignment.id : [])).join();
  useEffect(() => {
    if (!isKnown || courseId === null) return;
    const place = placeIn(courseId);
    const close = () =>
      unsent.close(
        (id) => id.startsWith(place) && !open.split(',').includes(id.slice(place.length).split('/')[0] ?? ''),
      );
    close();
    unsent.onRestored(close);
  }, [isKnown, courseId, open]);
}
