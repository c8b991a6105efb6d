import type { CorrectAnswer, ItemView, QuestionType } from '#/learning/sessions/types';

export const INSTRUCTION: Record<QuestionType, string> = {
  SINGLE: 'Wybierz jedną odpowiedź',
  MULTI: 'Zaznacz wszystkie poprawne',
  TRUE_FALSE: 'Prawda czy fałsz?',
  TEXT: 'Wpisz odpowiedź',
  NUMBER: 'Wpisz liczbę',
  GAPS: 'Uzupełnij luki',
  ORDER: 'Ułóż w kolejności',
  MATCH: 'Połącz w pary',
  FLASHCARD: 'Przypomnij sobie odpowiedź',
};

function numberInWords({ value, tolerance, unit }: CorrectAnswer): string {
  const deviation = tolerance ? ` ± ${tolerance}` : '';
  return `${value ?? ''}${deviation}${unit ? ` ${unit}` : ''}`;
}

/** The right answer in one line, or "" where only a picture can show it, which `RightAnswer` draws. */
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
