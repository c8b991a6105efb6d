// What a student feels, hears and is told of a session beside what its screen shows.

import { errorMessage } from '#/api/error-text';
import { looksLikeCode } from '#/content/code/text';
import { plainText } from '#/content/inline/short-markup';
import { problemDetail } from '#/learning/sessions/failures';
import type {
  AnswerResult,
  PracticeSession,
  SessionItem,
  SessionKind,
  SessionSummary,
} from '#/learning/sessions/types';
import { announce } from '#/platform/reading/announce';
import { haptic } from '#/platform/touch/haptics';
import { showNotice } from '#/ui/notices';
import { sentences } from '#/ui/text/sentences';
import { panelTone } from '../question/rules';
import { correctInWords } from '../question/texts';
import { lostResponseText } from './state';
import { headlineOf } from './summary/rules';
import { feedbackTitle } from './texts';

const FEEL = { ok: haptic.success, bad: haptic.error, neutral: haptic.light };

/** Has a verdict felt and heard. What a test has stored is only felt. */
export function tellVerdict(kind: SessionKind, items: readonly SessionItem[], answer: AnswerResult): void {
  const { position, result, correct } = answer;
  if (kind === 'TEST' || result === 'RECORDED') return haptic.select();
  FEEL[panelTone(result)]();
  const item = items.find((one) => one.position === position);
  if (!item) return;
  const title = feedbackTitle(result, position, typeof item.requeueOf === 'number');
  const isMissed = result === 'WRONG' || result === 'NEAR';
  const words = isMissed ? correctInWords(item.type, correct, item.view) : '';
  announce(sentences(title, words && `Poprawna odpowiedź: ${plainText(words, looksLikeCode(words))}`));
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
