// Who can teach a lesson, for the staff's new lesson and for a student's request.

import type { StudentRequestEligibility } from './types';

export const REQUESTS_PAUSED_TEXT = 'Prośby wstrzymane — skontaktuj się ze szkołą.';
export const NO_ENROLLMENT_TEACHER_TEXT =
  'Nie masz przypisanego nauczyciela w tym kursie. Przypisanie wykonuje szkoła.';
export const ENROLLMENT_REQUIRED_TEXT = 'Wybierz kursanta z aktywnym zapisem na kurs.';

export const requestsPaused = (eligibility: StudentRequestEligibility | null | undefined) =>
  eligibility?.reason === 'PAYER_BLOCKED';

export const requestTeachers = (
  eligibility: StudentRequestEligibility | null | undefined,
  courseId: string | null | undefined,
): string[] =>
  (eligibility?.teachers ?? [])
    .filter(({ hasTerms, courseIds }) => hasTerms && Boolean(courseId) && courseIds.includes(courseId ?? ''))
    .map(({ instructorId }) => instructorId);

/** The course's teachers, headed by the present one when that is somebody else. */
export function lessonTeacherPool(teacherIds: readonly string[] | null | undefined, current: string): string[] {
  const pool = [...(teacherIds ?? [])];
  return current && !pool.includes(current) ? [current, ...pool] : pool;
}

export function defaultLessonTeacher(pool: readonly string[], preferred: string, fallback: string): string {
  if (preferred && pool.includes(preferred)) return preferred;
  return fallback || (pool.length === 1 && pool[0]) || '';
}
