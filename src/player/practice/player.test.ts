// What crosses on its way between the student and the school.

import { focusManager } from '@tanstack/react-query';
import { beforeEach, expect, test, vi } from 'vitest';
import { answerItem, finishSession } from '#/learning/sessions/queries';
import { notices } from '#/ui/notices';
import { idOf } from '../../../school/base/index.ts';
import { courseIds } from '../../../school/courses/courses.ts';
import { be, client, onScreen, school } from '../../../test/school';
import { useAutoFinish } from './auto-finish';
import { createPlayer, type Player } from './player';
import { endNoteOf } from './state';

const foreground = vi.hoisted(() => new Set<() => void>());
vi.mock('#/platform/app-state', () => ({
  onForeground: (listener: () => void) => {
    foreground.add(listener);
    return () => foreground.delete(listener);
  },
}));
vi.mock('#/platform/touch/haptics', () => ({ haptic: new Proxy({}, { get: () => () => {} }) }));

const { control } = school;
const ANSWERS = '/practice/sessions/*/answers';
const RIGHT = { optionId: 'c' };

beforeEach(async () => {
  control.reset();
  notices.dismiss();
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

test('a response that is on its way still counts in a test that is handed in', async () => {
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

test('a response without a reply goes again with the next one', async () => {
  const player = await atFirstQuestion();
  control.fail({ path: ANSWERS, cut: 'before' });
  player.send(RIGHT);
  await vi.waitFor(() => expect(player.get().sending).toBeNull());
  player.dispatch({ type: 'goto', position: 1 });
  player.send({ text: '1' });
  await vi.waitFor(() => expect(Object.keys(player.get().results)).toEqual(['0', '1']));
  expect(player.get()).toMatchObject({ current: 2, pending: {}, error: null });
});

test('a response without a reply goes again before the hand-in', async () => {
  const player = await atFirstQuestion();
  control.fail({ path: ANSWERS, cut: 'before' });
  player.send(RIGHT);
  await vi.waitFor(() => expect(player.get().sending).toBeNull());
  await player.finish();
  expect(player.get()).toMatchObject({ phase: 'summary', summary: { correct: 1 } });
});

test('shortly before the time is up, a response without a reply goes again until it arrives', async () => {
  const player = await atFirstQuestion();
  control.fail({ path: ANSWERS, cut: 'before' });
  player.send(RIGHT);
  await vi.waitFor(() => expect(player.get().sending).toBeNull());
  onScreen(() => useAutoFinish(player));
  const deadlineAt = new Date(Date.now() + 9000).toISOString();
  player.dispatch({ type: 'synced', session: { ...player.get().session!, deadlineAt } });
  await vi.waitFor(() => expect(player.get().results).toHaveProperty('0'));

  control.fail({ path: ANSWERS, cut: 'before', times: 2 });
  player.send({ text: '1' });
  await vi.waitFor(() => expect(player.get().results).toHaveProperty('1'), { timeout: 4000 });
  expect(player.get().phase).toBe('playing');
});

const HOUR = 3_600_000;

/** As if the device's clock had been put forward by an hour since the session was read, or back. */
const changeClock = (player: Player, byMs: number) => {
  const session = player.get().session!;
  player.dispatch({ type: 'synced', session: { ...session, clockOffsetMs: session.clockOffsetMs! + byMs } });
};
const comeBack = () => {
  focusManager.setFocused(false);
  focusManager.setFocused(true);
  foreground.forEach((listener) => listener());
};
const isRight = ({ clockOffsetMs = HOUR }) => Math.abs(clockOffsetMs) < 2000;

test('a test goes on though the device’s clock says that it is over, once the school has said so', async () => {
  const player = await atFirstQuestion();
  player.dispatch({ type: 'goto', position: 2 });
  onScreen(() => useAutoFinish(player));
  control.fail({ path: '/practice/sessions/*', method: 'GET', status: 503 });
  changeClock(player, HOUR);
  player.dispatch({ type: 'goto', position: 2 });
  await vi.waitFor(() => expect(player.get().finishFailures).toBe(1));
  await vi.waitFor(() => expect(isRight(player.get().session!)).toBe(true), { timeout: 4000 });
  expect(player.get()).toMatchObject({ phase: 'playing', current: 2, error: null, endNote: null, finishFailures: 0 });
  expect(await finished()).toBe(0);
});

test('a test whose time shows an hour too much shows the right time, or ends, when the app comes back', async () => {
  const player = await atFirstQuestion();
  onScreen(() => useAutoFinish(player));
  changeClock(player, -HOUR);
  comeBack();
  await vi.waitFor(() => expect(isRight(player.get().session!)).toBe(true));

  changeClock(player, -HOUR);
  control.moveClock(61_000);
  comeBack();
  await vi.waitFor(() => expect(player.get().phase).toBe('summary'));
  expect(player.get().endNote).toMatch('Czas minął');
});

test('what was done on another phone is there when the app comes back: a response, and a hand-in', async () => {
  const player = await atFirstQuestion();
  onScreen(() => useAutoFinish(player));
  const { id } = player.get().session!;
  await answerItem(id, { position: 0, response: RIGHT, timeMs: 1 });
  comeBack();
  await vi.waitFor(() => expect(player.get().current).toBe(1));

  await finishSession(id);
  comeBack();
  await vi.waitFor(() => expect(player.get()).toMatchObject({ phase: 'summary', endNote: null }));
});

const LOST_RESPONSE = 'Nie udało się wysłać odpowiedzi na pytanie 1.';

test('a response that is refused when it goes again hands nothing in', async () => {
  const player = await atFirstQuestion();
  control.fail({ path: ANSWERS, cut: 'before' });
  player.send(RIGHT);
  await vi.waitFor(() => expect(player.get().sending).toBeNull());
  player.dispatch({ type: 'goto', position: 1 });
  control.fail({ path: ANSWERS, status: 409 });
  await player.sendLost();
  expect(player.get()).toMatchObject({ phase: 'playing', current: 1, pending: {}, error: null });
  expect([notices.get()?.title, await finished()]).toEqual([LOST_RESPONSE, 0]);
});

test('the end names the responses that never arrived, and not those whose reply was lost', async () => {
  const player = await atFirstQuestion();
  control.fail({ path: ANSWERS, cut: 'after' });
  player.send(RIGHT);
  await vi.waitFor(() => expect(player.get().sending).toBeNull());
  player.dispatch({ type: 'goto', position: 2 });
  control.fail({ path: ANSWERS, cut: 'before', times: 9 });
  player.send({ text: '1' });
  await vi.waitFor(() => expect(player.get().sending).toBeNull());
  await player.finish();
  expect(endNoteOf(player.get())).toBe('Nie udało się wysłać odpowiedzi na pytanie 3.');
});

const FINISH = '/practice/sessions/*/finish';

test.each<[string, string, (player: Player) => void]>([
  [
    'a response',
    LOST_RESPONSE,
    (player) => {
      control.fail({ path: ANSWERS, status: 500, times: 2 });
      player.send(RIGHT);
    },
  ],
  [
    'a response that comes too late',
    LOST_RESPONSE,
    (player) => {
      control.moveClock(61_000);
      player.send(RIGHT);
    },
  ],
  [
    'a hand-in',
    'Nie udało się oddać sprawdzianu.',
    (player) => {
      control.fail({ path: FINISH, status: 500 });
      void player.finish();
    },
  ],
])('whoever has left hears that %s has failed', async (_, title, press) => {
  const player = await atFirstQuestion();
  const leave = player.enter();
  press(player);
  leave();
  await vi.waitFor(() => expect(notices.get()).toMatchObject({ title, tone: 'error' }));
  expect(player.get().phase).toBe('playing');
});

test('whoever has left before the result came hears of it', async () => {
  const player = await atFirstQuestion();
  const leave = player.enter();
  void player.finish();
  leave();
  await vi.waitFor(() => expect(notices.get()).toMatchObject({ title: 'Tym razem nie.', tone: 'success' }));
});
