/*
 * Keeps each school's homework and answers the app's calls about it: listing tasks, summing up
 * what is open, taking files and hand-ins, and sending attachments back. Reads go through helpers
 * that narrow the school's lists to what the user may see, and a student's latest attempt decides
 * whether a task is open, done or refused. A file is uploaded first and waits in `uploads` under
 * its owner; a later hand-in names it by id, and `handIn` checks everything before `submit` stores
 * the work and sends the events.
 */
import type { SentAssignment, SentAttachment, SentSubmission, SentSummary } from '#/learning/homework/api.ts';
import type { MyCodeTask } from '#/learning/homework/types.ts';
import {
  emit,
  found,
  iso,
  newId,
  now,
  perSchool,
  Problem,
  queryOf,
  receiveFile,
  routes,
  sendFile,
  type FileRules,
} from '../base/index.ts';
import { isStaff, type User } from '../people/people.ts';
import { assignmentId, reportAssignmentId } from './homework-records.ts';
import { seed } from './homework-seed.ts';
import { sendSeeded } from './paper.ts';

export const homework = perSchool(seed);
/**
 * Filled by the upload route. An entry stays here after its file is handed in, since the download
 * route looks here to tell uploaded files from seeded ones.
 */
const uploads = perSchool<{ ownerId: string; attachment: SentAttachment }[]>(() => []);

const HOMEWORK_FILES: FileRules = {
  endings: 'jpg jpeg png webp heic heif pdf docx xlsx pptx odt ods odp txt mp3 m4a',
  wrongType: 'unsupported_file_type',
  empty: 'attachment_empty',
  tooLarge: 'file_too_large',
};

/**
 * Without a `courseId` nothing matches, as every task has a course. A task with a `studentId` is
 * meant for that student alone; staff see it too.
 */
const assignmentsOf = (me: User, courseId?: string) =>
  homework(me.school).assignments.filter(
    (one) => one.courseId === courseId && (isStaff(me) || !one.studentId || one.studentId === me.id),
  );

const submissionsOf = (me: User) =>
  homework(me.school).submissions.filter(({ studentId }) => isStaff(me) || studentId === me.id);

/**
 * The highest attempt wins, whatever the order in the list. `toSorted` leaves the stored array as
 * it is; without any hand-in the result is undefined.
 */
const latest = (student: User, task: SentAssignment): SentSubmission | undefined =>
  homework(student.school)
    .submissions.filter((one) => one.studentId === student.id && one.assignmentId === task.id)
    .toSorted((a, b) => b.attempt - a.attempt)[0];

/**
 * A date alone closes nothing: `plotek` is past its `dueAt`, but late work is allowed, so it is
 * not overdue.
 */
const isOverdue = ({ dueAt, allowLateSubmission }: SentAssignment) =>
  !allowLateSubmission && Boolean(dueAt) && Date.parse(dueAt!) < now();

function isOpen(student: User, task: SentAssignment): boolean {
  const last = latest(student, task);
  if (task.status !== 'PUBLISHED') return false;
  // Returned work is open again even after the due date; submitted or graded work is not. The date
  // counts only while nothing has been handed in.
  return last ? last.status === 'RETURNED' : !isOverdue(task);
}

/**
 * Closed tasks stay in, so they still count towards totals.
 */
const published = (student: User, courseId: string) =>
  assignmentsOf(student, courseId).filter(({ status }) => status !== 'DRAFT');

export const assignmentOf = (me: User, id: string) => found(homework(me.school).assignments, id);

/** How much of a lesson's homework a student has handed in. */
export function homeworkOf(student: User, courseId: string, lessonId: string) {
  const tasks = published(student, courseId).filter((one) => one.lessonId === lessonId);
  // Returned work does not count as done, because it is open again. For Zofia the lesson
  // `procenty` has one task, `promocja`, which was returned: total 1, done 0. A closed task
  // without a hand-in is not done either.
  return { total: tasks.length, done: tasks.filter((task) => latest(student, task) && !isOpen(student, task)).length };
}

/**
 * Gives the code of the refusal, or null if work may be handed in. The last attempt is looked at
 * before the task, so graded work on a closed task answers `already_graded` and not
 * `assignment_closed`.
 */
function refusal(me: User, task: SentAssignment): string | null {
  const last = latest(me, task);
  if (last?.status === 'SUBMITTED') return 'already_submitted';
  if (last?.status === 'GRADED') return 'already_graded';
  if (task.status !== 'PUBLISHED') return 'assignment_closed';
  // Only a first attempt can be too late. By here an earlier one can only have been returned, and
  // may be corrected after the date.
  return isOverdue(task) && !last ? 'assignment_overdue' : null;
}

/**
 * An undefined `lessonId` counts the tasks that belong to no lesson.
 */
const countOf = (tasks: SentAssignment[], lessonId?: string | null) =>
  tasks.filter((task) => task.lessonId === lessonId).length;

type HandIn = { assignmentId: string; content?: string; attachmentIds?: string[] };

/**
 * Checks and builds the record but stores nothing, so a refusal leaves the school unchanged.
 */
