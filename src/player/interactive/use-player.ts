import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { useStore } from '#/api/store';
import { bodyOf } from '#/learning/course/rules';
import { interactiveContentQuery } from '#/learning/sessions/queries';
import type { AnswerResult, SessionItem } from '#/learning/sessions/types';
import { createLessonPlayer } from './player';
import { needsContentRefetch } from './progress';
import { isLessonPhase, restudyStep } from './steps';

export type InteractivePlayerState = ReturnType<typeof useInteractivePlayer>;

/** Starts a lesson, or goes on with it, and holds what the screen shows. Each lesson needs a player of its own. */
export function useInteractivePlayer(courseId: string, lessonId: string) {
  const cache = useQueryClient();
  const [player] = useState(() => createLessonPlayer(cache, courseId, lessonId));
  const state = useStore(player);
  const content = useQuery(interactiveContentQuery(courseId, lessonId));
  const { session, step } = state;
  useEffect(() => player.enter(), [player]);

  // The questions may be about a text that has changed since it was loaded.
  const changed = session ? needsContentRefetch(session, content.data).join() : '';
  const { refetch } = content;
  useEffect(() => {
    if (changed) void refetch();
  }, [changed, refetch]);

  const isOver = step?.kind === 'RESULT';
  useEffect(() => {
    if (isOver) player.finish();
  }, [player, isOver]);

  const restudy = (result: AnswerResult, item: SessionItem) => {
    const body = result.returnTo && bodyOf(content.data, result.returnTo.fragmentId);
    const again = restudyStep(result, body, isLessonPhase(item));
    if (again) player.moveTo(again);
  };
  const fragments = content.data?.fragments ?? [];
  return { ...player, ...state, content, fragments, restudy };
}
