import { useMutation, useQuery, useQueryClient, type QueryClient } from '@tanstack/react-query';
import { leavesDoubt, useKeyedMutation } from '#/api/kept-key';
import { ROOT } from '#/api/keys';
import { refreshAfterCompletion } from '#/courses/coverage/refresh';
import { finishLesson, getMyPractice, setDailyGoal } from './api';
import type { PracticeOverview } from './types';

/** Everything of practice, tests and homework. */
export const PRACTICE_KEY = [ROOT.practice] as const;
const OVERVIEWS_KEY = [ROOT.practice, 'me'] as const;
const overviewKey = (courseId: string | null | undefined) => [...OVERVIEWS_KEY, courseId] as const;

export const usePracticeOverview = (courseId: string | null | undefined, enabled = true) =>
  useQuery({
    queryKey: overviewKey(courseId),
    queryFn: () => getMyPractice(courseId ?? ''),
    staleTime: 30_000,
    enabled: enabled && Boolean(courseId),
  });

/** Completes a lesson of a self-paced course, which opens the next one. */
export function useFinishLesson(courseId: string | null | undefined) {
  const client = useQueryClient();
  return useMutation({
    mutationFn: (lessonId: string) => finishLesson(lessonId, courseId),
    onSuccess: (completion, lessonId) => {
      if (!courseId) return;
      client.setQueryData<PracticeOverview>(
        overviewKey(courseId),
        (now) =>
          now && {
            ...now,
            lessons: now.lessons.map((one) => (one.lessonId === lessonId ? { ...one, completion } : one)),
          },
      );
      refreshAfterCompletion(client, courseId);
    },
    onError: (failure) => {
      if (courseId && leavesDoubt(failure)) refreshAfterCompletion(client, courseId);
    },
  });
}

const readOverviews = (client: QueryClient) => void client.invalidateQueries({ queryKey: OVERVIEWS_KEY });

/** The goal is one for all courses; any of them tells it. */
export const useSetDailyGoal = (courseId: string) =>
  useKeyedMutation(setDailyGoal, {
    done: readOverviews,
    unsure: readOverviews,
    find: async (_, goal) => ((await getMyPractice(courseId)).dailyGoal.goal === goal ? undefined : null),
  });
