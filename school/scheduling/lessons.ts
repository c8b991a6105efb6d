/*
 * Serves the calendar's lessons over HTTP: listing, booking, cancelling, moving, replacing,
 * marking and deleting them. A handler first fetches the lesson through visibleLesson or
 * ownLesson, which settles who may touch it, then checks terms and clashes, and leaves the change
 * itself to the functions of changes.ts. Lessons live in the school's timetable and are changed in
 * place, so the object fetched at the start already shows the new state when toSent turns it into
 * the answer. Refusals are thrown as Problem, and the order of checks before changes keeps a
 * refused request from leaving half its work behind.
 */
import type { Context } from 'hono';
import type { MoveScope, NewLessonFields, TopicChanges } from '#/scheduling/lessons/api.ts';
import type { LessonLifecycle } from '#/scheduling/lessons/types.ts';
import type { Term } from '#/scheduling/terms/types.ts';
import type { CancellationPreview, ChargeQuote } from '#/student/changes/queries.ts';
import { bodyOf, page, Problem, queryOf, routes } from '../base/index.ts';
import type { Env } from '../base/request.ts';
import { isStaff, type User } from '../people/people.ts';
import {
  addLesson,
  changeLesson,
  dropProposal,
  markLesson,
  moveLesson,
  requirePlanned,
  revertLesson,
  notifyOthers,
} from './changes.ts';
import {
  checkTerm,
  clashes,
  hasStarted,
  isLate,
  LATE_WINDOW_HOURS,
  lateFrom,
  lessonsOf,
  ownLesson,
  refuseClash,
  runs,
  visibleLesson,
  toSent,
} from './rules.ts';
import { timetable } from './timetable.ts';
import type { Lesson } from './types.ts';

function wanted(c: Context<Env>) {
  const ids = ['studentId', 'instructorId', 'groupId', 'courseId'] as const;
  // The search names must all be listed here, even those read again below: statuses and include
  // may be repeated, so their full lists come from c.req.queries.
  const asked = queryOf(c, 'from', 'to', 'order', 'statuses', 'include', 'cursor', 'limit', ...ids);
  const { from, to, order } = asked;
  const statuses = c.req.queries('statuses') as LessonLifecycle[] | undefined;
  const withAttendance = c.req.queries('include')?.includes('attendance') ?? false;
  const me = c.var.me;
  // A lesson belongs to the range when it overlaps it: one from 9:00 to 10:00 is listed for a from
  // of 9:30, but not for 10:00. Statuses are compared last, on the sent form, because a stored
  // SCHEDULED lesson that is running goes out as STARTED and would otherwise be missed.
  return lessonsOf(me)
    .filter((one) => !from || Date.parse(one.endsAt) > Date.parse(from))
    .filter((one) => !to || Date.parse(one.startsAt) < Date.parse(to))
    .filter((one) => ids.every((id) => !asked[id] || one[id] === asked[id]))
    .toSorted((a, b) => a.startsAt.localeCompare(b.startsAt) * (order === 'DESC' ? -1 : 1))
    .map((one) => toSent(me, one, withAttendance))
    .filter((one) => !statuses || statuses.includes(one.status));
}

function cancel(me: User, lesson: Lesson, note?: string): Lesson {
  requirePlanned(lesson);
  // Anyone who doesn't run the lesson counts as a student here, so the limits below and the fee
  // never apply to its teacher or an admin.
  const student = !runs(me, lesson);
  // It would be gone for all the others too.
  if (student && lesson.groupId) throw new Problem(403, 'forbidden');
  if (student && hasStarted(lesson)) throw new Problem(409, 'illegal_state');
  dropProposal(me, lesson);
  // Late begins exactly 24 hours before the start: for a lesson on Wednesday at 15:00, cancelling
  // on Tuesday at 14:59 is free and at 15:00 is billable.
  const outcome = student && isLate(lesson) ? 'CANCELLED_BILLABLE' : 'CANCELLED_FREE';
  changeLesson(me, lesson, { status: 'CANCELLED', outcome, cancelNote: note ?? null }, { type: 'CANCELLED' });
  notifyOthers(me, lesson, 'SESSION_CANCELLED', 'Lekcja odwołana');
  return lesson;
}

