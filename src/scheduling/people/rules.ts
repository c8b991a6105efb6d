// Who a new lesson is for.

import type { StudentGroup } from './queries';

export const GROUP_REQUIRED_TEXT = 'Wybierz grupę.';

export type ParticipantMode = 'student' | 'group';

const groupOf = (groups: readonly StudentGroup[], id: string) => groups.find((group) => group.id === id);

/** The student or the group as a lesson names them; null while nobody is chosen. */
export function lessonParticipant(
  mode: ParticipantMode,
  studentId: string,
  groupId: string,
  groups: readonly StudentGroup[],
): { studentId: string } | { groupId: string } | null {
  if (mode === 'group') return groupOf(groups, groupId) ? { groupId } : null;
  return studentId ? { studentId } : null;
}

/** The course and the teacher that a lesson of the group gets. */
export function groupLessonTarget(groups: readonly StudentGroup[], groupId: string) {
  const group = groupOf(groups, groupId);
  return group ? { courseId: group.courseId, instructorId: group.instructorId } : null;
}
