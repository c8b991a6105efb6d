// Who a new lesson is for, and who can teach it.

import type { StudentGroup } from './queries';

export const ENROLLMENT_REQUIRED_TEXT = 'Wybierz kursanta z aktywnym zapisem na kurs.';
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

/** The course's teachers, headed by the present one when that is somebody else. */
export function lessonTeacherPool(teacherIds: readonly string[] | null | undefined, current: string): string[] {
  const pool = [...(teacherIds ?? [])];
  return current && !pool.includes(current) ? [current, ...pool] : pool;
}

export function defaultLessonTeacher(pool: readonly string[], preferred: string, fallback: string): string {
  if (preferred && pool.includes(preferred)) return preferred;
  return fallback || (pool.length === 1 && pool[0]) || '';
}
