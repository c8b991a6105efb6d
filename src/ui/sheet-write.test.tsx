import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { errorMessage } from '#/api/error-text';
import { ApiError } from '#/api/problems';
import { notices } from './notices';
import { useSheetWrite } from './sheet-write';

const failed = (failure: unknown) => errorMessage(failure, 'Nie udało się przenieść lekcji. Spróbuj ponownie.');

test.each([
  [new Error('gone'), { title: 'Nie udało się przenieść lekcji. Spróbuj ponownie.' }],
  [
    new ApiError('Too many requests', 429),
    { title: 'Nie udało się przenieść lekcji.', body: 'Za dużo prób w krótkim czasie. Spróbuj za chwilę.' },
  ],
])(
  'whoever closes a sheet before its write fails reads what and why in a toast, not in the next opening',
  async (failure, told) => {
    const reply = Promise.withResolvers<void>();
    const { result, rerender } = renderHook(useSheetWrite, { initialProps: true });
    await act(async () => void result.current.run({ send: () => reply.promise, failed }));
    rerender(false);
    await act(async () => reply.reject(failure));
    rerender(true);
    expect(notices.get()).toMatchObject({ ...told, tone: 'error' });
    expect(result.current).toMatchObject({ busy: null, error: null });
  },
);
