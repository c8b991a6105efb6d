import { useQuery, type QueryClient } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { useKeyedMutation } from '#/api/send-once';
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
export const useFinishLesson = (courseId: string | null | undefined) =>
  useKeyedMutation((lessonId: string) => finishLesson(lessonId, courseId), {
    done: (client, completion, lessonId) => {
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
    unsure: (client) => courseId && refreshAfterCompletion(client, courseId),
  });

const readOverviews = (client: QueryClient) => void client.invalidateQueries({ queryKey: OVERVIEWS_KEY });

/** The goal is one for all courses. */
export const useSetDailyGoal = () =>
  useKeyedMutation(setDailyGoal, { done: readOverviews, unsure: readOverviews, scope: 'daily-goal' });
