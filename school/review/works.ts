// The works that wait for a teacher, and what AI would say of them.

import type { SentSubmission } from '#/learning/homework/api.ts';
import type { ReviewQueueItem } from '#/review/queues/types.ts';
import type { SentDetail } from '#/review/submission/api.ts';
import type { AiEstimate, AiSuggestion } from '#/review/submission/types.ts';
import { bodyOf, emit, found, iso, later, page, perSchool, Problem, routes } from '../base/index.ts';
import { teaches } from '../courses/courses.ts';
import { assignmentOf, homework } from '../learning/homework.ts';
import { notify } from '../notifications/notifications.ts';
import { isAdmin, isStaff, users, type User } from '../people/people.ts';
import { sowa } from '../people/schools.ts';
import { spend } from './credits.ts';

/**
 * Serves the homework that staff look through: the queue, one work in detail, its grade or return,
 * and an AI suggestion for it. Requests reach a work through works, which lets in staff alone and
 * keeps to their own school. Grading and returning both end in graded, which changes the work in
 * place, emits the events and tells the student. Suggestions are kept apart from the works, in a
 * map for each school under the work's id, and both the queue and the detail read them from there.
 */
const THINKS_MS = 2500;

/**
 * The given fields are spread last and win over the defaults: with { status: 'PENDING', maxPoints:
 * 12 } the label and the empty checks stay, while READY and 10 give way.
 */
const suggestion = (fields: Partial<AiSuggestion>): AiSuggestion => ({
  status: 'READY',
  aiLabel: 'AI_GENERATED',
  maxPoints: 10,
  checks: [],
  ...fields,
});

/**
 * Takes the last matching work in the list, so a later one by the same student would win. A name
 * without a student or without a work throws while the map is being filled.
 */
const idOfWork = (name: string, school = sowa) => {
  const student = users.find((one) => one.fullName === name && one.school === school)!;
  return homework(school).submissions.findLast(({ studentId }) => studentId === student.id)!.id;
};

/** By the id of the work. */
const suggestions = perSchool<Map<string, AiSuggestion>>((school) =>
  school === sowa
    ? new Map([
        [
          idOfWork('Alicja Dzik'),
          suggestion({
            points: 9,
            checks: [
              { met: true, criterion: 'Bok kwadratu z pola', note: '√72 ≈ 8,49 m' },
              { met: true, criterion: 'Obwód zaokrąglony w górę' },
              { met: false, criterion: 'Zapis całego działania', note: 'brakuje mnożenia przez 4' },
            ],
            comment: 'Dobrze dobrany pierwiastek i rozsądne zaokrąglenie.',
            pointer: { text: 'Sprawdź drugie zdanie odpowiedzi.' },
          }),
        ],
        [idOfWork('Bartek Gawron'), suggestion({ status: 'PENDING', maxPoints: 12 })],
        [idOfWork('Błażej Hebda'), suggestion({ status: 'FAILED', maxPoints: 12 })],
        [idOfWork('Dorota Kania'), suggestion({ status: 'SKIPPED', reason: 'NO_CREDITS' })],
      ])
    : new Map<string, AiSuggestion>(),
);

/**
 * Students get 403 here, before a work is looked up. The array is the school's own and graded
 * writes to its elements, so callers should filter or copy it and not reorder it in place.
 */
const works = (me: User) => {
  if (!isStaff(me)) throw new Problem(403, 'forbidden');
  return homework(me.school).submissions;
};

/** Homework that only counts as practice or report has nothing to grade. */
const waiting = (me: User) =>
  works(me).filter(({ status, courseId }) => status === 'SUBMITTED' && (isAdmin(me) || teaches(me, courseId)));

/**
 * Without a due date the work is compared with its own submission time, which is not later than
 * itself, so it does not count as late.
 */
const isLate = (me: User, { assignmentId, submittedAt }: SentSubmission) =>
  submittedAt > (assignmentOf(me, assignmentId).dueAt ?? submittedAt);

function queued(me: User, work: SentSubmission): ReviewQueueItem {
  const { title, points } = assignmentOf(me, work.assignmentId);
  const { id, studentId, courseId, status, submittedAt, grade } = work;
  const advice = suggestions(me.school).get(id);
  return {
    id,
    studentId,
    courseId,
    assignmentTitle: title,
    status,
    submittedAt,
    late: isLate(me, work),
    ...(grade && { grade: { points: grade.points, maxPoints: points } }),
    ...(advice && { aiSuggestion: { status: advice.status } }),
  };
}

/**
 * The queue's row is spread first because it carries short forms of grade and aiSuggestion. Spread
 * last, it would replace the teacher's comment and the full suggestion.
 */
function detailed(me: User, work: SentSubmission): SentDetail {
  const { instructions, points } = assignmentOf(me, work.assignmentId);
  // Attempt 3 looks for attempt 2 by the same student on the same assignment. When there is none,
  // previousAttemptId is undefined and drops out of the JSON.
  const earlier = homework(me.school).submissions.find(
    (one) =>
      one.studentId === work.studentId && one.assignmentId === work.assignmentId && one.attempt === work.attempt - 1,
  );
  return {
    ...queued(me, work),
    assignmentPoints: points,
    attempt: work.attempt,
    instructions,
    content: work.content,
    attachments: work.attachments,
    previousAttemptId: earlier?.id,
    grade: work.grade && { points: work.grade.points, maxPoints: points, comment: work.grade.comment },
    returned: work.returned && { comment: work.returned.comment ?? '' },
    aiSuggestion: suggestions(me.school).get(work.id),
  };
}

