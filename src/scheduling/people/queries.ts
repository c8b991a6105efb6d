import { keepPreviousData, useInfiniteQuery, useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { ROOT } from '../../api/keys';
import { isWaiting } from '../../api/read';
import { fetchGroups, searchStudents, searchTeam } from './api';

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
export function useDebounced<T>(value: T, delayMs = 300): T {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), delayMs);
    return () => clearTimeout(timer);
  }, [value, delayMs]);
  return settled;
}

/** People by name, page after page. It waits for a pause in typing, and shows the last hits until the next are there. */
export function usePeopleSearch(kind: 'students' | 'team', text: string, enabled = true, pageSize?: number) {
  const wanted = useDebounced(text.trim());
  const search = kind === 'students' ? searchStudents : searchTeam;
  const query = useInfiniteQuery({
    queryKey: [ROOT.peopleSearch, kind, wanted, pageSize ?? null],
    queryFn: ({ pageParam }) => search(wanted, pageParam, pageSize),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: ({ next }) => next || undefined,
    staleTime: 60_000,
    placeholderData: keepPreviousData,
    enabled,
  });
  return { ...query, items: query.data?.pages.flatMap(({ items }) => items) ?? [] };
}