function handIn(me: User, { assignmentId: id, content = '', attachmentIds = [] }: HandIn): SentSubmission {
  const task = found(homework(me.school).assignments, id);
  const refused = refusal(me, task);
  if (refused) throw new Problem(409, refused);
  if (!content && attachmentIds.length === 0) throw new Problem(400, 'submission_empty');
  // Files alone do not satisfy a LINK task: the empty content fails this test as well.
  if (task.submissionForm === 'LINK' && !/^https?:/.test(content)) throw new Problem(400, 'link_invalid');
  const attachments = uploads(me.school)
    .filter(({ ownerId, attachment }) => ownerId === me.id && attachmentIds.includes(attachment.id))
    .map(({ attachment }) => attachment);
  // Fewer found than asked for means that some id is unknown, belongs to someone else or was named
  // twice. The whole hand-in is then refused.
  if (attachments.length < attachmentIds.length) throw new Problem(409, 'attachment_not_attachable');
  // The first attempt is 1, and one that follows a returned attempt 1 is 2. Empty content adds no
  // field, since spreading an empty string adds nothing.
  return {
    id: newId(),
    assignmentId: id,
    courseId: task.courseId,
    studentId: me.id,
    attempt: (latest(me, task)?.attempt ?? 0) + 1,
    ...(content && { content }),
    attachments,
    submittedAt: iso(),
    status: 'SUBMITTED',
    reviewRequired: true,
  };
}

/** Stores what a student hands in, and tells the teachers. */
export function submit(me: User, work: HandIn): SentSubmission {
  // Must come first: it throws on refused work, before anything is stored or announced.
  const submission = handIn(me, work);
  homework(me.school).submissions.push(submission);
  emit(`tenant:${me.school.id}`, 'submissions.pending_review', { submissionId: submission.id });
  emit(`user:${me.id}`, 'course.progress_changed', { courseId: submission.courseId });
  return submission;
}

/**
 * Fixed results, the same for whoever asks. The numbers agree with the task: 3 of 5 tests is 60
 * percent, and 60 percent of its 20 points is 12.
 */
const codeTasks: Record<string, MyCodeTask> = {
  [assignmentId('zgadnij')]: {
    status: 'IN_PROGRESS',
    attempts: 2,
    lastSubmission: { score: 60, points: 12, tests: { passed: 3, total: 5 } },
  },
};

export const homeworkRoutes = routes()
  .get('/assignments', (c) => c.json({ items: assignmentsOf(c.var.me, c.req.query('courseId')), nextCursor: null }))

  .get('/assignments/my/summary', (c) => {
    const { me } = c.var;
    // Reports are written day by day, not handed in.
    const tasks = published(me, c.req.query('courseId') ?? '').filter((task) => task.submissionForm !== 'REPORT');
    // Taken from `tasks`, so reports are left out here too and no lesson can have more open than
    // in total.
    const open = tasks.filter((task) => isOpen(me, task));
    return c.json<SentSummary>({
      open: open.length,
      lessons: [...new Set(tasks.map(({ lessonId }) => lessonId))].map((lessonId) => ({
        lessonId,
        open: countOf(open, lessonId),
        total: countOf(tasks, lessonId),
      })),
    });
  })

  .get('/submissions', (c) => {
    const courseId = c.req.query('courseId');
    return c.json({ items: submissionsOf(c.var.me).filter((one) => one.courseId === courseId), nextCursor: null });
  })

  .post('/submissions', async (c) => {
    const { id } = submit(c.var.me, await c.req.json<HandIn>());
    return c.json({ id }, 201);
  })

  .post('/submissions/attachments', async (c) => {
    const { me } = c.var;
    const { assignmentId: id } = queryOf(c, 'assignmentId');
    // Files for daily reports, or without a task, skip the task's checks. For a real task they run
    // before the file is received, so a student learns of a closed task without the upload being
    // kept.
    const task = id && id !== reportAssignmentId ? found(homework(me.school).assignments, id) : null;
    const refused = task && (task.submissionForm === 'LINK' ? 'attachments_not_supported' : refusal(me, task));
    if (refused) throw new Problem(409, refused);
    const file = await receiveFile(c, HOMEWORK_FILES);
    const [media = ''] = file.contentType.split('/');
    // Goes by the first half of the content type: `image/png` gives IMAGE, `audio/mpeg` gives
    // AUDIO, and `application/pdf` falls through to FILE. Only images get a thumbnail and a
    // preview.
    const kind = { image: 'IMAGE', audio: 'AUDIO' }[media] ?? 'FILE';
    const attachment = { ...file, kind, hasThumb: kind === 'IMAGE', previewable: kind === 'IMAGE', feedback: false };
    uploads(me.school).push({ ownerId: me.id, attachment });
    return c.json<SentAttachment>(attachment, 201);
  })

  .get('/submissions/:submissionId/attachments/:attachmentId', (c) => {
    // Looked up among the submissions the user may see, so students reach only attachments of
    // their own work.
    const { attachments = [] } = found(submissionsOf(c.var.me), c.req.param('submissionId'));
    const { id, contentType } = found(attachments, c.req.param('attachmentId'));
    // Seeded attachments have no stored file behind them, so their content has to be made from the
    // content type.
    const wasUploaded = uploads(c.var.me.school).some(({ attachment }) => attachment.id === id);
    return wasUploaded ? sendFile(c, id) : sendSeeded(c, contentType);
  })

  .get('/code-tasks/my/:assignmentId', (c) => {
    const task = codeTasks[c.req.param('assignmentId')];
    if (!task) throw new Problem(404, 'not_found');
    return c.json(task);
  });
