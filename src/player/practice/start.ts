// What an address asks a session to start with.

import { firstParam, routeId, type RouteParam } from '#/learning/links';
import type { PracticeStart } from '#/learning/sessions/types';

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
