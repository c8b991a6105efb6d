import type {
  AnswerResult,
  AnswerVerdict,
  GradedAnswer,
  QuestionResponse,
  SessionItem,
} from '#/learning/sessions/types.ts';
import { Problem } from '../../base/index.ts';
import { leadOn, pointsOff } from '../interactive/play.ts';
import { questionOf } from '../questions/index.ts';
import { grade } from './grade.ts';
import type { Session } from './records.ts';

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

export function answer(session: Session, position: number, response: QuestionResponse): AnswerResult {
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

function graded({ gamification }: Session, item: SessionItem, result: AnswerVerdict): GradedAnswer {
  const { correct, explanation } = questionOf(item.questionId);
  const points = (isCopy(item) ? Math.min(POINTS_AGAIN, POINTS[result]) : POINTS[result]) - pointsOff(item);
  return { result, correct, explanation, ...(gamification && points > 0 && { points }) };
}
