// Leaving a session: what it takes, and what it means.

import { usePreventRemove } from 'expo-router';
import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { useStore } from '#/api/store';
import { dueLabel } from '#/learning/dates';
import { questionsLabel } from '#/learning/plurals';
import type { PracticeSession, SessionKind } from '#/learning/sessions/types';
import { useGoBack, useReturnHere } from '#/platform/window/go-back';
import { pluralForm, type Instant } from '#/ui/dates';
import type { Player } from './player';
import { answeredCount, type PlayerState } from './state';

type ExitAction = 'leave' | 'confirm-leave-test' | 'confirm-assignment' | 'confirm-finish';

type More = {
  /** Whoever can't finish for want of a connection may go all the same: the school has the responses. */
  hasFailed?: boolean;
  /** The time is up: no question is left to come back to. */
  isOver?: boolean;
};
type Phase = PlayerState['phase'];

export function exitAction(
  session: PracticeSession | null,
  answered: number,
  phase: Phase,
  { hasFailed = false, isOver = false }: More = {},
): ExitAction {
  if (!session || isOver || phase === 'summary' || phase === 'failed' || session.status === 'FINISHED') return 'leave';
  if (session.kind === 'TEST') return 'confirm-leave-test';
  if (session.kind === 'PREVIEW' || answered === 0 || hasFailed) return 'leave';
  return session.assignmentId ? 'confirm-assignment' : 'confirm-finish';
}

const CLOSE_LABELS: Record<ExitAction, string> = {
  leave: 'Zamknij',
  'confirm-leave-test': 'Wyjdź ze sprawdzianu',
  'confirm-assignment': 'Wyjdź z zadanej powtórki',
  'confirm-finish': 'Zakończ i wyjdź',
};

/** `kind` is known before the session is. */
export const closeLabel = (
  session: PracticeSession | null,
  kind: SessionKind | null,
  answered: number,
  phase: Phase,
  more?: More,
) =>
  CLOSE_LABELS[
    kind === 'TEST' && phase !== 'summary' ? 'confirm-leave-test' : exitAction(session, answered, phase, more)
  ];

/** What may be asked before a session is left or handed in. */
export type ExitSheet = Exclude<ExitAction, 'leave'> | 'hand-in';

/** Back, the close button, a notification that leads down to a tab: whatever would close the session asks the same. */
export function useExit(player: Player, isOver: boolean) {
  const state = useStore(player);
  const goBack = useGoBack('/');
  const returnHere = useReturnHere();
  const [asked, ask] = useState<{ sheet: ExitSheet; leave?: () => void } | null>(null);
  /** Where a notification wanted to lead, had the session not been finished first. */
  const onward = useRef<() => void>(undefined);

  const { session, phase, finishFailures } = state;
  const action = exitAction(session, answeredCount(state), phase, { hasFailed: finishFailures > 0, isOver });
  usePreventRemove(action !== 'leave', ({ repeat }) => {
    if (action === 'leave') return;
    returnHere();
    ask({ sheet: action, leave: repeat });
  });
  const leave = () => {
    Keyboard.dismiss();
    goBack();
  };
  return {
    /** What is being asked. */
    sheet: asked?.sheet ?? null,
    askHandIn: () => ask({ sheet: 'hand-in' }),
    closeSheet: () => ask(null),
    /** Leaves, or asks first. */
    leave,
    leaveAnyway: () => asked?.leave?.(),
    finish: () => {
      // Whoever asks to be let out while the result is on its way needn't wait for it.
      if (state.phase === 'finishing') return asked?.leave?.();
      onward.current = asked?.leave;
      void player.finish();
    },
    /** From the summary, to where the student was going. */
    goOn: () => (onward.current ?? leave)(),
  };
}

export function assignmentExitText(dueAt: string | null, now: Instant = new Date()): string {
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
