import { onlineManager, useInfiniteQuery, useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { appClient, callList, callPage } from '#/api/client';
import { ROOT } from '#/api/keys';
import { isWaiting } from '#/api/read';
import { withDefaults } from '#/api/requests/http';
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
type PeoplePage = { items: PersonHit[]; next?: string | null };

const PEOPLE_PAGE = 30;

export const fetchGroups = async () =>
  (await callList<StudentGroup>(appClient().GET('/groups'))).map((group) => withDefaults(group, { name: '' }));

export async function searchStudents(q: string, cursor?: string, limit = PEOPLE_PAGE): Promise<PeoplePage> {
  const { items, nextCursor } = await callPage<{ studentId: string; fullName?: string }>(
    appClient().GET('/enrollments/students', { params: { query: { q, cursor, limit } } }),
  );
  return {
    items: items.map(({ studentId, ...user }) => ({ id: studentId, name: userFullName(user) || '—' })),
    next: nextCursor,
  };
}

type StaffUser = SchoolUser & { email?: string | null; roles?: string[] };

export async function searchTeam(q: string, cursor?: string, limit = PEOPLE_PAGE): Promise<PeoplePage> {
  const { items, nextCursor } = await callPage<StaffUser>(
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

export function useGroups(enabled = true) {
  const query = useQuery({
    queryKey: [ROOT.groups],
    queryFn: fetchGroups,
    staleTime: 300_000,
    retry: false,
    enabled,
  });
  return { groups: query.data ?? [], isLoading: isWaiting(query) };
}

/** The value once it has stayed the same for a while. */
function useDebounced<T>(value: T, delayMs = 300): T {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), delayMs);
    return () => clearTimeout(timer);
  }, [value, delayMs]);
  return settled;
}

/** Which list a person is in; staff see other things of a student than of one another. */
export type PeopleKind = 'students' | 'team';

/**
 * People by name, page after page. It waits for a pause in typing, and shows the last hits until the next are there.
 */
export function usePeopleSearch(kind: PeopleKind, text: string, enabled = true, pageSize?: number) {
  const asked = text.trim();
  const wanted = useDebounced(asked);
  const search = kind === 'students' ? searchStudents : searchTeam;
  const query = useInfiniteQuery({
    queryKey: [ROOT.peopleSearch, kind, wanted, pageSize ?? null],
    queryFn: async ({ pageParam }) => ({ kind, ...(await search(wanted, pageParam, pageSize)) }),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: ({ next }) => next || undefined,
    staleTime: 60_000,
    // Without a connection there are no next ones: the last would pass for them.
    placeholderData: (last) => (onlineManager.isOnline() ? last : undefined),
    enabled,
  });
  const pages = query.data?.pages ?? [];
  return {
    ...query,
    items: pages.flatMap(({ items }) => items),
    /** Whom the hits are of: the last ones may be of the other kind. */
    shownKind: pages[0]?.kind ?? kind,
    /** The hits for what was typed are not there yet. */
    isSearching: isWaiting(query) || query.isPlaceholderData || wanted !== asked,
  };
}
