import type { AnswerVerdict, ItemView, QuestionResponse, QuestionType } from '#/learning/sessions/types';

/** The longest text that the school takes: a typed response, or what is said of a question. */
export const MAX_TEXT = 1000;

const EMPTY_ANSWERS: Record<QuestionType, QuestionResponse | null> = {
  SINGLE: { optionId: '' },
  MULTI: { optionIds: [] },
  TRUE_FALSE: null,
  TEXT: { text: '' },
  NUMBER: { text: '' },
  GAPS: { values: [] },
  ORDER: { items: [] },
  MATCH: { pairs: {} },
  FLASHCARD: null,
};

export const KNOWN_TYPES: ReadonlySet<string> = new Set(Object.keys(EMPTY_ANSWERS));

export const isKnownQuestionType = (type: string | null | undefined): type is QuestionType =>
  KNOWN_TYPES.has(type ?? '');

/** "Nie wiem". Some types have no such response. */
export const emptyAnswer = (type: QuestionType): QuestionResponse | null =>
  isKnownQuestionType(type) ? EMPTY_ANSWERS[type] : null;

const filled = (values: string[] = []) => values.filter((value) => value?.trim()).length;

/** Whether a response is complete enough to be sent. Whether it is right only the school says. */
export function hasAnswer(type: QuestionType, view: ItemView, response: QuestionResponse): boolean {
  switch (type) {
    case 'SINGLE':
      return Boolean(response.optionId);
    case 'MULTI':
      return Boolean(response.optionIds?.length);
    case 'TRUE_FALSE':
      return typeof response.value === 'boolean';
    case 'TEXT':
    case 'NUMBER':
      return Boolean(response.text?.trim());
    case 'GAPS':
      return Boolean(view.gapCount) && filled(response.values) === view.gapCount;
    case 'ORDER':
      return Boolean(response.items?.length);
    case 'MATCH':
      return Boolean(view.left?.length) && Object.keys(response.pairs ?? {}).length === view.left?.length;
    case 'FLASHCARD':
      return typeof response.known === 'boolean';
    default:
      return false;
  }
}

const POSITIVE: readonly AnswerVerdict[] = ['CORRECT', 'NEAR', 'KNOWN'];

export const isPositive = (verdict: AnswerVerdict | null | undefined) => Boolean(verdict && POSITIVE.includes(verdict));

export type PanelTone = 'ok' | 'bad' | 'neutral';

/** How a verdict looks, sounds and feels. */
export const panelTone = (verdict: AnswerVerdict | null | undefined): PanelTone =>
  isPositive(verdict) ? 'ok' : verdict === 'WRONG' ? 'bad' : 'neutral';
