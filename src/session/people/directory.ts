// Turns the ids of people and courses into names, for every screen alike.

import { useQuery } from '@tanstack/react-query';
import { appClient, callList, callPage } from '#/api/client';
import { ROOT } from '#/api/keys';
import { refusedByServer } from '#/api/problems';
import { isWaiting, readState, untilRefreshed } from '#/api/read';
import { allPages } from '#/api/requests/pages';
import { useAuth } from '../auth';
import { initialsOf } from './initials';
import { NAME_TO_COME } from './name-to-come';
import { keepNames, nameOnceKnown, useKnownNames } from './names';

export type Course = {
  id: string;
  title: string;
  /** "ARCHIVED" when the course has ended. */
  status?: string;
  /** "SELF_PACED" when students learn without lessons. */
  deliveryMode?: string;
  instructorIds?: string[];
  /** "INTERACTIVE" when its lessons are played, not read. */
  format?: string;
  /** "RECOMMENDED" when the order of its lessons is only advice. */
  unlockEnforcement?: string;
  /** Points, streak and daily goal apply. */
  gamification?: boolean;
};
export type SchoolUser = { id: string; fullName?: string | null };
type DirectoryEntry = { id: string; fullName: string | null };

type Id = string | null | undefined;
/** The name that belongs to an id: `NAME_TO_COME` until it is known, nothing for a person without one. */
export type NameOf = (id: Id) => string | undefined;

const PAGE_SIZE = 100;
const IDS_PER_REQUEST = 200;
const COURSES_STALE_MS = 5 * 60_000;
const NAMES_STALE_MS = 10 * 60_000;

const fetchAll = <T>(path: '/courses' | '/users') =>
  allPages((cursor) => callPage<T>(appClient().GET(path, { params: { query: { limit: PAGE_SIZE, cursor } } })));

const fetchCourses = async () =>
  (await fetchAll<Omit<Course, 'title'> & { title?: string }>('/courses')).map((course): Course => ({
    ...course,
    title: course.title ?? '',
  }));
export const userFullName = (user: Pick<SchoolUser, 'fullName'>) => user.fullName?.trim() ?? '';

const distinct = (ids: readonly Id[]) => [...new Set(ids.filter((id): id is string => Boolean(id)))];

export async function fetchUserDirectory(ids: readonly Id[]): Promise<DirectoryEntry[]> {
  const wanted = distinct(ids);
  const chunks = Array.from({ length: Math.ceil(wanted.length / IDS_PER_REQUEST) }, (_, index) =>
    wanted.slice(index * IDS_PER_REQUEST, (index + 1) * IDS_PER_REQUEST),
  );
  const replies = await Promise.all(
    chunks.map((chunk) =>
      callList<{ id: string; displayName?: string | null }>(
        appClient().GET('/users/names', { params: { query: { ids: chunk } } }),
      ),
    ),
  );
  const names = new Map(replies.flat().map(({ id, displayName }) => [id, displayName]));
  const entries = wanted.map((id) => ({ id, fullName: names.get(id) ?? null }));
  keepNames(entries);
  return entries;
}

const unasked: string[] = [];
let asking: Promise<boolean> | undefined;

/** Has a name kept, together with all others that are wanted at the same moment. */
function askFor(id: string): Promise<boolean> {
  unasked.push(id);
  asking ??= Promise.resolve().then(async () => {
    asking = undefined;
    await fetchUserDirectory(unasked.splice(0));
    return true;
  });
  return asking;
}

export function useCourses(enabled = true) {
  const query = useQuery({ queryKey: [ROOT.courses], queryFn: fetchCourses, staleTime: COURSES_STALE_MS, enabled });
  const courses = query.data ?? [];
  const byId = new Map(courses.map((course) => [course.id, course]));
  const course = (id: Id) => (id ? byId.get(id) : undefined);
  return {
    courses,
    course,
    title: (id: Id) => course(id)?.title,
    ...readState(query),
  };
}

export function useUserDirectory(ids: readonly Id[]) {
  // Sorted, so that every screen that asks for the same people shares one entry.
  const wanted = distinct(ids).sort();
  const enabled = wanted.length > 0;
  const query = useQuery({
    queryKey: [ROOT.userDirectory, wanted],
    queryFn: async ({ client, queryKey }) => {
      // Lists of people overlap. Whoever is in another one is asked for again only to refresh this one.
      const staleTime = client.getQueryData(queryKey) ? 0 : NAMES_STALE_MS;
      const ask = (id: string) =>
        client.fetchQuery({ queryKey: [ROOT.userDirectory, id], queryFn: () => askFor(id), staleTime, retry: false });
      return Promise.all(wanted.map(ask));
    },
    staleTime: NAMES_STALE_MS,
    // Lists show people before their names are there: a failed read is tried again like that of shown data.
    refetchInterval: ({ state: { error } }) => untilRefreshed({ state: { data: wanted, error } }),
    enabled,
  });
  const known = useKnownNames(wanted);
  const isAwaited = query.data === undefined && known.size < wanted.length && !refusedByServer(query.error);
  const name: NameOf = (id) => {
    if (!id) return;
    return known.get(id) ?? nameOnceKnown(id) ?? (isAwaited && wanted.includes(id) ? NAME_TO_COME : undefined);
  };
  return { name, isLoading: isWaiting(query) };
}

/** The directory, with the signed-in person's own name from the session. */
export function usePeople(ids: readonly Id[]) {
  const { user } = useAuth();
  const { name: nameInSchool, isLoading } = useUserDirectory(ids);
  const name = (id: Id) => (user && id === user.uid ? user.name : nameInSchool(id));
  const initials = (id: Id) => {
    const known = name(id);
    return known ? initialsOf(known) : undefined;
  };
  return { name, initials, isLoading };
}
