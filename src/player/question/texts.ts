import { looksLikeCode } from '#/content/code/text';
import { plainText } from '#/content/inline/short-markup';
import type { CorrectAnswer, ItemView, QuestionType, ResponseVerdict, SessionItem } from '#/learning/sessions/types';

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

type RightWords = { texts: readonly string[]; between: string };

const joined = (between: string, texts: readonly string[] = []): RightWords => ({ texts, between });

function rightWords(type: QuestionType, correct: CorrectAnswer, view: ItemView): RightWords {
  switch (type) {
    case 'SINGLE':
    case 'MULTI': {
      const right = (view.options ?? []).filter(({ id }) => correct.optionIds?.includes(id));
      return joined(
        ', ',
        right.map(({ text }) => text),
      );
    }
    case 'TRUE_FALSE':
      return joined('', typeof correct.value === 'boolean' ? [correct.value ? 'Prawda' : 'Fałsz'] : []);
    case 'TEXT':
      return joined(
        ' albo ',
        correct.accepted?.filter((answer) => typeof answer === 'string'),
      );
    case 'NUMBER':
      return joined('', [numberInWords(correct)]);
    case 'GAPS':
      return joined(' · ', correct.values);
    case 'ORDER':
      return joined(' ', view.mode === 'TOKENS' ? correct.items : []);
    case 'MATCH':
    case 'FLASHCARD':
    default:
      return joined('');
  }
}

/** The right answer in one line, or "" where only a picture can show it, which `RightAnswer` draws. */
export function correctInWords(type: QuestionType, correct: CorrectAnswer | null | undefined, view: ItemView): string {
  const { texts, between } = rightWords(type, correct ?? {}, view);
  return correct ? texts.join(between) : '';
}

export type Asked = Pick<SessionItem, 'type' | 'code' | 'view'>;

/** The same text by text, to be shown or read out: the markup of each is its own, and two gaps with "*" have none. */
export function rightTexts({ type, code, view }: Asked, correct: CorrectAnswer | undefined) {
  const words = correctInWords(type, correct, view);
  const { texts, between } = rightWords(type, correct ?? {}, view);
  return {
    texts: words ? texts : [],
    between,
    isCode: Boolean(code || view.code) || looksLikeCode(words),
    /** A program has no markup, and neither has what it prints. */
    isLiteral: Boolean(view.code || (code && type === 'TEXT')),
  };
}

/** The right answer for those who have it read out, after a mistake. */
export function heardAnswer(item: Asked, { result, correct }: Pick<ResponseVerdict, 'result' | 'correct'>): string {
  if (result !== 'WRONG' && result !== 'NEAR') return '';
  const { texts, between, isCode, isLiteral } = rightTexts(item, correct);
  const words = texts.map((text) => (isLiteral ? text : plainText(text, isCode))).join(between);
  return words && `Poprawna odpowiedź: ${words}`;
}
