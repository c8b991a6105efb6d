// What crosses on its way between the student and the school.
import { beforeEach, expect, test, vi } from 'vitest';
import { idOf } from '../../../school/base/index.ts';
import { courseIds } from '../../../school/people/directory.ts';
import { be, client, school } from '../../../test/school';
import { createPlayer } from './player';

vi.mock('#/platform/touch/haptics', () => ({ haptic: new Proxy({}, { get: () => () => {} }) }));

const { control } = school;
const ANSWERS = '/practice/sessions/*/answers';
const RIGHT = { optionId: 'c' };

beforeEach(async () => {
  control.reset();
  await be('zofia');
});

/** In the middle of a test of a minute. */
async function atFirstQuestion() {
  const player = createPlayer(client);
  await player.start({ courseId: courseIds.matematyka, kind: 'TEST', testId: idOf('test/minutowka') });
  expect(player.get()).toMatchObject({ phase: 'playing', current: 0 });
  return player;
}

test('a test whose start has lost its reply goes on at the next try', async () => {
  control.fail({ path: '/practice/sessions', cut: 'after' });
  const player = createPlayer(client);
  await player.start({ courseId: courseIds.matematyka, kind: 'TEST', testId: idOf('test/minutowka') });
  expect(player.get().phase).toBe('failed');
  player.retryStart();
  await vi.waitFor(() => expect(player.get()).toMatchObject({ phase: 'playing', current: 0 }));
});

const finished = async () => (await control.requests()).filter(({ path }) => path.endsWith('/finish')).length;

test('a reply leaves the student at the question they have gone to meanwhile', async () => {
  const player = await atFirstQuestion();
  control.fail({ path: ANSWERS, waitMs: 100 });
  player.send(RIGHT);
  player.dispatch({ type: 'goto', position: 3 });
  await vi.waitFor(() => expect(player.get().results).toHaveProperty('0'));
  expect(player.get().current).toBe(3);
  player.send({ text: '1' });
  await vi.waitFor(() => expect(player.get().current).toBe(1));
});

test('an answer that is on its way still counts in a test that is handed in', async () => {
  const player = await atFirstQuestion();
  control.fail({ path: ANSWERS, waitMs: 300 });
  player.send(RIGHT);
  await player.finish();
  expect(player.get()).toMatchObject({ phase: 'summary', summary: { correct: 1 } });
});

test('a closed test is handed in once, though its refusal and the student both ask for it', async () => {
  const player = await atFirstQuestion();
  control.moveClock(61_000);
  control.fail({ path: '/practice/sessions/*', method: 'GET', waitMs: 300 });
  player.send(RIGHT);
  await vi.waitFor(async () => expect((await control.requests()).at(-1)?.method).toBe('GET'));
  await player.finish('Koniec.');
  await new Promise((later) => setTimeout(later, 400));
  expect([player.get().endNote, await finished()]).toEqual(['Koniec.', 1]);
});

test('who has left hears nothing more', async () => {
  const player = await atFirstQuestion();
  const leave = player.enter();
  control.moveClock(61_000);
  player.send(RIGHT);
  leave();
  await vi.waitFor(async () => expect(await control.requests()).toHaveLength(2));
  await new Promise((later) => setTimeout(later, 100));
  expect([player.get().phase, await finished()]).toEqual(['playing', 0]);
});
