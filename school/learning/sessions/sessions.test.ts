// The school's side of practice and tests, asked by the app's own calls.

import { beforeEach, expect, test } from 'vitest';
import { getMyPractice } from '#/learning/practice/api';
import type { ReportPrefill } from '#/learning/report/types';
import { answerItem, finishSession, getSession, startSession } from '#/learning/sessions/queries';
import { getMyTest } from '#/learning/tests/queries';
import { be, school } from '../../../test/school';
import { idOf } from '../../base/index.ts';
import { courseIds } from '../../courses/courses.ts';
import { lessonOf } from '../../courses/lessons.ts';

/**
 * The clock is moved by hand here, so a time limit can run out without waiting.
 */
const { control } = school;
// Exact counts are checked below, such as one attempt or two sessions, so no test may see what
// another left behind.
beforeEach(async () => {
  control.reset();
  await be('zofia');
});

const review = { courseId: courseIds.matematyka, kind: 'REVIEW' } as const;
/**
 * This test has four questions, a limit of one minute, five attempts and no closing date, so its
 * deadline comes from the limit alone.
 */
const timed = { courseId: courseIds.matematyka, kind: 'TEST', testId: idOf('test/minutowka') } as const;

test('what was missed comes back once, and a finished session gives the same summary again', async () => {
  const { id, items } = await startSession(review);
  const missed = { position: 0, response: { optionId: '' }, timeMs: 900 };
  const { result, appended } = await answerItem(id, missed, 'k1');
  // Positions count from 0, so the copy of the missed question lands at items.length, the first
  // free one; requeueOf points back to position 0.
  expect([result, appended]).toMatchObject(['WRONG', { requeueOf: 0, position: items.length }]);
  // The same key sent again is a repeat of the same answer and gets the same result; a new key for
  // an answered position is a conflict.
  expect(await answerItem(id, missed, 'k1')).toMatchObject({ appended });
  await expect(answerItem(id, missed, 'k2')).rejects.toMatchObject({ status: 409, code: 'already_answered' });
  // The copy is missed as well, yet nothing more is appended, so a question can't keep a session
  // going for ever.
  expect((await answerItem(id, { ...missed, position: items.length })).appended).toBeUndefined();

  const summary = await finishSession(id);
  // The copy was answered too, but total stays at the number of questions the session began with.
  expect(summary).toMatchObject({ total: items.length, correct: 0, dailyGoal: { goal: 2, done: 2 }, perfect: false });
  expect(summary.mistakes).toHaveLength(1);
  expect(await finishSession(id)).toEqual(summary);
  const { evidence } = await school.call<ReportPrefill>('zofia', '/daily-reports/prefill');
  // One session was finished here with nothing correct, so the other session and the ten correct
  // answers come from what zofia starts with.
  expect(evidence).toEqual({ sessions: 2, answers: 14, correct: 10 });
  expect((await startSession({ ...review, kind: 'MISTAKES' })).items.map(({ questionId }) => questionId)).toContain(
    items[0]!.questionId,
  );
});

test('a review holds all the questions that the overview counts', async () => {
  const { id, items } = await startSession({ ...review, kind: 'LESSON', lessonId: lessonOf('trojkaty').id });
  for (const { position } of items) await answerItem(id, { position, response: { optionId: '' }, timeMs: 1 });
  await finishSession(id);
  const { reviewDue } = await getMyPractice(review.courseId);
  // More than ten must be due, or a review cut to the usual session size would pass unnoticed.
  expect(reviewDue).toBeGreaterThan(10);
  expect((await startSession(review)).items).toHaveLength(reviewDue);
});

test('a test keeps its verdicts to itself, stops everything else, and closes when its time is up', async () => {
  const { id, items } = await startSession(timed);
  expect(await getMyTest(timed.testId)).toMatchObject({ canStart: false, inProgressSessionId: id, attempts: 1 });
  await expect(startSession(review)).rejects.toMatchObject({ status: 409 });
  const answer = await answerItem(id, { position: 0, response: { optionId: 'c' }, timeMs: 1 });
  // RECORDED stands in for the verdict, and the explanation and rationales are empty, so nothing
  // gives the right answer away.
  expect(answer).toEqual({ position: 0, result: 'RECORDED', explanation: '', optionRationales: {} });

  // 61 seconds is one more than the limit of this test.
  control.moveClock(61_000);
  await expect(answerItem(id, { position: 1, response: { text: '32' }, timeMs: 1 })).rejects.toMatchObject({
    status: 409,
  });
  expect(await getSession(id)).toMatchObject({ status: 'FINISHED' });
  // One right answer of four gives 25; the late answer to position 1 isn't counted.
  expect(await finishSession(id)).toMatchObject({ correct: 1, total: items.length, test: { scorePct: 25 } });
  // One of five attempts is used and 25 is below the pass mark of 60, so another may begin.
  expect(await getMyTest(timed.testId)).toMatchObject({ canStart: true, inProgressSessionId: null });
});

test('a quiz completes a lesson of a self-paced course once nothing else is left', async () => {
  const lessonId = lessonOf('petle').id;
  const { id, items } = await startSession({ courseId: courseIds.python, kind: 'LESSON', lessonId });
  await expect(
    startSession({ courseId: courseIds.python, kind: 'LESSON', lessonId: lessonOf('listy').id }),
  ).rejects.toMatchObject({ status: 403 });
  expect(items[0]).not.toHaveProperty('correct');
  expect(await finishSession(id)).toMatchObject({ quiz: { scorePct: 0, passed: false, lessonCompleted: false } });
});
