// The right answer, which comes with the verdict.

import type { CorrectAnswer, ItemView, QuestionType } from '#/learning/sessions/types';

function numberInWords({ value, tolerance, unit }: CorrectAnswer): string {
  const deviation = tolerance ? ` ± ${tolerance}` : '';
  return `${value ?? ''}${deviation}${unit ? ` ${unit}` : ''}`;
}

/** In one line, or "" where only its own picture can show it. */
export function correctInWords(type: QuestionType, correct: CorrectAnswer | null | undefined, view: ItemView): string {
  if (!correct) return '';
  switch (type) {
    case 'SINGLE':
    case 'MULTI':
      return (view.options ?? [])
        .filter(({ id }) => correct.optionIds?.includes(id))
        .map(({ text }) => text)
        .join(', ');
    case 'TRUE_FALSE':
      return typeof correct.value === 'boolean' ? (correct.value ? 'Prawda' : 'Fałsz') : '';
    case 'TEXT':
      return (correct.accepted ?? []).filter((answer) => typeof answer === 'string').join(' albo ');
    case 'NUMBER':
      return numberInWords(correct);
    case 'GAPS':
      return (correct.values ?? []).join(' · ');
    case 'ORDER':
      return view.mode === 'TOKENS' ? (correct.items ?? []).join(' ') : '';
    case 'MATCH':
    case 'FLASHCARD':
    default:
      return '';
  }
}

function norm(text: string, caseSensitive = false): string {
  const spaced = text.trim().replace(/\s+/g, ' ');
  return caseSensitive ? spaced : spaced.toLowerCase();
}

function acceptedIn(correct: CorrectAnswer, gap: number): string[] {
  const accepted = correct.accepted?.[gap];
  if (Array.isArray(accepted)) return accepted;
  const value = correct.values?.[gap];
  return value === undefined ? [] : [value];
}

/** Null where nothing is known of the right answer. */
export function gapCorrect(correct: CorrectAnswer | null | undefined, gap: number, value: string): boolean | null {
  if (!correct) return null;
  const plain = (text: string) => norm(text, correct.caseSensitive === true);
  return acceptedIn(correct, gap).map(plain).includes(plain(value));
}

/** What is shown beside a wrong gap. */
export const rightValue = (correct: CorrectAnswer | null | undefined, gap: number): string | null =>
  correct?.values?.[gap] ?? (correct && acceptedIn(correct, gap)[0]) ?? null;
