// What the school's AI does about a lesson: it writes down what is said, and makes summaries of it on request.

import type { ServerLessonAi } from '#/live/ai/queries.ts';
import type { LessonAnalysisStatus } from '#/live/api.ts';
import { bodyOf, later, perSchool, Problem, routes } from '../base/index.ts';
import { summarize } from '../courses/lesson-summary.ts';
import type { User } from '../people/people.ts';
import { ownLesson, runs, visibleLesson } from '../scheduling/rules.ts';
import type { Lesson } from '../scheduling/types.ts';
import { setMetadata } from './room/rooms.ts';

const THINKS_MS = 2500;

/**
 * Holds the lessons that were switched off, so a lesson nobody has touched counts as switched on.
 */
const turnedOff = perSchool(() => new Set<string>());
const analyses = perSchool(() => new Map<string, LessonAnalysisStatus>());

/**
 * Being switched off goes before not having begun: a lesson that is both gives
 * DISABLED_BY_TEACHER. One that is neither is enabled, with null as the reason.
 */
function aiOf(me: User, lesson: Lesson): ServerLessonAi {
  const teacherDisabled = turnedOff(me.school).has(lesson.id);
  return {
    lessonId: lesson.id,
    enabled: !teacherDisabled && Boolean(lesson.actualStartedAt),
    gate: 'OPEN',
    reason: teacherDisabled ? 'DISABLED_BY_TEACHER' : lesson.actualStartedAt ? null : 'PENDING',
    canManage: runs(me, lesson),
    teacherDisabled,
  };
}

/** Lets everyone in the lesson's room know whether they are being written down. */
export function tellAi(me: User, lesson: Lesson) {
  const { enabled, reason } = aiOf(me, lesson);
  // A null reason is left out, so a room being written down gets just enabled: true.
  setMetadata(lesson.id, JSON.stringify({ ai: { enabled, ...(reason && { reason }) } }));
}

export const lessonAiRoutes = routes()
  .get('/lessons/:lessonId/ai', (c) => c.json(aiOf(c.var.me, visibleLesson(c.var.me, c.req.param('lessonId')))))

  .put('/lessons/:lessonId/ai', async (c) => {
    const me = c.var.me;
    const lesson = ownLesson(me, c.req.param('lessonId'));
    const { enabled } = await bodyOf<{ enabled: boolean; keepTranscript: boolean }>(c, 'enabled', 'keepTranscript');
    if (enabled) turnedOff(me.school).delete(lesson.id);
    else turnedOff(me.school).add(lesson.id);
    // Comes after the change to the set, or the room would hear the old state. Switching on before
    // the lesson has begun still gives enabled: false, with PENDING.
    tellAi(me, lesson);
    return c.json(aiOf(me, lesson));
  })

  .get('/lessons/:lessonId/analysis', (c) => {
    const analysis = analyses(c.var.me.school).get(ownLesson(c.var.me, c.req.param('lessonId')).id);
    if (!analysis) throw new Problem(404, 'not_found');
    return c.json(analysis);
  })

  .post('/lessons/:lessonId/analysis', async (c) => {
    const { me } = c.var;
    const lesson = ownLesson(me, c.req.param('lessonId'));
    const { notes } = await bodyOf<{ notes?: string }>(c);
    const all = analyses(me.school);
    // Whoever asks again meanwhile gets no second summary.
    if (!all.has(lesson.id)) {
      // Set at once, with no await since the check, so two requests can't both get past it. The
      // entry stays after DONE, so a lesson is summarized once, with the notes of the first
      // request.
      all.set(lesson.id, { status: 'QUEUED' });
      later(THINKS_MS, () => {
        all.set(lesson.id, { status: 'DONE' });
        summarize(me, lesson, notes);
      });
    }
    // The first request gets QUEUED, a later one whatever the status is by then.
    return c.json(all.get(lesson.id), 202);
  });
