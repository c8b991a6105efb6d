// What the learn tab decides and says: where a link leads, how the course goes, where the current lesson lies.

import type { Course } from '#/session/people/directory';
import { plural, type Instant } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';
import type { MyPracticeCourses } from '../course/queries';
import { accessNotice, isEnded } from '../course/rules';
import type { useHomework } from '../homework/queries';
import { isReport } from '../homework/rules';
import type { learnLinkParams } from '../links';
import { nodesOf } from '../path/build';
import type { LearningPath } from '../path/types';
import { completedOfLabel, daysLabel } from '../plurals';
import type { PracticeOverview } from '../practice/types';

type Link = ReturnType<typeof learnLinkParams>;
/** The student's courses, and the tasks of the one that shows. */
export type Courses = Pick<MyPracticeCourses, 'courses' | 'courseId' | 'isLoading' | 'isError'>;
export type Homework = Pick<ReturnType<typeof useHomework>, 'items' | 'isLoading' | 'isError' | 'isOutdated'>;

/** "failed": the task's list could not be loaded; the link waits for the next try. */
type LinkStep = 'wait' | 'failed' | 'done' | 'no-course' | 'no-task' | 'open' | 'report';

export function linkStep(
  { courseId, assignmentId }: Link,
  mine: Courses,
  homework: Homework,
  fetching: boolean,
): LinkStep {
  if (mine.isLoading || mine.isError) return 'wait';
  if (courseId && !mine.courses.some(({ id }) => id === courseId)) return 'no-course';
  if (courseId && courseId !== mine.courseId) return 'wait';
  if (!assignmentId) return 'done';
  if (homework.isLoading || fetching) return 'wait';
  const task = homework.items.find(({ assignment }) => assignment.id === assignmentId);
  if (task) return isReport(task) ? 'report' : 'open';
  return homework.isError || homework.isOutdated ? 'failed' : 'no-task';
}

/** Work that waits in the student's other courses. */
export function otherOpenTasks(openHomework: ReadonlyMap<string, number>, courseId: string | null): number {
  let open = 0;
  for (const [id, count] of openHomework) if (id !== courseId) open += count;
  return open;
}

export const kickerText = (otherOpen: number) =>
  otherOpen > 0 ? `Nauka · ${plural(otherOpen, 'zadanie', 'zadania', 'zadań')} w innym kursie` : 'Nauka';

function progressText(course: Course | null, path: LearningPath): string | null {
  if (isEnded(course)) return 'zakończony';
  const nodes = nodesOf(path);
  if (!path.selfPaced || !path.isKnown || nodes.length === 0) return null;
  return completedOfLabel(nodes.filter((node) => node.classState === 'done').length, nodes.length);
}

/** An access that ends soon has a banner of its own. */
export function subtitleText(
  course: Course | null,
  path: LearningPath,
  accessUntil: string | null,
  now: Instant,
): string | null {
  const access = accessNotice(accessUntil, now);
  return dotted(progressText(course, path), access && !access.soon && access.text.toLowerCase()) || null;
}

/** Points show once there are some. */
export const pointsOf = ({ points }: PracticeOverview) => (points.today > 0 || points.week > 0 ? points : null);

export const streakLabel = ({ days, todayDone }: PracticeOverview['streak']) =>
  `Seria: ${daysLabel(days)}${todayDone ? '' : ', dziś jeszcze bez sesji'}. Kalendarz nauki`;

/** Where a row lies that is out of view: null while it is in view, or there is none. */
export function directionTo(row: number, visible: readonly number[]): 'above' | 'below' | null {
  if (row < 0 || visible.includes(row)) return null;
  return visible.length > 0 && Math.min(...visible) > row ? 'above' : 'below';
}
