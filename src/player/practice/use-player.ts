import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from '#/api/store';
import { firstParam, routeId, takeChosenTest, type RouteParam } from '#/learning/links';
import type { PracticeStart } from '#/learning/sessions/types';
import { useSetParams } from '#/platform/window/own-params';
import { createPlayer, type Player } from './player';

export type PracticeParams = Partial<Record<'id' | 'course' | 'kind' | 'lesson' | 'test' | 'assignment', RouteParam>>;

const KINDS = ['LESSON', 'REVIEW', 'MISTAKES', 'TEST'] as const;

/** Null for an address that doesn't say enough, or names what can't be started from one. */
export function parseStartParams(params: PracticeParams): PracticeStart | null {
  const courseId = routeId(params.course);
  const kind = KINDS.find((one) => one === firstParam(params.kind));
  if (!courseId || !kind) return null;
  const [lessonId, testId, assignmentId] = [params.lesson, params.test, params.assignment].map(routeId);
  return {
    courseId,
    kind,
    ...(lessonId && { lessonId }),
    ...(testId && { testId }),
    ...(assignmentId && { assignmentId }),
  };
}

/** Plays what the address names: a session to go on with, or a new one, which the address names from then on. */
export function usePlayer(params: PracticeParams): Player {
  const router = useRouter();
  const setParams = useSetParams();
  const cache = useQueryClient();
  const [player] = useState(() => createPlayer(cache));
  const sessionId = useStore(player).session?.id;
  const id = firstParam(params.id) ?? 'new';

  const open = useEffectEvent((named: string) => {
    if (named === player.get().session?.id) return;
    const [resumed, request] = [routeId(named), parseStartParams(params)];
    if (named !== 'new' && resumed) void player.load(resumed);
    else if (named !== 'new' || !request) player.dispatch({ type: 'startFailed', error: null });
    else if (request.kind === 'TEST' && !takeChosenTest(request.testId)) router.dismissTo('/learn');
    else void player.start(request);
  });

  useEffect(() => player.enter(), [player]);
  useEffect(() => open(id), [id]);
  useEffect(() => {
    if (sessionId) setParams({ id: sessionId });
  }, [setParams, sessionId]);
  return player;
}
