import type { ChipTone, GlyphName } from '#/ui';
import type { Instant } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';
import { dayLabel, dueLabel } from '../dates';
import type { HomeworkItem, HomeworkState, Submission } from './types';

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

export function homeworkMeta({ assignment, submission, state }: HomeworkItem, now: Instant): string {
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

export const submittedNotice = (isResubmission: boolean, reviewRequired?: boolean) => ({
  title: isResubmission ? 'Poprawka oddana' : 'Praca oddana',
  body: reviewRequired === false ? 'Oddanie zapisane — zobaczysz je w zadaniu.' : 'Nauczyciel dostanie powiadomienie.',
});
