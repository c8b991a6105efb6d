// Leaving a session: what it takes, and what it means.

import { dueLabel } from '#/learning/dates';
import { questionsLabel } from '#/learning/plurals';
import type { SessionKind } from '#/learning/sessions/types';
import { pluralForm, type Instant } from '#/ui/dates';
import { answeredCount, type PlayerState } from './state';

export type ExitAction = 'leave' | 'confirm-leave-test' | 'confirm-assignment' | 'confirm-finish';

type Leaving = Pick<PlayerState, 'session' | 'phase' | 'results' | 'finishFailures'> & {
  /** The time is up: no question is left to come back to. */
  isOver?: boolean;
};

export function exitAction(state: Leaving): ExitAction {
  const { session, phase, finishFailures, isOver } = state;
  if (!session || isOver || phase === 'summary' || phase === 'failed' || session.status === 'FINISHED') return 'leave';
  if (session.kind === 'TEST') return 'confirm-leave-test';
  // Who can't finish for want of a connection may go all the same: the server has the answers.
  if (session.kind === 'PREVIEW' || answeredCount(state) === 0 || finishFailures > 0) return 'leave';
  return session.assignmentId ? 'confirm-assignment' : 'confirm-finish';
}

const CLOSE_LABELS: Record<ExitAction, string> = {
  leave: 'Zamknij',
  'confirm-leave-test': 'Wyjdź ze sprawdzianu',
  'confirm-assignment': 'Wyjdź z zadanej powtórki',
  'confirm-finish': 'Zakończ i wyjdź',
};

/** `kind` is known before the session is. */
export const closeLabel = (state: Leaving, kind: SessionKind | null) =>
  CLOSE_LABELS[kind === 'TEST' && state.phase !== 'summary' ? 'confirm-leave-test' : exitAction(state)];

export function assignmentExitText(dueAt: string | null, now: Instant): string {
  const label = dueLabel(dueAt, now);
  if (label === 'po terminie')
    return 'Termin zadania już minął. Odpowiedzi zostają — możesz dokończyć powtórkę później albo oddać ją teraz.';
  const until = label ? `przed terminem (${label})` : 'później';
  return `Odpowiedzi zostają — dokończysz ${until}. Zakończ, jeśli chcesz oddać powtórkę z tym, co już masz.`;
}

export const leaveTestText = (deadlineAt: string | undefined) =>
  `${deadlineAt ? 'Czas leci dalej. ' : ''}Wrócisz do tych samych pytań, dopóki sprawdzian trwa.`;

export const unansweredLine = (count: number) =>
  `${questionsLabel(count)} ${pluralForm(count, 'zostało', 'zostały', 'zostało')} bez odpowiedzi.`;
