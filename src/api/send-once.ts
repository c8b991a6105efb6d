import { useMutation, useQueryClient, type QueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { newIdempotencyKey } from './client';
import { hadNoReply, leavesDoubt, refusedByServer } from './problems';
import { waitAtMost } from './requests/time-limit';
import { schoolTime } from './school-time';
import { currentStay, inStay } from './stay';

/** A connection that breaks this soon was no more than a bad moment; one that stalls would only stall again. */
const BREAKS_WITHIN_MS = 5000;
/** Both tries together, as long as one that gets no reply. */
const WRITE_LIMIT_MS = 20_000;

/** Sends once more what was lost with its connection, unless the person has left meanwhile. */
async function sendThrough<T>(write: () => Promise<T>): Promise<T> {
  const stay = currentStay();
  const began = Date.now();
  try {
    return await write();
  } catch (failure) {
    const took = Date.now() - began;
    if (!hadNoReply(failure) || took > BREAKS_WITHIN_MS || stay.aborted) throw failure;
    const again = await waitAtMost(
      WRITE_LIMIT_MS - took,
      write().then((result) => ({ result })),
    );
    if (!again) throw failure;
    return again.result;
  }
}

/** How many writes have succeeded, of all senders. */
let successes = 0;

type Sender<Content, Result> = (content: Content, write: (key: string) => Promise<Result>) => Promise<Result>;

/**
 * What the service holds of the press `before` this one, which first went out at `sentAt` by the school's clock; null if
 * it was never stored.
 */
type Find<Content, Result> = (before: Content, now: Content, sentAt: number) => Promise<Result | null>;

/**
 * The way of a write that must not be stored twice. As long as nobody knows whether it was stored, the same content goes
 * out under the same key: the service stores it once and gives its true reply. A reply, be it a yes or a no, ends that;
 * so does any write that has succeeded since, as it may have undone the first.
 *
 * With `find`, for what would be ordered twice, other content waits for a look at what the service holds of the content
 * before: if that was stored, it is the result, and nothing is sent.
 */
export function createSender<Content, Result>(find?: Find<Content, Result>): Sender<Content, Result> {
  let doubt: { content: Content; fingerprint: string; key: string; sentAt: number; successes: number } | null = null;

  return async (content, write) => {
    const fingerprint = JSON.stringify(content ?? null);
    const isSame = doubt?.fingerprint === fingerprint && doubt.successes === successes;
    if (doubt && !isSame && find) {
      const stored = await find(doubt.content, content, doubt.sentAt).catch((failure: unknown) => {
        if (refusedByServer(failure)) return null;
        throw failure;
      });
      if (stored !== null) {
        doubt = null;
        return stored;
      }
    }
    const { key, sentAt } = doubt && isSame ? doubt : { key: newIdempotencyKey(), sentAt: schoolTime() };
    try {
      const result = await sendThrough(() => write(key));
      successes++;
      doubt = null;
      return result;
    } catch (failure) {
      doubt = refusedByServer(failure) ? null : { content, fingerprint, key, sentAt, successes };
      throw failure;
    }
  };
}

/** One sender for as long as a form is open. */
export const useSender = <Content, Result>(find?: Find<Content, Result>) => useState(() => createSender(find))[0];

export type KeyedMutation<Variables, Result> = {
  /** Follows a success: what came back is shown, and read again what it has touched. Nobody waits for it. */
  done: (client: QueryClient, result: Result, variables: Variables) => unknown;
  /** A failure leaves doubt about what the service holds: what shows of it is read again. */
  unsure?: (client: QueryClient, variables: Variables) => unknown;
  /** The sender, if it has more to do than to keep the key. */
  sender?: Sender<Variables, Result>;
  /** Writes of the same name wait for each other, so that the last choice is stored last. */
  scope?: string;
};

/**
 * A write with what follows it, stored once provided that it sends the key along: `header: idem(key)`. It belongs to the
 * stay of the screen that it came from.
 */
export function useKeyedMutation<Variables, Result>(
  write: (variables: Variables, key: string) => Promise<Result>,
  { done, unsure, sender, scope }: KeyedMutation<Variables, Result>,
) {
  const client = useQueryClient();
  const own = useSender<Variables, Result>();
  const send = sender ?? own;
  const [stay] = useState(currentStay);
  return useMutation({
    scope: scope ? { id: scope } : undefined,
    mutationFn: (variables: Variables) => inStay(stay, () => send(variables, (key) => write(variables, key))),
    onSuccess: (result, variables) => void done(client, result, variables),
    onError: (failure, variables) => {
      if (leavesDoubt(failure)) unsure?.(client, variables);
    },
  });
}
