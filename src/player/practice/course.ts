// What a session shows of its course beside the questions.

import { useState } from 'react';
import { useCurriculumStructure } from '#/courses/curriculum/queries';
import { orderedLessons } from '#/courses/curriculum/rules';
import { usePracticeOverview } from '#/learning/practice/queries';
import type { PlayerState } from './state';

/** The titles of its lessons by their ids, and the lesson that comes after the session's own. */
export function useLessonTitles(session: PlayerState['session']) {
  const modules = useCurriculumStructure(session?.courseId).data?.modules;
  const lessons = orderedLessons(modules);
  const place = lessons.findIndex(({ id }) => id === session?.lessonId);
  return {
    titles: new Map(modules?.flatMap((module) => module.lessons.map(({ id, title }) => [id, title]))),
    next: (place >= 0 && lessons[place + 1]?.title) || null,
  };
}

/** The streak, and how far the day's goal was when the session began; null until they are known. */
export function useHabit({ session, phase }: Pick<PlayerState, 'session' | 'phase'>) {
  const overview = usePracticeOverview(session?.courseId, session?.gamification).data;
  const [goalBefore, keepGoal] = useState<number | null>(null);
  if (overview && phase === 'playing' && goalBefore === null) keepGoal(overview.dailyGoal.done);
  return { streak: overview?.streak ?? null, goalBefore };
}
