// How each student has done in the tests so far.
import type { SentTestState } from '../../src/learning/tests/api.ts';
import { at, idOf, perSchool } from '../base/index.ts';
import { user, type User } from '../people.ts';
import { sowa } from '../schools.ts';
import { lessonOf } from './lessons.ts';

type Attempts = Omit<SentTestState, 'testId' | 'maxAttempts' | 'canStart' | 'refusal'>;
type Result = { attempt: number; correct: number; questions: number; daysAgo: number };

const finished = (student: User, { attempt, correct, questions, daysAgo }: Result): Attempts => ({
  attempts: attempt,
  best: {
    studentId: student.id,
    sessionId: idOf(`test-session/${student.id}/${attempt}`),
    attempt,
    scorePercent: Math.round((100 * correct) / questions),
    correct,
    questions,
    passed: correct / questions >= 0.6,
    finishedAt: at(-daysAgo, '17:48'),
    inProgress: false,
  },
});

const of = (lesson: string, student: User) => `${lessonOf(lesson).id}/${student.id}`;

/** By the test's lesson and the student's id. */
const attempts = perSchool<Map<string, Attempts>>((school) => {
  if (school !== sowa) return new Map();
  const [zofia, antek, hania] = [user('zofia'), user('antek'), user('hania')];
  return new Map([
    [of('ulamki-sprawdzian', zofia), finished(zofia, { attempt: 1, correct: 10, questions: 12, daysAgo: 12 })],
    [of('ulamki-sprawdzian', antek), finished(antek, { attempt: 2, correct: 6, questions: 12, daysAgo: 11 })],
    [of('potegi-sprawdzian', hania), { attempts: 1, openSessionId: idOf('test-session/hania/open') }],
  ]);
});

export const attemptsOf = (student: User, lessonId: string): Attempts =>
  attempts(student.school).get(`${lessonId}/${student.id}`) ?? { attempts: 0 };

export const hasPassed = (student: User, lessonId: string) => attemptsOf(student, lessonId).best?.passed ?? false;
