import { appClient, call, idem } from '#/api/client';
import { withDefaults } from '#/api/requests/http';
import { toLesson } from '../lessons/api';
import type { SentLesson } from '../lessons/types';
import type { LessonTodo, MarkOutcome, MarkResult, MarkUndo, SentTodo, SentToMarkPage, ToMarkItem } from './types';

const toItem = ({ lesson, attendanceRequired }: { lesson: SentLesson; attendanceRequired: boolean }): ToMarkItem => ({
  lesson: toLesson(lesson),
  attendanceRequired,
});

const NO_TO_MARK = { items: [], total: 0 };
const NO_LESSONS = { toMark: NO_TO_MARK, freed: [], counts: { toMark: 0, proposalsToDecide: 0 } };

export async function getLessonTodo(): Promise<LessonTodo> {
  const { lessons, badge } = withDefaults(await call<SentTodo>(appClient().GET('/todo')), { lessons: NO_LESSONS });
  const { toMark, freed, counts } = withDefaults(lessons, NO_LESSONS);
  return {
    toMark: withDefaults(toMark, NO_TO_MARK).items.map(toItem),
    toMarkTotal: toMark.total,
    toMarkNext: toMark.nextCursor,
    freed,
    counts: { toMark: counts.toMark, proposalsToDecide: counts.proposalsToDecide, badge },
  };
}

export async function getToMarkPage(cursor: string): Promise<{ items: ToMarkItem[]; next?: string | null }> {
  const query = { sections: ['TO_MARK'], toMarkCursor: cursor };
  const page = await call<SentToMarkPage>(appClient().GET('/lesson-todo', { params: { query } }));
  const { toMark } = withDefaults(page, { toMark: NO_TO_MARK });
  return { items: withDefaults(toMark, NO_TO_MARK).items.map(toItem), next: toMark.nextCursor };
}

export const markLessons = (lessonIds: string[], outcome: MarkOutcome, key?: string) =>
  call<MarkResult>(
    appClient().POST('/lessons/outcomes', { params: { header: idem(key) }, body: { lessonIds, outcome } }),
  );

export const undoLessonMarks = (items: MarkUndo[], key?: string) =>
  call<MarkResult>(appClient().POST('/lessons/outcomes/undo', { params: { header: idem(key) }, body: { items } }));

export const recordAttendance = async (lessonId: string, absentStudentIds: string[], key?: string) =>
  toLesson(
    await call<SentLesson>(
      appClient().PUT('/lessons/{lessonId}/attendance', {
        params: { path: { lessonId }, header: idem(key) },
        body: { absentStudentIds },
      }),
    ),
  );

export const proposeFreedSlot = (lessonId: string, candidateLessonId: string, key?: string) =>
  call<void>(
    appClient().POST('/calendar-optimizer/freed-slots/{lessonId}/proposals', {
      params: { path: { lessonId }, header: idem(key) },
      body: { candidateLessonId },
    }),
  );
