// Whether an answer is right, as a fair teacher would see it.

import type { AnswerVerdict, QuestionResponse } from '#/learning/sessions/types.ts';
import { Problem } from '../../base/index.ts';
import type { Question } from '../questions/question.ts';

const plain = (text: string) => text.trim().replace(/\s+/g, ' ').toLocaleLowerCase('pl');
const withoutAccents = (text: string) => plain(text).normalize('NFD').replace(/\p{M}/gu, '').replaceAll('ł', 'l');

const lessOne = (text: string) => [
  text,
  ...Array.from(text, (_, index) => text.slice(0, index) + text.slice(index + 1)),
];

/** One letter too many, missing, wrong or in its neighbour's place. */
const isTypo = (given: string, wanted: string) =>
  wanted.length > 4 && lessOne(given).some((one) => lessOne(wanted).includes(one));

function gradeText(given: string, accepted: string[]): AnswerVerdict {
  if (accepted.some((one) => plain(one) === plain(given))) return 'CORRECT';
  const isNear = (one: string) =>
    withoutAccents(one) === withoutAccents(given) || isTypo(withoutAccents(given), withoutAccents(one));
  return accepted.some(isNear) ? 'NEAR' : 'WRONG';
}

const isSame = (given: readonly string[] = [], wanted: readonly string[] = []) =>
  given.length === wanted.length && given.every((one, index) => one === wanted[index]);

const numberIn = (text = '') => (text.trim() ? Number(text.replace(',', '.').replace(/\s/g, '')) : NaN);

const verdict = (isRight: boolean) => (isRight ? 'CORRECT' : 'WRONG');

export function grade({ type, correct }: Question, answer: QuestionResponse): AnswerVerdict {
  switch (type) {
    case 'SINGLE':
      return verdict(answer.optionId === correct.optionIds?.[0]);
    case 'MULTI':
      return verdict(isSame(answer.optionIds?.toSorted(), correct.optionIds));
    case 'TRUE_FALSE':
      return verdict(answer.value === correct.value);
    case 'TEXT':
      return gradeText(answer.text ?? '', correct.accepted as string[]);
    case 'NUMBER':
      return verdict(Math.abs(numberIn(answer.text) - Number(correct.value)) <= (correct.tolerance ?? 0));
    case 'GAPS': {
      const accepted = correct.accepted as string[][];
      return verdict(
        accepted.every((words, gap) => words.some((word) => plain(word) === plain(answer.values?.[gap] ?? ''))),
      );
    }
    case 'ORDER':
      return verdict(isSame(answer.items, correct.items));
    case 'MATCH':
      return verdict(Object.entries(correct.pairs ?? {}).every(([left, right]) => answer.pairs?.[left] === right));
    case 'FLASHCARD':
      return answer.known ? 'KNOWN' : 'UNKNOWN';
    case 'DRAWING':
    default:
      throw new Problem(400, 'unknown_question_type');
  }
}
