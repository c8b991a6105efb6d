import { beforeEach, expect, test, vi } from 'vitest';
import { ApiError } from '#/api/problems';
import { notices } from '#/ui/notices';
import { courseIds } from '../../../school/courses/courses';
import { lessonOf } from '../../../school/courses/lessons';
import { be, client, school } from '../../../test/school';
import { createLessonPlayer } from './player';
import { isHintUnavailable, isSessionReplaced, shouldRefetchSession } from './state';

const { control } = school;
const ANSWERS = '/practice/sessions/*/answers';
const SESSION = { method: 'GET', path: '/practice/sessions/*' };
const RIGHT = { text: '5' };

/** A lesson at the first question, which is at position 0. */
async function atQuestion() {
  const player = createLessonPlayer(client, courseIds.python, lessonOf('petle').id);
  player.start();
  await vi.waitFor(() => expect(player.get().session).not.toBeNull());
  player.begin();
  const { step } = player.get();
  if (step?.kind !== 'SCREENS') throw new Error('A new lesson begins with its screens');
  player.screensExitNow(step);
  await vi.waitFor(() => expect(player.get().step).toEqual({ kind: 'QUESTION', position: 0 }));
  return player;
}
const responsesSent = async () => (await control.requests()).filter(({ path }) => path.endsWith('/answers'));
const readsSent = async () => (await control.requests()).filter(({ method }) => method === 'GET');

beforeEach(async () => {
  control.reset();
  await be('zofia');
});

test('a response that fails leaves its question open, and one that is stored is shown whatever comes after', async () => {
  const player = await atQuestion();
  control.fail({ path: ANSWERS, status: 500 });
  control.fail({ ...SESSION, status: 500, times: 9 });
  player.check(0, RIGHT);
  player.check(0, RIGHT);
  await vi.waitFor(() => expect(player.get().notice).toMatch('Nie udało się sprawdzić odpowiedzi.'));
  expect(player.get()).toMatchObject({ busy: false, step: { kind: 'QUESTION' } });

  player.check(0, RIGHT);
  await vi.waitFor(() =>
    expect(player.get().step).toMatchObject({ kind: 'FEEDBACK', response: { result: 'CORRECT' } }),
  );
  expect(player.get()).toMatchObject({
    notice: null,
    session: { items: [{ answer: { result: 'CORRECT' } }, {}, {}, {}] },
  });
  const sent = await responsesSent();
  expect(new Set(sent.map(({ headers }) => headers['idempotency-key'])).size).toBe(2);
  expect(sent).toHaveLength(2);
});

test('whoever has left the lesson hears that a response has failed', async () => {
  const player = await atQuestion();
  const leave = player.enter();
  control.fail({ path: ANSWERS, status: 500 });
  player.check(0, RIGHT);
  leave();
  await vi.waitFor(() => expect(notices.get()?.title).toBe('Nie udało się sprawdzić odpowiedzi.'));
});

test('a question that a mistake has added is there after reading again, whatever got lost before', async () => {
  const player = await atQuestion();
  control.fail({ ...SESSION, status: 500 });
  player.check(0, { text: '3' });
  await vi.waitFor(() => expect(player.get().step).toMatchObject({ response: { next: { position: 4 } } }));
  await vi.waitFor(async () => expect(await readsSent()).not.toHaveLength(0));
  player.screensExitNow({ kind: 'SCREENS', fragmentId: 'a', screenIndex: 0, resumePosition: 4 });
  await vi.waitFor(() => expect(player.get().step).toEqual({ kind: 'QUESTION', position: 4 }));
});

test('a question answered on another phone is passed over', async () => {
  const player = await atQuestion();
  control.fail({ path: ANSWERS, cut: 'after' });
  player.check(0, RIGHT);
  await vi.waitFor(() => expect(player.get().notice).not.toBeNull());
  player.check(0, RIGHT);
  await vi.waitFor(() => expect(player.get().notice).toBe('Odświeżono stan lekcji.'));
  expect(player.get().step).toMatchObject({ kind: 'SCREENS', screenIndex: 0 });
});

test('a lesson that was begun anew elsewhere ends here', async () => {
  const player = await atQuestion();
  control.fail({ path: ANSWERS, status: 409, problem: { code: 'lesson_session_replaced' } });
  player.check(0, RIGHT);
  await vi.waitFor(() => expect(player.get().failure).toMatchObject({ status: 409 }));
});

test('a hint can be asked for once, and a result until it is there', async () => {
  const player = await atQuestion();
  control.fail({ path: '/practice/sessions/*/items/0/hint', status: 500 });
  player.askHint(0);
  await vi.waitFor(() => expect(player.get()).toMatchObject({ hints: {}, hintUsed: [0], busy: false }));

  control.fail({ path: '/practice/sessions/*/finish', status: 500 });
  player.finish();
  await vi.waitFor(() => expect(player.get()).toMatchObject({ busy: false, notice: expect.stringMatching('wyniku') }));
  player.finish();
  await vi.waitFor(() => expect(player.get()).toMatchObject({ notice: null, summary: { quiz: { passed: false } } }));
});

test.each([
  ['replaced', new ApiError('', 409, { code: 'lesson_session_replaced' }), [true, true, false]],
  ['gone on elsewhere', new ApiError('', 409, { code: 'already_answered' }), [true, false, true]],
  ['missing', new ApiError('', 404), [false, false, false]],
  ['unheard of', new Error('409'), [false, false, false]],
])('a session that is %s', (_, failure, expected) => {
  expect([isHintUnavailable(failure), isSessionReplaced(failure), shouldRefetchSession(failure)]).toEqual(expected);
});
