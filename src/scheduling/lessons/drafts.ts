import { useClosedDrafts } from '#/api/closed-drafts';
import { ROOT } from '#/api/keys';
import { getLesson } from './api';
import type { LessonStatus } from './types';

type Draft = 'attendance' | 'cancel' | 'topic';

/** Where what was typed or ticked about a lesson is until it is stored. */
export const draftPlace = (draft: Draft, lessonId: string) => `${draft}/${lessonId}`;

const useClosed = (draft: Draft, over: readonly LessonStatus[]) =>
  useClosedDrafts(ROOT.lessons, draftPlace(draft, ''), getLesson, ({ status }) => !over.includes(status));

/** For as long as somebody is signed in: others cancel, mark and delete lessons whichever screen shows. */
export function useClosedLessonDrafts() {
  useClosed('cancel', ['CANCELLED', 'COMPLETED', 'NO_SHOW']);
  useClosed('attendance', ['CANCELLED']);
  useClosed('topic', ['CANCELLED']);
}
