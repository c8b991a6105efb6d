import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { ApiError } from '#/api/problems';
import { unsent } from '#/api/unsent';
import { useDraft } from './draft';
import { notices } from './notices';
import { useSheetWrite } from './sheet-write';

const lost = 'Nie udało się przenieść lekcji.';

test.each([
  [new Error('gone'), { title: lost }],
  [new ApiError('Too many requests', 429), { title: lost, body: 'Za dużo prób w krótkim czasie. Spróbuj za chwilę.' }],
  [new Error('gone'), { title: `${lost} Spróbuj ponownie.` }, 'Nie udało się przenieść. Spróbuj ponownie.'],
])(
  'whoever closes a sheet before its write fails reads what and why in a toast, not in the next opening',
  async (failure, told, inForm?: string) => {
    const reply = Promise.withResolvers<void>();
    const { result, rerender } = renderHook(useSheetWrite, { initialProps: true });
    const failed = inForm ? () => inForm : undefined;
    await act(async () => void result.current.run({ send: () => reply.promise, lost, failed }));
    rerender(false);
    await act(async () => reply.reject(failure));
    rerender(true);
    expect(notices.get()).toMatchObject({ ...told, tone: 'error' });
    expect(result.current).toMatchObject({ busy: null, error: null });
  },
);

const useForm = ({ isOpen }: { isOpen: boolean }) => {
  const write = useSheetWrite(isOpen);
  return { write, draft: useDraft('cancel/lesson', '', write) };
};

test.each([
  ['closed while it is sent, and stored', true, true, undefined],
  ['closed while it is sent, and refused', true, false, 'Chory'],
  ['closed by the person', false, true, undefined],
])('what was typed into a form that is %s', async (_, isSent, isStored, left) => {
  unsent.remove('cancel/lesson');
  const { result, rerender, unmount } = renderHook(useForm, { initialProps: { isOpen: true } });
  act(() => result.current.draft[1]('Chory'));
  const reply = Promise.withResolvers<void>();
  if (isSent) await act(async () => void result.current.write.run({ send: () => reply.promise, lost }));
  rerender({ isOpen: false });
  unmount();
  // Open again before the reply, it is still being sent.
  const early = renderHook(useForm, { initialProps: { isOpen: true } });
  const send = vi.fn(async () => {});
  if (isSent) await act(async () => void early.result.current.write.run({ send, lost }));
  expect([early.result.current.write.busy !== null, send.mock.calls.length]).toEqual([isSent, 0]);
  await act(async () => (isStored ? reply.resolve() : reply.reject(new ApiError('', 500))));
  expect(early.result.current).toMatchObject({ write: { busy: null }, draft: [left ?? '', expect.anything(), false] });
  early.unmount();
  expect(unsent.get('cancel/lesson')).toBe(left);

  // Whoever only looks at it again isn't asked, and loses nothing.
  const again = renderHook(useForm, { initialProps: { isOpen: true } });
  again.rerender({ isOpen: false });
  again.rerender({ isOpen: true });
  expect(again.result.current.draft[0]).toBe(left ?? '');
});
