import { useQuery } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { studentEnrollmentsQuery } from '#/courses/enrollments';
import { personLessons } from '#/scheduling/lessons/api';
import { peopleOn } from '#/scheduling/lessons/state';
import type { PeopleKind } from '#/scheduling/people/queries';
import { usePeople } from '#/session/people/directory';

const STALE_MS = 60_000;

/** What staff may see of a person, and the names in it. */
export function usePerson(id: string, kind: PeopleKind) {
  const as = kind === 'team' ? 'instructor' : 'student';
  const lessons = (when: 'next' | 'past') => ({
    queryKey: [ROOT.lessons, 'person', id, as, when],
    queryFn: () => personLessons({ personId: id, as, when }),
    staleTime: STALE_MS,
  });
  const enrollments = useQuery(studentEnrollmentsQuery(id, kind === 'students'));
  const next = useQuery(lessons('next'));
  const past = useQuery(lessons('past'));
  const people = usePeople([
    id,
    ...(enrollments.data ?? []).map(({ instructorId }) => instructorId),
    ...peopleOn([...(next.data ?? []), ...(past.data ?? [])]),
  ]);
  return { enrollments, next, past, people };
}
