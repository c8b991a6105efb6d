import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { ApiError } from '../../api/problems';
import { notices } from '../../shell/notices';
import { useScheduleWrite } from './write';

const taken = new ApiError('x', 409, { code: 'time_conflict', conflicts: [{ startsAt: 'a', endsAt: 'b' }] });

test('a taken term can be saved all the same: the sheet closes, then a toast says so', async () => {
  const { result } = renderHook(() => useScheduleWrite());
  const send = vi.fn(async (force: boolean) => {
    if (!force) throw taken;
    return 'pon 3 mar';
  });
  const close = vi.fn(() => expect(notices.get()).toBeNull());
  const write = { send, forcible: true, failed: () => 'Błąd', done: close, notice: (title: string) => ({ title }) };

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
  await act(() => result.current.run({ send, forcible, failed: () => 'Błąd' }));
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
  await act(() => result.current.run({ send, forcible: true, failed: () => 'Błąd' }));
  await act(() => result.current.clash!.saveAnyway());
  expect(result.current.error).toBe('Błąd');
  await act(() => result.current.clash!.saveAnyway());
  expect(send.mock.calls).toEqual([[false], [true], [true]]);
  expect(result.current).toMatchObject({ error: null, clash: null });
});

test('a write that ends after its sheet made room for another closes nothing, but says so', async () => {
  const { result, unmount } = renderHook(() => useScheduleWrite());
  const close = vi.fn();
  const reply = Promise.withResolvers<string>();
  const saved = result.current.run({
    send: () => reply.promise,
    failed: () => 'Błąd',
    done: close,
    notice: (title) => ({ title }),
  });
  unmount();
  reply.resolve('wt 4 mar');
  await saved;
  expect(close).not.toHaveBeenCalled();
  expect(notices.get()).toMatchObject({ title: 'wt 4 mar' });
});
