// What is said after a response, and what each kind of session is called.

import type { AnswerVerdict, SessionKind } from '#/learning/sessions/types';

const CORRECT = ['Świetnie!', 'Dokładnie tak!', 'Brawo!', 'Tak jest!', 'Znakomicie!', 'Bez pudła!'];
/** A question asked again, and now right. */
const CORRECTED = ['Teraz się zgadza!', 'Poprawione!', 'O to chodziło!'];
const KNOWN = ['Pamiętasz!', 'Siedzi w głowie!', 'Znasz to!'];
const WRONG = ['Nie tym razem.', 'Prawie.', 'To nie to.'];

/** The same question always gets the same words: `seed` is its position. */
export function feedbackTitle(verdict: AnswerVerdict, seed: number, corrected = false): string {
  const oneOf = (titles: readonly string[]) => titles[Math.abs(seed) % titles.length] ?? '';
  switch (verdict) {
    case 'CORRECT':
      return oneOf(corrected ? CORRECTED : CORRECT);
    case 'NEAR':
      return 'Prawie idealnie!';
    case 'KNOWN':
      return oneOf(KNOWN);
    case 'UNKNOWN':
      return 'Wróci do Ciebie';
    case 'WRONG':
      return oneOf(WRONG);
    case 'RECORDED':
    default:
      return 'Zapisano';
  }
}

export function feedbackHint(verdict: AnswerVerdict, willReturn: boolean): string | null {
  if (verdict === 'NEAR') return 'Zaliczone — ale popraw pisownię.';
  if (verdict === 'UNKNOWN') return 'Fiszka wróci w kolejnej powtórce.';
  return verdict === 'WRONG' && willReturn ? 'To pytanie wróci na końcu sesji.' : null;
}

export const comboLabel = (combo: number) => (combo >= 3 ? `${combo} z rzędu!` : null);

export const KIND_LABEL: Record<SessionKind, string> = {
  LESSON: 'Quiz lekcji',
  REVIEW: 'Powtórka',
  MISTAKES: 'Popraw błędy',
  PREVIEW: 'Podgląd',
  TEST: 'Sprawdzian',
  INTERACTIVE: 'Lekcja interaktywna',
  REPETITION: 'Powtórzenie słabych fragmentów',
};