export const lessonRoutes = routes()
  .get('/lessons', (c) => c.json(page(c, wanted(c))))

  .post('/lessons', async (c) => {
    // The two switches are taken out so that only real lesson fields are spread into the new
    // lesson.
    const { force, markCompleted, ...fields } = await bodyOf<NewLessonFields>(c, 'courseId', 'force', 'markCompleted');
    const me = c.var.me;
    if (!isStaff(me)) throw new Problem(403, 'forbidden');
    // Both sides are equal when student and group are both given or both absent, so exactly one of
    // them must be set.
    if (!fields.studentId === !fields.groupId) throw new Problem(400, 'validation_error');
    const term = checkTerm(fields);
    const instructorId = fields.instructorId ?? me.id;
    refuseClash(me, clashes(me, instructorId, term), force);
    const lesson = addLesson(me, { ...fields, instructorId, ...(markCompleted && { status: 'COMPLETED' }) });
    notifyOthers(me, lesson, 'LESSON_SCHEDULED', 'Nowa lekcja w kalendarzu');
    return c.json({ lesson: toSent(me, lesson) }, 201);
  })

  .get('/lessons/:lessonId', (c) => c.json(toSent(c.var.me, visibleLesson(c.var.me, c.req.param('lessonId')), false)))

  .delete('/lessons/:lessonId', (c) => {
    const me = c.var.me;
    const lesson = ownLesson(me, c.req.param('lessonId'));
    // Asks the same capability that the client sees, so button and server agree: only admins
    // delete, and neither a COMPLETED nor a PROPOSED lesson.
    if (!toSent(me, lesson).can?.delete) throw new Problem(403, 'forbidden');
    dropProposal(me, lesson);
    const all = timetable(me.school);
    all.lessons = all.lessons.filter((one) => one !== lesson);
    changeLesson(me, lesson, {});
    return c.body(null, 204);
  })

  .get('/lessons/:lessonId/history', (c) => c.json({ items: visibleLesson(c.var.me, c.req.param('lessonId')).history }))

  .get('/lessons/:lessonId/cancellation-preview', (c) => {
    // Uses the same two conditions as cancel, so the fee announced is the fee that cancelling at
    // that moment would bring.
    const lesson = visibleLesson(c.var.me, c.req.param('lessonId'));
    return c.json({
      billable: !runs(c.var.me, lesson) && isLate(lesson),
      lateCancelFrom: lateFrom(lesson),
      lateCancelWindowHours: LATE_WINDOW_HOURS,
    } satisfies CancellationPreview);
  })

  .get('/student-accounts/:studentId/charge-quote', (c) =>
    c.json({ gross: '95.00', net: '95.00', currency: 'PLN' } satisfies ChargeQuote),
  )

  .post('/lessons/:lessonId/cancel', async (c) => {
    // Students cancel here too, so being able to see the lesson is enough; cancel itself refuses
    // what they may not do.
    const lesson = visibleLesson(c.var.me, c.req.param('lessonId'));
    const { note } = await c.req.json<{ note?: string }>();
    cancel(c.var.me, lesson, note);
    return c.json({ lesson: toSent(c.var.me, lesson), billable: lesson.outcome === 'CANCELLED_BILLABLE' });
  })

  .post('/lessons/:lessonId/move', async (c) => {
    const lesson = ownLesson(c.var.me, c.req.param('lessonId'));
    const { force, scope, ...term } = await bodyOf<Term & { force: boolean; scope: MoveScope }>(c, 'force', 'scope');
    requirePlanned(lesson);
    const following = scope === 'FOLLOWING';
    // An empty or reversed term throws in checkTerm, before any lesson has moved.
    moveLesson(c.var.me, lesson, checkTerm(term), { force, following });
    if (following) notifyOthers(c.var.me, lesson, 'SERIES_CHANGED', 'Cykl lekcji ma nowy termin');
    else notifyOthers(c.var.me, lesson, 'TERM_CHANGED', 'Lekcja ma nowy termin');
    return c.json(toSent(c.var.me, lesson));
  })

  .post('/lessons/:lessonId/replace', async (c) => {
    const me = c.var.me;
    const replaced = ownLesson(me, c.req.param('lessonId'));
    const term = checkTerm(await c.req.json<Term>());
    // Checked before the cancellation, so a taken term leaves the old lesson standing. That lesson
    // is still SCHEDULED now and must be excepted, or moving 10:00–11:00 to 10:30 would clash with
    // itself. No force is passed: staff can't insist here.
    refuseClash(me, clashes(me, replaced.instructorId, term, [replaced.id]));
    cancel(me, replaced);
    // Only these four go over to the new lesson; topic, notes and history stay with the cancelled
    // one.
    const { instructorId, courseId, studentId, groupId } = replaced;
    const lesson = addLesson(me, { instructorId, courseId, studentId, groupId, ...term }, 'REPLACEMENT');
    return c.json({ replaced: toSent(me, replaced), lesson: toSent(me, lesson) });
  })

  .post('/lessons/:lessonId/complete', (c) =>
    c.json(toSent(c.var.me, markLesson(c.var.me, c.req.param('lessonId'), 'COMPLETED'))),
  )

  .post('/lessons/:lessonId/no-show', (c) =>
    c.json(toSent(c.var.me, markLesson(c.var.me, c.req.param('lessonId'), 'NO_SHOW'))),
  )

  .post('/lessons/:lessonId/revert', async (c) => {
    const lesson = ownLesson(c.var.me, c.req.param('lessonId'));
    const { force } = await bodyOf<{ force: boolean }>(c, 'force');
    return c.json(toSent(c.var.me, revertLesson(c.var.me, lesson, force)));
  })

  .patch('/lessons/:lessonId/topic', async (c) => {
    const { topic } = await bodyOf<TopicChanges>(c, 'topic');
    return c.json(toSent(c.var.me, changeLesson(c.var.me, ownLesson(c.var.me, c.req.param('lessonId')), { topic })));
  });
