// The school's side of interactive lessons, asked by the app's own calls.

import { beforeEach, expect, test } from 'vitest';
import { validateFragmentBody } from '#/content/screens/validate';
import { getMyPractice } from '#/learning/practice/api';
import {
  answerItem,
  finishSession,
  getInteractiveLesson,
  getSession,
  reportScreensDone,
  requestHint,
  startSession,
} from '#/learning/sessions/queries';
import type { QuestionResponse } from '#/learning/sessions/types';
import { be, school } from '../../../test/school';
import { courseIds } from '../../courses/courses.ts';
import { lessonOf, taughtLessonsOf } from '../../courses/lessons.ts';
import { contentOf } from './plan.ts';

const { control } = school;
// Reset comes before signing in, so that no test meets the sessions, answers or moved clock of the
// one before.
beforeEach(async () => {
  control.reset();
  await be('zofia');
});

const lesson = { courseId: courseIds.python, kind: 'INTERACTIVE', lessonId: lessonOf('petle').id } as const;

test('every lesson of an interactive course has something to read', () => {
  const lessons = [courseIds.python, courseIds.matematyka].flatMap(taughtLessonsOf);
  // Each check carries the lesson's key as its message; otherwise a failure in this loop would not
  // tell which lesson broke.
  for (const one of lessons) {
    const { fragments } = contentOf(one);
    expect(fragments.length, one.key).toBeGreaterThan(0);
    expect(
      fragments.flatMap(({ body }) => validateFragmentBody(body)),
      one.key,
    ).toEqual([]);
  }
});

test('a part is read, asked about, and passed once its last question is right', async () => {
  const { fragments } = await getInteractiveLesson(lesson.courseId, lesson.lessonId);
  const { id, items, interactive } = await startSession(lesson);
  const [first, second] = fragments.map((one) => one.id);
  // The session must expect exactly the texts that the lesson shows, part by part and in the same
  // order.
  expect(interactive?.fragments.map(({ expectedBodyHash }) => expectedBodyHash)).toEqual(
    fragments.map(({ bodyHash }) => bodyHash),
  );
  // Asks the server each time, because the `interactive` received at the start does not change
  // with later answers.
  const statuses = async () => (await getSession(id)).interactive?.fragments.map(({ status }) => status);
  const answer = (position: number, response: QuestionResponse) => answerItem(id, { position, response, timeMs: 1 });

  await reportScreensDone(id, first!);
  expect(await requestHint(id, 0)).toEqual({ hint: expect.stringContaining('od zera') });
  // A hint can be had once per question.
  await expect(requestHint(id, 0)).rejects.toMatchObject({ status: 409 });
  // `range(3)` never gives 3, so this is wrong. The plan starts with four questions, at positions
  // 0 to 3, and the similar one is added as position 4, which is `items.length`.
  expect(await answer(0, { text: '3' })).toMatchObject({
    returnTo: { fragmentId: first, anchorId: 'zakres' },
    next: { position: items.length },
  });
  // Read but not passed: the similar question is still open.
  expect(await statuses()).toEqual(['SCREENS_DONE', 'PENDING']);
  // Starting again resumes the running session and does not make a second one.
  expect((await startSession(lesson)).id).toBe(id);
  expect((await answer(items.length, { optionId: 'b' })).returnTo).toBeUndefined();
  await reportScreensDone(id, second!);
  expect(await answer(1, { value: false })).toMatchObject({ points: 10 });
  expect(await statuses()).toEqual(['PASSED', 'PASSED']);

  // Positions 2 and 3 hold the final questions, which come after those of both parts.
  await answer(2, { values: ['for', 'while', 'prawdziwy'] });
  await answer(3, { text: 'break' });
  // Five questions with the similar one, four of them right. The quiz still scores 100, because
  // only the final questions count for it.
  expect(await finishSession(id)).toMatchObject({ total: 5, correct: 4, quiz: { passed: true, scorePct: 100 } });
});

test('whoever has passed a lesson has mastered it, and is not asked for its quiz', async () => {
  await be('hania');
  const zmienne = lessonOf('zmienne').id;
  const { id } = await startSession({ ...lesson, lessonId: zmienne });
  await answerItem(id, { position: 1, response: { value: false }, timeMs: 1 });
  await answerItem(id, { position: 2, response: { text: 'hahaha' }, timeMs: 1 });
  // Two of three quiz questions are right: 200 / 3 rounds to 67, above the 60 needed. The one
  // without an answer counts against the score.
  expect(await finishSession(id)).toMatchObject({ quiz: { passed: true, scorePct: 67 } });
  const { lessons } = await getMyPractice(courseIds.python);
  expect(lessons.find(({ lessonId }) => lessonId === zmienne)).toMatchObject({
    mastery: 80,
    completion: { completed: true, quiz: { passed: true } },
  });
});

test('a lesson left for a day begins anew, and its old session is over', async () => {
  const { id } = await startSession(lesson);
  // Twenty-five hours in milliseconds, just past a day.
  control.moveClock(25 * 3_600_000);
  expect((await startSession(lesson)).id).not.toBe(id);
  // The old id is not forgotten: it answers that another session has taken its place.
  await expect(getSession(id)).rejects.toMatchObject({ status: 409, code: 'lesson_session_replaced' });
});