/** What a suggestion costs: the longer and the more pictures, the more. */
function estimate({ content = '', attachments = [] }: SentSubmission): AiEstimate {
  const images = attachments.filter(({ kind }) => kind === 'IMAGE').length;
  // Every started hundred counts in full, so 250 characters make 3 units. With two images and one
  // other file the price is 1 + 3 + 4 + 3 = 11 credits, and an empty work still costs 1. The
  // default in the parameters covers only undefined, so null is caught here.
  const textUnits = Math.ceil((content ?? '').length / 100);
  const otherFiles = attachments.length - images;
  return {
    priced: true,
    credits: 1 + textUnits + 2 * images + 3 * otherFiles,
    breakdown: { textUnits, images, pdfPages: 0, otherFiles },
  };
}

function tellStudent(me: User, { studentId, courseId, assignmentId, status, grade, returned }: SentSubmission) {
  const student = users.find(({ id }) => id === studentId);
  const { title } = assignmentOf(me, assignmentId);
  // The grade's comment goes before that of a return. With neither, the message holds just the
  // name of the teacher.
  const comment = grade?.comment ?? returned?.comment;
  if (!student) return;
  notify(student, {
    type: `SUBMISSION_${status}`,
    subject: `${status === 'GRADED' ? 'Praca sprawdzona' : 'Praca do poprawy'}: ${title}`,
    body: comment ? `${me.fullName}: „${comment}”` : me.fullName,
    data: { courseId, assignmentId },
  });
}

function graded(me: User, id: string, change: Partial<SentSubmission>) {
  const work = found(works(me), id);
  // Only a submitted work passes, so a second grade or return gets 409 instead of overwriting the
  // first.
  if (work.status !== 'SUBMITTED') throw new Problem(409, 'submission_already_reviewed');
  // Has to come before tellStudent, which builds its message from the new status and comment.
  Object.assign(work, change);
  emit(`tenant:${me.school.id}`, 'submissions.pending_review', { submissionId: id });
  emit(`user:${work.studentId}`, 'course.progress_changed', { courseId: work.courseId });
  tellStudent(me, work);
  return { id, status: work.status };
}

export const workRoutes = routes()
  .get('/submissions/review-queue/counts', (c) => c.json({ total: waiting(c.var.me).length }))

  .get('/submissions/review-queue', (c) => {
    const { me } = c.var;
    const mine = c.req.query('mine') === 'true';
    // A request without a status matches nothing and gets an empty list. The sort puts the newest
    // first and works on a copy, so the school's own order stays.
    const items = works(me)
      .filter(({ status }) => status === c.req.query('status'))
      .filter(({ courseId }) => !mine || teaches(me, courseId))
      .toSorted((a, b) => b.submittedAt.localeCompare(a.submittedAt));
    const { nextCursor, items: shown } = page(c, items);
    return c.json({ items: shown.map((work) => queued(me, work)), nextCursor });
  })

  .get('/submissions/:submissionId', (c) => {
    const { me } = c.var;
    return c.json(detailed(me, found(works(me), c.req.param('submissionId'))));
  })

  .post('/submissions/:submissionId/grade', async (c) => {
    const { me } = c.var;
    const { points, comment } = await bodyOf<{ points: number; comment?: string }>(c, 'points');
    const work = found(works(me), c.req.param('submissionId'));
    const most = assignmentOf(me, work.assignmentId).points;
    // Both ends are allowed: out of 10, the grades 0 and 10 pass, while 11, -1, 7.5 and the text
    // "7" get 422.
    if (!Number.isInteger(points) || points < 0 || points > most) throw new Problem(422, 'points_out_of_range');
    const grade = { points, comment, gradedBy: me.id, gradedAt: iso() };
    return c.json(graded(me, work.id, { status: 'GRADED', grade, reviewRequired: false }));
  })

  .post('/submissions/:submissionId/return', async (c) => {
    const { comment } = await bodyOf<{ comment: string }>(c, 'comment');
    const returned = { comment, returnedAt: iso() };
    return c.json(graded(c.var.me, c.req.param('submissionId'), { status: 'RETURNED', returned }));
  })

  .get('/submissions/:submissionId/ai-suggestion/estimate', (c) =>
    c.json(estimate(found(works(c.var.me), c.req.param('submissionId')))),
  )

  .post('/submissions/:submissionId/ai-suggestion', (c) => {
    const { me } = c.var;
    const work = found(works(me), c.req.param('submissionId'));
    // Paid before anything is stored, so when spend throws, no suggestion is left pending. The
    // price is the one that the estimate route shows for the same work.
    spend(me.school, 'WORK_REVIEW', estimate(work).credits);
    const { points } = assignmentOf(me, work.assignmentId);
    const all = suggestions(me.school);
    const tell = () => emit(`tenant:${me.school.id}`, 'submissions.ai_suggestion', { submissionId: work.id });
    // Replaces any earlier suggestion for this work at once. The finished one later takes its
    // place under the same id, and tell runs both times so that listeners hear of each step.
    all.set(work.id, suggestion({ status: 'PENDING', maxPoints: points }));
    later(THINKS_MS, () => {
      // The answer is the same whatever the work contains; only the points depend on the
      // assignment: 8 of 10, or 10 of 12, as 9.6 is rounded.
      all.set(
        work.id,
        suggestion({
          points: Math.round(0.8 * points),
          maxPoints: points,
          checks: [
            { met: true, criterion: 'Wynik jest poprawny' },
            { met: false, criterion: 'Widać, skąd się wziął', note: 'brakuje kroków pośrednich' },
          ],
          comment: 'Wynik się zgadza. Dopisz, jak do niego dochodzisz.',
        }),
      );
      tell();
    });
    tell();
    return c.body(null, 202);
  });
