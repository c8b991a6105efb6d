import type { AnswerResult, SessionItem, SessionKind } from '#/learning/sessions/types';
import { announce } from '#/platform/reading/announce';
import { haptic } from '#/platform/touch/haptics';
import { sentences } from '#/ui/text/sentences';
import { feedbackTitle } from '../feedback/copy';
import { correctInWords } from '../questions/correct';
import { panelTone } from '../questions/rules';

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
  announce(sentences(title, words && `Poprawna odpowiedź: ${words}`));
}
