import { queryOptions } from '@tanstack/react-query';
import { appClient, callPage } from '#/api/client';
import { ROOT } from '#/api/keys';
import { allPages } from '#/api/requests/pages';

/** A student's place in a course. */
export type Enrollment = {
  id: string;
  courseId: string;
  studentId?: string;
  instructorId?: string | null;
  /** "ACTIVE" while the student may use the course. */
  status: string;
  pausedAt?: string | null;
  accessUntil?: string | null;
};

type EnrollmentFilter = { studentId?: string };

const fetchEnrollments = (filter: EnrollmentFilter = {}) =>
  allPages((cursor) =>
    callPage<Enrollment>(appClient().GET('/enrollments', { params: { query: { ...filter, cursor, limit: 100 } } })),
  );

const STALE_MS = 60_000;

/** The signed-in student's own. */
export const myEnrollmentsQuery = (enabled = true) =>
  queryOptions({
    queryKey: [ROOT.enrollments, 'mine'],
    queryFn: () => fetchEnrollments(),
    staleTime: STALE_MS,
    enabled,
  });

/** Those of one student, for staff. */
export const studentEnrollmentsQuery = (studentId: string, enabled = true) =>
  queryOptions({
    queryKey: [ROOT.enrollments, 'student', studentId],
    queryFn: () => fetchEnrollments({ studentId }),
    staleTime: STALE_MS,
    enabled,
  });
