// What the top of the learn tab says: where the student is, and how it goes.

import { accessNotice, isEnded } from '#/learning/course/rules';
import { nodesOf } from '#/learning/path/build';
import type { LearningPath } from '#/learning/path/types';
import { completedOfLabel, daysLabel } from '#/learning/plurals';
import type { PracticeOverview } from '#/learning/practice/types';
import type { Course } from '#/session/people/directory';
import { plural, type Instant } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';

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
  if (!path.selfPaced) return null;
  const nodes = nodesOf(path);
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
