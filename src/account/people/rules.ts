import type { Enrollment } from '#/courses/enrollments';

/** Where a student stands in a course. */
export function enrollmentLabel(
  { status, pausedAt, accessUntil }: Pick<Enrollment, 'status' | 'pausedAt' | 'accessUntil'>,
  now = new Date(),
): string {
  if (status !== 'ACTIVE') return 'zakończony';
  if (pausedAt) return 'wstrzymany';
  return accessUntil && Date.parse(accessUntil) < now.getTime() ? 'dostęp minął' : 'aktywny';
}
