// How a teacher writes questions: what is asked, what is right, and a word on why.

import type { CorrectAnswer, ItemView, QuestionType } from '#/learning/sessions/types.ts';
import { idOf } from '../../base/index.ts';

export type Question = {
  /** DRAWING stands for what the next version of the app will know. */
  type: QuestionType | 'DRAWING';
  prompt: string;
  code?: string;
  view: ItemView;
  correct: CorrectAnswer;
  explanation: string;
};

type Why = Pick<Question, 'explanation'> & Partial<Question>;
const why = (given: string | Why): Why => (typeof given === 'string' ? { explanation: given } : given);

const optionsOf = (texts: string[]) => texts.map((text, index) => ({ id: 'abcdef'.charAt(index), text }));

/** One of the options is right, counted from 0. */
export const single = (prompt: string, texts: string[], right: number, more: string | Why): Question => ({
  ...multi(prompt, texts, [right], more),
  type: 'SINGLE',
});

export function multi(prompt: string, texts: string[], right: number[], more: string | Why): Question {
  const options = optionsOf(texts);
  const optionIds = right.map((place) => options[place]!.id);
  return { type: 'MULTI', prompt, view: { options }, correct: { optionIds }, ...why(more) };
}

export const trueFalse = (prompt: string, value: boolean, more: string | Why): Question => ({
  type: 'TRUE_FALSE',
  prompt,
  view: {},
  correct: { value },
  ...why(more),
});

export const text = (prompt: string, accepted: string[], more: string | Why): Question => ({
  type: 'TEXT',
  prompt,
  view: {},
  correct: { accepted },
  ...why(more),
});

export const number = (prompt: string, value: number, unit: string, more: string | Why): Question => ({
  type: 'NUMBER',
  prompt,
  view: unit ? { unit } : {},
  correct: { value, ...(unit && { unit }) },
  ...why(more),
});

/**
 * Each gap is written as what belongs there, the best answer first: `[[dodaje|sumuje]]`. With further words to choose
 * from, it is a bank of words; without, one types.
 */
export function gaps(prompt: string, content: string, others: string[] | null, more: string | Why): Question {
  const accepted = [...content.matchAll(/\[\[(.+?)\]\]/g)].map(([, words = '']) => words.split('|'));
  const values = accepted.map(([best = '']) => best);
  let gap = 0;
  const view = {
    text: content.replace(/\[\[.+?\]\]/g, () => `[[${gap++}]]`),
    gapCount: accepted.length,
    ...(others && { bank: mixed([...values, ...others]) }),
  };
  const { view: given, ...rest } = why(more);
  return { type: 'GAPS', prompt, view: { ...view, ...given }, correct: { accepted, values }, ...rest };
}

/** The pieces in their right order. */
export const order = (prompt: string, items: string[], mode: 'LINES' | 'TOKENS', more: string | Why): Question => ({
  type: 'ORDER',
  prompt,
  view: { items: mixed(items), mode },
  correct: { items },
  ...why(more),
});

export const match = (prompt: string, pairs: Record<string, string>, more: string | Why): Question => ({
  type: 'MATCH',
  prompt,
  view: { left: Object.keys(pairs), right: mixed(Object.values(pairs)) },
  correct: { pairs },
  ...why(more),
});

export const flashcard = (front: string, back: string): Question => ({
  type: 'FLASHCARD',
  prompt: front,
  view: { front, back },
  correct: {},
  explanation: '',
});

/** Out of their order, and the same way at every start. */
function mixed(pieces: string[]): string[] {
  const shuffled = pieces.toSorted((a, b) => (idOf(a) < idOf(b) ? -1 : 1));
  return shuffled.join() === pieces.join() ? shuffled.toReversed() : shuffled;
}
