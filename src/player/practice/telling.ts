// What a student feels and is told of a session beside what its screen shows.

import { errorMessage } from '#/api/error-text';
import { problemDetail } from '#/learning/sessions/failures';
import type {
  AnswerVerdict,
  PracticeSession,
  SessionItem,
  SessionKind,
  SessionSummary,
} from '#/learning/sessions/types';
import { haptic } from '#/platform/touch/haptics';
import { showNotice } from '#/ui/notices';
import { panelTone } from '../question/rules';
import { lostResponseText } from './state';
import { headlineOf } from './summary/rules';

const FEEL = { ok: haptic.success, bad: haptic.error, neutral: haptic.light };

/** Has a verdict felt. The panel that shows it has it heard. */
export function feelVerdict(kind: SessionKind, verdict: AnswerVerdict): void {
  if (kind === 'TEST' || verdict === 'RECORDED') haptic.select();
  else FEEL[panelTone(verdict)]();
}

const reasonOf = (failure: unknown) => problemDetail(failure) ?? errorMessage(failure, 'Spróbuj ponownie.');

/** For who has gone on, or left, before a response was refused. */
export function tellLostResponse(items: readonly SessionItem[], position: number, failure: unknown): void {
  showNotice({ title: lostResponseText(items, position), body: reasonOf(failure), tone: 'error' });
}

/** For those who left before the result came. */
export function tellResult(summary: SessionSummary): void {
  const { title, subtitle } = headlineOf(summary);
  showNotice({ title, body: subtitle });
}

/** For those who left while a session was being handed in: it can be handed in again. */
export function tellLostHandIn({ kind, assignmentId }: PracticeSession, failure: unknown): void {
  const matter = kind === 'TEST' ? 'oddać sprawdzianu' : assignmentId ? 'oddać zadanej powtórki' : 'zakończyć sesji';
  showNotice({ title: `Nie udało się ${matter}.`, body: reasonOf(failure), tone: 'error' });
}
