// Whether a response is right, as a fair teacher would see it, and what it earns.

import type {
  AnswerVerdict,
  QuestionResponse,
  AnswerResult,
  ResponseVerdict,
  SessionItem,
} from '#/learning/sessions/types.ts';
import { Problem } from '../../base/index.ts';
import { leadOn, pointsOff } from '../interactive/play.ts';
import { questionOf } from '../questions/index.ts';
import type { Question } from '../questions/question.ts';
import type { Session } from './records.ts';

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

const decimalIn = (text: string) => (text.trim() ? Number(text.replace(',', '.').replace(/\s/g, '')) : NaN);

/** 9, 4,5 or 18/2 */
const numberIn = (text = '') =>
  text
    .split('/')
    .map(decimalIn)
    .reduce((top, bottom) => top / bottom);

const verdict = (isRight: boolean) => (isRight ? 'CORRECT' : 'WRONG');

export function grade({ type, correct }: Question, response: QuestionResponse): AnswerVerdict {
  switch (type) {
    case 'SINGLE':
      return verdict(response.optionId === correct.optionIds?.[0]);
    case 'MULTI':
      return verdict(isSame(response.optionIds?.toSorted(), correct.optionIds));
    case 'TRUE_FALSE':
      return verdict(response.value === correct.value);
    case 'TEXT':
      return gradeText(response.text ?? '', correct.accepted as string[]);
    case 'NUMBER':
      return verdict(Math.abs(numberIn(response.text) - Number(correct.value)) <= (correct.tolerance ?? 0));
    case 'GAPS': {
      const accepted = correct.accepted as string[][];
      return verdict(
        accepted.every((words, gap) => words.some((word) => plain(word) === plain(response.values?.[gap] ?? ''))),
      );
    }
    case 'ORDER':
      return verdict(isSame(response.items, correct.items));
    case 'MATCH':
      return verdict(Object.entries(correct.pairs ?? {}).every(([left, right]) => response.pairs?.[left] === right));
    case 'FLASHCARD':
      return response.known ? 'KNOWN' : 'UNKNOWN';
    case 'DRAWING':
    default:
      throw new Problem(400, 'unknown_question_type');
  }
}

const POINTS = { CORRECT: 10, NEAR: 8, KNOWN: 5, WRONG: 0, UNKNOWN: 0, RECORDED: 0 };
/** For what is right at the second try. */
const POINTS_AGAIN = 4;

export const isCopy = ({ requeueOf }: SessionItem) => requeueOf !== undefined;

/** What was missed comes once more at the end. */
function append(session: Session, item: SessionItem): SessionItem {
  const { answer: _, ...question } = item;
  const copy = { ...question, position: session.items.length, requeueOf: item.position };
  session.items.push(copy);
  return copy;
}

export function takeResponse(session: Session, position: number, response: QuestionResponse): AnswerResult {
  if (session.status === 'FINISHED') throw new Problem(409, 'session_finished');
  const item = session.items.find((one) => one.position === position);
  if (!item) throw new Problem(404, 'not_found');
  if (item.answer) throw new Problem(409, 'already_answered');
  const question = questionOf(item.questionId);
  const result = grade(question, response);
  session.verdicts.set(position, result);
  item.answer = session.kind === 'TEST' ? { result: 'RECORDED', explanation: '' } : graded(session, item, result);
  if (session.kind === 'INTERACTIVE') return { position, ...item.answer, ...leadOn(session, item) };
  const comesBack = item.answer.result === 'WRONG' && !isCopy(item);
  return { position, ...item.answer, ...(comesBack && { appended: append(session, item) }) };
}

function graded({ gamification }: Session, item: SessionItem, result: AnswerVerdict): ResponseVerdict {
  const { correct, explanation } = questionOf(item.questionId);
  const points = (isCopy(item) ? Math.min(POINTS_AGAIN, POINTS[result]) : POINTS[result]) - pointsOff(item);
  return { result, correct, explanation, ...(gamification && points > 0 && { points }) };
}
