// Assignments and hand-ins, joined into the list that a student works through.

import type { Instant } from '#/ui/dates';
import { badgeLabel } from '#/ui/page/nav-badge';
import type { LearningPath } from '../path/types';
import { COURSE_TASKS_TITLE } from './texts';
import type { Assignment, HomeworkItem, HomeworkState, Submission, HomeworkSummary } from './types';

/** What a student should see first. */
const ORDER: readonly HomeworkState[] = ['returned', 'overdue', 'todo', 'submitted', 'graded', 'closed'];
const OPEN: readonly HomeworkState[] = ['returned', 'overdue', 'todo'];

const compareText = (a: string, b: string) => (a < b ? -1 : a > b ? 1 : 0);
const latestFirst = (a: Submission, b: Submission) =>
  b.attempt - a.attempt || compareText(b.submittedAt, a.submittedAt);

/** The hand-ins of one assignment, latest first. */
export const attemptsOf = (submissions: readonly Submission[], assignmentId: string): Submission[] =>
  submissions.filter((submission) => submission.assignmentId === assignmentId).sort(latestFirst);

export function latestSubmissions(submissions: readonly Submission[]): Map<string, Submission> {
  const latest = new Map<string, Submission>();
  for (const submission of submissions) {
    const kept = latest.get(submission.assignmentId);
    if (!kept || latestFirst(submission, kept) < 0) latest.set(submission.assignmentId, submission);
  }
  return latest;
}

/** Whether a hand-in without a clear reply has arrived: the newest is another than `before`, and holds what was sent. */
export function submissionLanded(
  submissions: readonly Submission[],
  assignmentId: string,
  content: string,
  before: string | null,
  attachmentIds: readonly string[] = [],
): boolean {
  const latest = latestSubmissions(submissions).get(assignmentId);
  if (!latest || latest.id === before || latest.status !== 'SUBMITTED') return false;
  const files = latest.attachments.filter(({ feedback }) => !feedback).map(({ id }) => id);
  return (
    (latest.content ?? '').trim() === content.trim() &&
    files.length === attachmentIds.length &&
    files.every((id) => attachmentIds.includes(id))
  );
}

function homeworkState(
  { status, dueAt, allowLateSubmission }: Pick<Assignment, 'status' | 'dueAt' | 'allowLateSubmission'>,
  submission: Submission | null,
  now: Instant,
): HomeworkState {
  if (submission?.status === 'GRADED') return 'graded';
  if (submission?.status === 'RETURNED') return status === 'CLOSED' ? 'closed' : 'returned';
  if (submission) return 'submitted';
  if (status === 'CLOSED') return 'closed';
  if (dueAt && new Date(dueAt) < new Date(now)) return allowLateSubmission ? 'overdue' : 'closed';
  return 'todo';
}

const dueTime = ({ assignment }: HomeworkItem) => (assignment.dueAt ? Date.parse(assignment.dueAt) : Infinity);

function inOrder(a: HomeworkItem, b: HomeworkItem): number {
  const [dueA, dueB] = [dueTime(a), dueTime(b)];
  return ORDER.indexOf(a.state) - ORDER.indexOf(b.state) || (dueA === dueB ? 0 : dueA - dueB);
}

export function homeworkItems(
  assignments: readonly Assignment[],
  submissions: readonly Submission[],
  now: Instant = new Date(),
): HomeworkItem[] {
  const latest = latestSubmissions(submissions);
  return assignments
    .filter(({ status }) => status !== 'DRAFT')
    .map((assignment) => {
      const submission = latest.get(assignment.id) ?? null;
      return { assignment, submission, state: homeworkState(assignment, submission, now) };
    })
    .sort(inOrder);
}

export const isOpenHomework = ({ state }: Pick<HomeworkItem, 'state'>) => OPEN.includes(state);

/** A daily report has a place of its own, and stands in no list of tasks. */
export const isReport = ({ assignment }: HomeworkItem) => assignment.submissionForm === 'REPORT';

export const openHomework = (items: readonly HomeworkItem[]) =>
  items.filter((item) => isOpenHomework(item) && !isReport(item)).length;

export const homeworkSplit = (items: readonly HomeworkItem[]) => ({
  open: items.filter(isOpenHomework),
  done: items.filter((item) => !isOpenHomework(item)),
});

type HomeworkAction = 'none' | 'practice' | 'report' | 'submit' | 'resubmit';

export function homeworkAction(item: HomeworkItem): HomeworkAction {
  const { assignment, state } = item;
  if (!isOpenHomework(item) || assignment.status !== 'PUBLISHED' || assignment.codeTask) return 'none';
  if (assignment.submissionForm === 'PRACTICE') return 'practice';
  if (assignment.submissionForm === 'REPORT') return 'report';
  return state === 'returned' ? 'resubmit' : 'submit';
}

export const canHandIn = (item: HomeworkItem) => ['submit', 'resubmit'].includes(homeworkAction(item));

export const awaitsReview = (submission: Submission | null) =>
  submission?.status === 'SUBMITTED' && submission.reviewRequired !== false;

/** The count on the learn tab, from the open homework of each course. */
export function learnTabBadge(counts: Iterable<number>): number | '99+' | undefined {
  let open = 0;
  for (const count of counts) open += Math.max(0, count);
  return badgeLabel(open);
}

/** A lesson with open tasks, for a student who looks for the one to hand in. */
export type PickerLesson = {
  /** Null for the tasks of the course as a whole. */
  lessonId: string | null;
  title: string;
  module: string | null;
  open: number;
  total: number;
};

/** The lessons with open tasks, in the order of the path. */
export function pickerLessons(summary: HomeworkSummary | undefined, { modules }: Pick<LearningPath, 'modules'>) {
  const open = new Map(summary?.lessons.filter((count) => count.open > 0).map((count) => [count.lessonId, count]));
  const lessons: PickerLesson[] = [];
  const add = (lessonId: string | null, title: string, module: string | null) => {
    const count = open.get(lessonId);
    if (!count) return;
    open.delete(lessonId);
    lessons.push({ lessonId, title, module, open: count.open, total: count.total });
  };
  add(null, COURSE_TASKS_TITLE, null);
  for (const { title: module, nodes } of modules)
    for (const { lessonId, title } of nodes) if (lessonId) add(lessonId, title, module);
  for (const lessonId of open.keys()) if (lessonId) add(lessonId, 'Lekcja', null);
  return lessons;
}

export const lessonTasks = (items: readonly HomeworkItem[], lessonId: string | null) =>
  items.filter((item) => !isReport(item) && (item.assignment.lessonId ?? null) === lessonId);

/** A lesson's own tasks, and those that practise it. */
export const tasksOfLesson = (items: readonly HomeworkItem[], lessonId: string) =>
  items.filter(
    (item) =>
      !isReport(item) &&
      (item.assignment.lessonId === lessonId || item.assignment.practiceLessonIds.includes(lessonId)),
  );
