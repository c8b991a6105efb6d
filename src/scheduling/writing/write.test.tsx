import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { ApiError } from '#/api/problems';
import { notices } from '#/ui/notices';
import { useScheduleWrite } from './write';

const taken = new ApiError('x', 409, { code: 'time_conflict', conflicts: [{ startsAt: 'a', endsAt: 'b' }] });

test('a taken term can be saved all the same: the sheet closes, then a toast says so', async () => {
  const { result } = renderHook(() => useScheduleWrite());
  const send = vi.fn(async (force: boolean) => {
    if (!force) throw taken;
    return 'pon 3 mar';
  });
  const close = vi.fn(() => expect(notices.get()).toBeNull());
  const write = {
    send,
    forcible: true,
    lost: 'Błąd',
    failed: () => 'Błąd',
    done: close,
    notice: (title: string) => ({ title }),
  };

  await act(() => result.current.run(write));
  expect(result.current).toMatchObject({ error: null, clash: { conflicts: [{ startsAt: 'a', endsAt: 'b' }] } });
  expect(close).not.toHaveBeenCalled();

  await act(() => result.current.clash!.saveAnyway());
  expect(send.mock.calls).toEqual([[false], [true]]);
  expect(close).toHaveBeenCalledOnce();
  expect(notices.get()).toMatchObject({ title: 'pon 3 mar' });
  expect(result.current.clash).toBeNull();
});

test.each([
  ['a write that nobody may force', false, 1],
  ['a forced write that is refused again', true, 2],
])('%s fails with its sentence', async (_, forcible, sends) => {
  const { result } = renderHook(() => useScheduleWrite());
  const send = vi.fn(async () => Promise.reject(taken));
  await act(() => result.current.run({ send, forcible, lost: 'Błąd', failed: () => 'Błąd' }));
  if (forcible) await act(() => result.current.clash!.saveAnyway());
  expect(result.current).toMatchObject({ error: 'Błąd', clash: null, busy: null });
  expect(send).toHaveBeenCalledTimes(sends);
});

test('a forced write whose reply is lost can be sent again as it was', async () => {
  const { result } = renderHook(() => useScheduleWrite());
  const replies = [taken, new ApiError('x', 0), null];
  const send = vi.fn(async () => {
    const failure = replies.shift();
    if (failure) throw failure;
  });
  await act(() => result.current.run({ send, forcible: true, lost: 'Błąd', failed: () => 'Błąd' }));
  await act(() => result.current.clash!.saveAnyway());
  expect(result.current.error).toBe('Błąd Sprawdź internet i spróbuj ponownie.');
  await act(() => result.current.clash!.saveAnyway());
  expect(send.mock.calls).toEqual([[false], [true], [true]]);
  expect(result.current).toMatchObject({ error: null, clash: null });
});

test.each([
  ['somebody else has taken', new ApiError('x', 409, { code: 'slot_not_open' }), 1],
  ['may be taken by this very write', new ApiError('x', 0), 0],
])('a free term that %s', async (_, failure, times) => {
  const { result } = renderHook(() => useScheduleWrite());
  const onTermTaken = vi.fn();
  await act(() =>
    result.current.run({ send: () => Promise.reject(failure), lost: 'Błąd', failed: () => 'Błąd', onTermTaken }),
  );
  expect(onTermTaken).toHaveBeenCalledTimes(times);
});

test.each([
  ['is stored', { title: 'wt 4 mar', tone: 'success' }],
  ['fails', { title: 'Błąd', tone: 'error' }],
])('a write that %s after its sheet was closed closes nothing else, but says so', async (_, toast) => {
  const { result, rerender } = renderHook(useScheduleWrite, { initialProps: true });
  const close = vi.fn();
  const reply = Promise.withResolvers<string>();
  const write = { send: () => reply.promise, forcible: true, lost: 'Błąd', failed: () => 'Błąd', done: close };
  let ended: Promise<boolean>;
  act(() => void (ended = result.current.run({ ...write, notice: (title) => ({ title }) })));
  rerender(false);
  if (toast.tone === 'error') reply.reject(taken);
  else reply.resolve(toast.title);
  await act(() => ended);
  expect(close).not.toHaveBeenCalled();
  expect(notices.get()).toMatchObject(toast);
});

test('what the screen shows by itself needs no toast, unless its sheet was closed meanwhile', async () => {
  notices.dismiss();
  const { result, rerender } = renderHook(useScheduleWrite, { initialProps: true });
  const write = {
    send: async () => {},
    lost: 'Błąd',
    failed: () => 'Błąd',
    isSeen: true,
    notice: () => ({ title: 'Zaliczona' }),
  };
  await act(() => result.current.run(write));
  expect(notices.get()).toBeNull();
  rerender(false);
  await act(() => result.current.run(write));
  expect(notices.get()).toMatchObject({ title: 'Zaliczona' });
});
