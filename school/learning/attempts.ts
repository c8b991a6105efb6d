// How each student has done in the tests so far.

import type { SentTestState } from '#/learning/tests/queries.ts';
import { at, idOf, iso, perSchool } from '../base/index.ts';
import { lessonOf } from '../courses/lessons.ts';
import { user, type User } from '../people/people.ts';
import { sowa } from '../people/schools.ts';

type Attempts = Omit<SentTestState, 'testId' | 'maxAttempts' | 'canStart' | 'refusal'>;
type Result = { correct: number; questions: number; passed: boolean };

/**
 * Turns a raw score into a finished result, with the percentage rounded: 10 of 12 gives 83.
 * `questions` must be above zero, or there is no number to give. Whether it was a pass is the
 * caller's decision.
 */
const result = (
  student: User,
  attempt: number,
  sessionId: string,
  finishedAt: string,
  { passed, ...score }: Result,
) => ({
  studentId: student.id,
  sessionId,
  attempt,
  scorePercent: Math.round((100 * score.correct) / score.questions),
  ...score,
  passed,
  finishedAt,
  inProgress: false,
});

/**
 * Seeds a student whose latest attempt is also the best, so `attempt` serves as both the count and
 * the result's number. Eight of twelve is a pass: Zofia's 10 passes, Antek's 6 gives 50% and
 * doesn't.
 */
const past = (student: User, attempt: number, correct: number, daysAgo: number): Attempts => {
  const sessionId = idOf(`test-session/${student.id}/${attempt}`);
  const score = { correct, questions: 12, passed: correct >= 8 };
  return { attempts: attempt, best: result(student, attempt, sessionId, at(-daysAgo, '17:48'), score) };
};

/** The session of the test that Hania is in the middle of. */
export const OPEN_TEST_SESSION = idOf('test-session/hania/open');

/**
 * Throws when no lesson has that key, so the programmes must be built before the attempts are
 * seeded.
 */
const of = (lesson: string, student: User) => `${lessonOf(lesson).id}/${student.id}`;

/** By the test's lesson and the student's id. */
const attempts = perSchool<Map<string, Attempts>>((school) => {
  if (school !== sowa) return new Map();
  const [zofia, antek, hania] = [user('zofia'), user('antek'), user('hania')];
  return new Map([
    [of('ulamki-sprawdzian', zofia), past(zofia, 1, 10, 12)],
    [of('ulamki-sprawdzian', antek), past(antek, 2, 6, 11)],
    [of('diagnoza', hania), { attempts: 1, openSessionId: OPEN_TEST_SESSION }],
  ]);
});

/**
 * A student with no entry gets a count of zero, which isn't stored.
 */
export const attemptsOf = (student: User, lessonId: string): Attempts =>
  attempts(student.school).get(`${lessonId}/${student.id}`) ?? { attempts: 0 };

/**
 * Looks at the best result, so a weaker attempt later doesn't take a pass away.
 */
export const hasPassed = (student: User, lessonId: string) => attemptsOf(student, lessonId).best?.passed ?? false;

/**
 * The attempt is counted when it begins, and the earlier best is carried over.
 */
export function beginAttempt(student: User, lessonId: string, openSessionId: string) {
  const { attempts: before, best } = attemptsOf(student, lessonId);
  attempts(student.school).set(`${lessonId}/${student.id}`, { attempts: before + 1, best, openSessionId });
}

/**
 * Expects `beginAttempt` to have run, because the stored count is used as this attempt's number
 * and isn't raised again.
 */
export function endAttempt(student: User, lessonId: string, sessionId: string, score: Result) {
  const { attempts: attempt, best } = attemptsOf(student, lessonId);
  const now = result(student, attempt, sessionId, iso(), score);
  // A tie keeps the earlier result: after 83, another 83 changes nothing.
  const isBest = !best || now.scorePercent > (best.scorePercent ?? 0);
  // Leaving out `openSessionId` is what closes the session.
  attempts(student.school).set(`${lessonId}/${student.id}`, { attempts: attempt, best: isBest ? now : best });
}
