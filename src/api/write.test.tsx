/*
 * Drives `useWriteRunner` through a rendered hook and reads `busy`, `error` and the returned
 * promise after each step. Replies are promises that the test settles by hand, so a write can be
 * held open while another press comes. `result.current` is read anew for each press, because `run`
 * compares a new problem with the error of the render it came from.
 */
import { onlineManager } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { announce } from '#/platform/reading/announce';
import { ApiError } from './problems';
import { useWriteRunner } from './write';

// Nothing here clears the recorded calls, so the last test relies on no earlier one repeating the
// same problem twice in a row.
vi.mock('#/platform/reading/announce', () => ({ announce: vi.fn() }));

// The online state is shared by the whole module; left offline, the following tests would stop
// before sending.
afterEach(() => onlineManager.setOnline(true));

const failed = () => 'Nie udało się.';

test('a press while a write runs does nothing, and a failure is said until the next press', async () => {
  const { result } = renderHook(() => useWriteRunner());
  const replies = [Promise.withResolvers<string>(), Promise.withResolvers<string>()];
  // The mock records a call before it runs this function, so the first call finds length 1 and
  // takes reply 0.
  const send = vi.fn(() => replies[send.mock.calls.length - 1]!.promise);
  const done = vi.fn();
  const press = () => result.current.run({ key: 'save', send, done, failed });

  let first: Promise<boolean> | undefined;
  await act(async () => {
    first = press();
    // The second press comes before any render. It is refused because the count of running writes
    // is a ref, which has already changed, while `busy` has not.
    expect(await press()).toBe(false);
  });
  expect(result.current.busy).toBe('save');
  await act(async () => replies[0]!.reject(new Error('gone')));
  expect(await first).toBe(false);
  expect(result.current).toMatchObject({ busy: null, error: 'Nie udało się.' });

  // Not awaited, so that the write is still open when the cleared error is checked.
  await act(async () => void press());
  expect(result.current.error).toBeNull();
  await act(async () => replies[1]!.resolve('saved'));
  expect(done.mock.calls).toEqual([['saved']]);
  expect(send).toHaveBeenCalledTimes(2);
});

// Status 0 means that no reply came, so advice about the connection is added. A 400 is an answer,
// and the sentence stands alone.
test.each([
  [new ApiError('Failed to fetch', 0), 'Nie udało się. Sprawdź internet i spróbuj ponownie.'],
  [new ApiError('', 400), 'Nie udało się.'],
])('a write without a reply says what to do: %s', async (failure, text) => {
  const { result } = renderHook(() => useWriteRunner());
  await act(() => result.current.run({ send: () => Promise.reject(failure), failed }));
  expect(result.current.error).toBe(text);
});

test('wrong input and a missing connection are said without sending', async () => {
  const { result } = renderHook(() => useWriteRunner('Brak sieci.'));
  const send = vi.fn(async () => {});
  onlineManager.setOnline(false);
  // Offline and wrong at once: the input is checked first, so its sentence wins. With a check that
  // finds nothing, the connection is next.
  await act(() => result.current.run({ check: () => 'Podaj powód.', send, failed }));
  expect(result.current.error).toBe('Podaj powód.');
  await act(() => result.current.run({ check: () => null, send, failed }));
  expect(result.current.error).toBe('Brak sieci.');
  expect(send).not.toHaveBeenCalled();
});

// From 500 up the outcome is unclear, so the error goes once the control is no longer offered. A
// 409 is a clear refusal and stays.
test.each([
  ['without a clear reply goes with its control', new ApiError('', 503), null],
  ['with a reason is told all the same', new ApiError('', 409), 'Nie udało się.'],
])('a failure %s', async (_, failure, told) => {
  const { result } = renderHook(() => useWriteRunner());
  await act(() => result.current.run({ send: () => Promise.reject(failure), failed }));
  expect([result.current.errorWhile(true), result.current.errorWhile(false)]).toEqual(['Nie udało się.', told]);
});

test('where every press counts, a success ends the error of an earlier press of the same control only', async () => {
  const { result } = renderHook(() => useWriteRunner());
  const replies = [1, 2, 3].map(() => Promise.withResolvers<void>());
  const press = (key: string, { promise }: (typeof replies)[number]) =>
    void result.current.run({ key, everyPress: true, send: () => promise, failed });
  // All three are under way together, and the last to begin is a `mute`.
  await act(async () => ['mute', 'pin', 'mute'].forEach((key, index) => press(key, replies[index]!)));
  await act(async () => replies[0]!.reject(new Error('gone')));
  // The success of `pin` must leave the error alone, since that belongs to `mute`; only the third
  // reply, for the same key, ends it.
  await act(async () => replies[1]!.resolve());
  expect(result.current.error).toBe('Nie udało się.');
  await act(async () => replies[2]!.resolve());
  expect(result.current.error).toBeNull();
});

test('each press with wrong input is heard, also in the same words', async () => {
  const { result } = renderHook(() => useWriteRunner());
  const press = () => act(() => result.current.run({ check: () => 'Podaj powód.', send: async () => {}, failed }));
  await press();
  // The first time the sentence appears on screen, which is a change in itself. The second press
  // changes nothing there, so it has to be announced.
  expect(announce).not.toHaveBeenCalled();
  await press();
  expect(announce).toHaveBeenCalledExactlyOnceWith('Podaj powód.');
});
