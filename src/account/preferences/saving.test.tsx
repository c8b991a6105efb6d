import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, test, vi } from 'vitest';
import { useRecordEdits, useSaves } from './saving';

type Settings = { app: boolean; mail: boolean };
const KEY = ['settings'];

/** A service that answers when told to, in any order. */
function open() {
  const client = new QueryClient();
  const invalidate = vi.spyOn(client, 'invalidateQueries');
  const sent: { settings: Settings; answer: (ok?: boolean) => Promise<void> }[] = [];
  const save = (settings: Settings) =>
    new Promise<Settings>((resolve, reject) => {
      const answer = (ok = true) => act(async () => (ok ? resolve(settings) : reject(new Error('refused'))));
      sent.push({ settings, answer });
    });
  const stored = { app: true, mail: true };
  const { result } = renderHook(
    () => {
      const saves = useSaves(KEY, save);
      return { ...saves, edit: useRecordEdits(stored, saves.isSaving, saves.save) };
    },
    {
      wrapper: ({ children }: { children: ReactNode }) => (
        <QueryClientProvider client={client}>{children}</QueryClientProvider>
      ),
    },
  );
  const edit = (change: Partial<Settings>) => act(async () => result.current.edit(change));
  return { sent, edit, result, invalidate, shown: () => client.getQueryData(KEY) };
}

test('of two quick taps the second waits for the first, and keeps what that has changed', async () => {
  const { sent, edit, invalidate, shown } = open();
  await edit({ app: false });
  await edit({ mail: false });
  expect(sent).toHaveLength(1);
  await sent[0]?.answer();
  expect(shown()).toEqual({ app: false, mail: true });
  await sent[1]?.answer();
  expect(shown()).toEqual({ app: false, mail: false });
  expect(invalidate).not.toHaveBeenCalled();
});

test('a lone save shows its reply; a failed one says so until the next', async () => {
  const { sent, edit, result, invalidate, shown } = open();
  await edit({ app: false });
  await sent[0]?.answer();
  expect(shown()).toEqual({ app: false, mail: true });
  await vi.waitFor(() => expect(result.current.isSaving).toBe(false));
  await edit({ mail: false });
  await sent[1]?.answer(false);
  expect(result.current.failed).toEqual({ app: true, mail: false });
  expect(invalidate).toHaveBeenCalledOnce();
  await edit({ mail: false });
  expect(result.current.failed).toBeNull();
});
