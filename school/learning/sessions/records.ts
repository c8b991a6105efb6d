// Sessions as the school keeps them: start.ts makes them, grade.ts and finish.ts take them on.

import type { SentSummary } from '#/learning/sessions/queries.ts';
import type { AnswerVerdict, PracticeSession, SessionItem } from '#/learning/sessions/types.ts';
import { found, perSchool } from '../../base/index.ts';
import { lessonOf } from '../../courses/lessons.ts';
import type { User } from '../../people/people.ts';
import type { LessonQuestion } from '../questions/index.ts';

export type Session = Omit<PracticeSession, 'clockOffsetMs'> & {
  studentId: string;
  testId?: string;
  /** How each response was graded, by position. A test tells it only at the end. */
  verdicts: Map<number, AnswerVerdict>;
  /** What finishing it has given; it gives the same whenever it is asked for again. */
  summary?: SentSummary;
  startedAt: number;
};

/** The status of a lesson that was begun anew. */
export const REPLACED = 'REPLACED';

export const sessions = perSchool<Session[]>(() => []);

export const mySessions = (me: User) => sessions(me.school).filter(({ studentId }) => studentId === me.id);
export const mySession = (me: User, id: string) => found(mySessions(me), id);

export function toSent(session: Session): PracticeSession {
  const { studentId: _, testId: __, verdicts: ___, summary: ____, startedAt: _____, ...sent } = session;
  return sent;
}

export const toItem = ({ id, lesson, type, prompt, code, view }: LessonQuestion, position: number): SessionItem => ({
  position,
  questionId: id,
  lessonId: lessonOf(lesson).id,
  // The school may know more types than the app.
  type: type as SessionItem['type'],
  prompt,
  ...(code && { code }),
  view,
});
