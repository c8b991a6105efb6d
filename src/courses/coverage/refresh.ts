// A student's progress shows in three reads: the course's curriculum, its topic coverage and the practice overview.
// When progress may have changed, they are read again together.

import { useQueryClient, type InvalidateQueryFilters, type QueryClient } from '@tanstack/react-query';
import { useFocusEffect } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { ROOT } from '#/api/keys';
import { onForeground } from '#/platform/app-state';

const COVERAGE_COALESCE_MS = 300;
const COVERAGE_REFRESH_MIN_MS = 30_000;
const COMPLETION_SETTLES_MS = 3000;

/** Refreshes one course; without a course, all of them. */
export async function invalidateCoverage(cache: QueryClient, courseId?: string | null): Promise<void> {
  const course = courseId ? [courseId] : [];
  const stale: InvalidateQueryFilters[] = [
    { queryKey: [ROOT.curriculum, ...course] },
    // These keys name the student before the course.
    { queryKey: [ROOT.topicCoverage], predicate: ({ queryKey }) => !courseId || queryKey[3] === courseId },
    { queryKey: [ROOT.practice, 'me', ...course] },
  ];
  await Promise.all(stale.map((filter) => cache.invalidateQueries(filter, { cancelRefetch: false })));
}

/** The service unlocks the next lesson a moment after it stored the completion, so the second refresh finds it. */
export function refreshAfterCompletion(
  cache: QueryClient,
  courseId?: string | null,
  delayMs = COMPLETION_SETTLES_MS,
): void {
  void invalidateCoverage(cache, courseId);
  setTimeout(() => void invalidateCoverage(cache, courseId), delayMs);
}

/** Live events come in bursts: one refresh serves all that arrive within the window. */
export function createCoverageBuffer(cache: QueryClient, windowMs = COVERAGE_COALESCE_MS) {
  const courses = new Set<string>();
  let everything = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const clear = () => {
    timer = undefined;
    everything = false;
    courses.clear();
  };
  const flush = () => {
    const due = everything ? [undefined] : [...courses];
    clear();
    for (const courseId of due) void invalidateCoverage(cache, courseId);
  };

  return {
    push(courseId?: string | null) {
      if (courseId) courses.add(courseId);
      else everything = true;
      timer ??= setTimeout(flush, windowMs);
    },
    dispose() {
      clearTimeout(timer);
      clear();
    },
  };
}

/** Tells whether a key may refresh now: not again until `spacingMs` have passed. */
export function createRefreshGate(spacingMs = COVERAGE_REFRESH_MIN_MS, clock: () => number = Date.now) {
  const passedAt = new Map<string, number>();
  return (key: string): boolean => {
    const now = clock();
    const last = passedAt.get(key);
    if (last !== undefined && now - last < spacingMs) return false;
    passedAt.set(key, now);
    return true;
  };
}

/** One for the whole app: the screens of a course refresh it together no more often than one alone. */
const mayRefresh = createRefreshGate();

/** Reads a course's progress again when its screen is looked at, since classes change it elsewhere. */
export function useCoverageRefresh(courseId: string | null | undefined) {
  const client = useQueryClient();
  const refresh = () => {
    if (courseId && mayRefresh(courseId)) void invalidateCoverage(client, courseId);
  };
  const refreshAgain = useEffectEvent(refresh);
  useFocusEffect(refresh);
  useEffect(() => onForeground(refreshAgain), []);
}
