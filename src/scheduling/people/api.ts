import { appClient, call } from '#/api/client';
import type { Page } from '#/api/requests/pages';
import { userFullName, type SchoolUser } from '#/session/people/directory';

/** Students who learn together. A lesson of the group is about its course and is given by its teacher. */
export type StudentGroup = {
  id: string;
  name: string;
  activeMembers: number;
  courseId: string;
  instructorId: string;
};

/** Staff also come with their address and roles. */
export type PersonHit = { id: string; name: string; email?: string | null; roles?: string[] };
export type PeoplePage = { items: PersonHit[]; next?: string | null };

const PEOPLE_PAGE = 30;

export const fetchGroups = () => call<StudentGroup[]>(appClient().GET('/groups'));

export async function searchStudents(q: string, cursor?: string, limit = PEOPLE_PAGE): Promise<PeoplePage> {
  const { items, nextCursor } = await call<Page<{ studentId: string; fullName?: string }>>(
    appClient().GET('/enrollments/students', { params: { query: { q, cursor, limit } } }),
  );
  return {
    items: items.map(({ studentId, ...user }) => ({ id: studentId, name: userFullName(user) || '—' })),
    next: nextCursor,
  };
}

type StaffUser = SchoolUser & { email?: string | null; roles?: string[] };

export async function searchTeam(q: string, cursor?: string, limit = PEOPLE_PAGE): Promise<PeoplePage> {
  const { items, nextCursor } = await call<Page<StaffUser>>(
    appClient().GET('/users', { params: { query: { staff: true, q, cursor, limit } } }),
  );
  return {
    items: items.map(({ id, email = null, roles, ...user }) => ({
      id,
      name: userFullName(user) || email || '—',
      email,
      roles,
    })),
    next: nextCursor,
  };
}
