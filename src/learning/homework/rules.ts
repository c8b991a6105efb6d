// Assignments and hand-ins, joined into the list that a student works through.

import type { Instant } from '#/ui/dates';
import { badgeLabel } from '#/ui/page/nav-badge';
import type { Assignment, HomeworkItem, HomeworkState, Submission } from './types';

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
  now: Instant,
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

export const awaitsReview = (submission: Submission | null) =>
  submission?.status === 'SUBMITTED' && submission.reviewRequired !== false;

/** The count on the learn tab, from the open homework of each course. */
export function learnTabBadge(counts: Iterable<number>): number | '99+' | undefined {
  let open = 0;
  for (const count of counts) open += Math.max(0, count);
  return badgeLabel(open);
}
