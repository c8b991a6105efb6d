import type { ChipTone, GlyphName } from '#/ui';
import { plural, type Instant } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';
import { dayLabel, dueLabel } from '../dates';
import type { HomeworkItem, HomeworkState, Submission, CodeTaskStatus } from './types';

const CHIPS: Record<HomeworkState, { label: string; tone: ChipTone }> = {
  returned: { label: 'do poprawy', tone: 'danger' },
  overdue: { label: 'po terminie', tone: 'warn' },
  todo: { label: 'do zrobienia', tone: 'info' },
  submitted: { label: 'oddane', tone: 'neutral' },
  graded: { label: 'ocenione', tone: 'positive' },
  closed: { label: 'zamknięte', tone: 'muted' },
};

const score = (submission: Submission | null, points: number) =>
  submission?.grade ? ` ${submission.grade.points}/${points}` : '';

export function homeworkChip({ assignment, submission, state }: HomeworkItem): { label: string; tone: ChipTone } {
  const { label, tone } = CHIPS[state];
  return { label: state === 'graded' ? label + score(submission, assignment.points) : label, tone };
}

export function homeworkIcon({ assignment }: HomeworkItem): GlyphName {
  switch (assignment.submissionForm) {
    case 'PRACTICE':
      return 'repeat';
    case 'LINK':
      return 'link';
    case 'FILE':
    case 'REPORT':
      return 'file';
    case 'TEXT':
    default:
      return 'pencil';
  }
}

export function homeworkMeta({ assignment, submission, state }: HomeworkItem, now: Instant = new Date()): string {
  const due = state === 'returned' || state === 'todo' ? dueLabel(assignment.dueAt, now) : null;
  return dotted(
    due && `termin ${due}`,
    state === 'submitted' && submission && `oddane ${dayLabel(submission.submittedAt, now)}`,
    assignment.submissionForm === 'PRACTICE' && 'powtórka',
    `${assignment.points} pkt`,
  );
}

/** One hand-in in the list of all attempts. */
export function attemptLabel(submission: Submission, points: number): string {
  if (submission.status === 'RETURNED') return 'zwrócone do poprawy';
  if (submission.status !== 'GRADED') return 'oddane';
  return submission.grade ? `ocenione${score(submission, points)} pkt` : 'ocenione';
}

export const TOO_LATE_TEXT = 'Termin minął, a nauczyciel nie przyjmuje spóźnionych oddań.';

export const submittedNotice = (isResubmission: boolean, reviewRequired?: boolean) => ({
  title: isResubmission ? 'Poprawka oddana' : 'Praca oddana',
  body: reviewRequired === false ? 'Oddanie zapisane — zobaczysz je w zadaniu.' : 'Nauczyciel dostanie powiadomienie.',
});

const CODE_TASK_STATUS: Record<CodeTaskStatus, { label: string; tone: ChipTone }> = {
  TODO: { label: 'Do zrobienia', tone: 'neutral' },
  IN_PROGRESS: { label: 'W trakcie', tone: 'pend' },
  NEEDS_FIX: { label: 'Do poprawy', tone: 'danger' },
  IN_REVIEW: { label: 'Do sprawdzenia', tone: 'warn' },
  PASSED: { label: 'Zaliczone', tone: 'ok' },
  FAILED: { label: 'Niezaliczone', tone: 'danger' },
  EXCUSED: { label: 'Zwolnione', tone: 'neutral' },
};

/** How the student stands in a task; in one that is solved in the code editor, how its tests stand. */
export function homeworkStatusChip(item: HomeworkItem): { label: string; tone: ChipTone; dot: boolean } | null {
  const { codeTask } = item.assignment;
  if (!codeTask) return { ...homeworkChip(item), dot: false };
  const { status } = codeTask;
  // A newer service may know more of them.
  const chip = status && Object.hasOwn(CODE_TASK_STATUS, status) ? CODE_TASK_STATUS[status] : null;
  return chip && { ...chip, dot: status === 'EXCUSED' };
}

export const COURSE_TASKS_TITLE = 'Zadania kursu';

/** On the way to the open tasks. */
export function submitActionLabel(open: number | null | undefined): string {
  if (typeof open !== 'number') return 'Wybierz lekcję i zadanie';
  return open === 0 ? 'Wszystko oddane' : plural(open, 'otwarte', 'otwarte', 'otwartych');
}
