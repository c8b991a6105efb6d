import { useMutation, useQueryClient, type QueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { newIdempotencyKey } from './client';
import { statusOf } from './problems';
import { currentStay, inStay } from './stay';

export type KeptKey = { key: string; fingerprint: string };

/** The same key for as long as the content is the same, so that a repeated write is stored once. */
export const keepKey = (kept: KeptKey | null, fingerprint: string, newKey = newIdempotencyKey): KeptKey =>
  kept?.fingerprint === fingerprint ? kept : { key: newKey(), fingerprint };

/** The service has refused. After any other failure nobody knows whether the write was stored. */
export const isRefusal = (failure: unknown) => statusOf(failure) >= 400 && statusOf(failure) < 500;

const GONE_ON = [404, 409, 410];

/** The write may be stored, or somebody else was faster: what the screen shows is to be read again. */
export const leavesDoubt = (failure: unknown) => !isRefusal(failure) || GONE_ON.includes(statusOf(failure));

/** How many writes have succeeded, of all senders. */
let successes = 0;

/**
 * Sends writes that must not apply twice. A write that is tried again after a lost reply carries the key of the first
 * try; after a definite reply, yes or no, the next one is a new write. So it is once another write has succeeded: that
 * one may have undone the first, and to its key the service would only repeat the old reply.
 */
export function createKeyedSender() {
  let kept: KeptKey | null = null;
  let lostAt: number | null = null;
  return async <T>(content: unknown, write: (key: string) => Promise<T>): Promise<T> => {
    if (lostAt !== null && lostAt !== successes) kept = null;
    lostAt = null;
    const mine = keepKey(kept, JSON.stringify(content));
    kept = mine;
    const forget = () => {
      if (kept === mine) kept = null;
    };
    try {
      const result = await write(mine.key);
      successes++;
      forget();
      return result;
    } catch (failure) {
      if (isRefusal(failure)) forget();
      else lostAt = successes;
      throw failure;
    }
  };
}

/** One sender for as long as a form is open. */
export const useKeyedSender = () => useState(createKeyedSender)[0];

/**
 * A write with what follows its success, and what is to be read again when a failure leaves doubt about what the
 * service holds. Tried again after a lost reply, the same content is the same write for the service, so it is stored
 * once. It belongs to the stay of the screen that it came from.
 */
export function useKeyedMutation<Variables, Result>(
  write: (variables: Variables, key: string) => Promise<Result>,
  done: (client: QueryClient, result: Result, variables: Variables) => unknown,
  unsure?: (client: QueryClient, variables: Variables) => unknown,
) {
  const client = useQueryClient();
  const send = useKeyedSender();
  const [stay] = useState(currentStay);
  return useMutation({
    mutationFn: (variables: Variables) => inStay(stay, () => send(variables, (key) => write(variables, key))),
    onSuccess: (result, variables) => done(client, result, variables),
    onError: (failure, variables) => leavesDoubt(failure) && unsure?.(client, variables),
  });
}
