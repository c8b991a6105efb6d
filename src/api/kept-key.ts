import { useMutation, useQueryClient, type QueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { newIdempotencyKey } from './client';
import { hadNoReply } from './error-text';
import { isRecord, statusOf } from './problems';
import { waitAtMost } from './requests/time-limit';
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

/** A connection that breaks this soon was no more than a bad moment; one that stalls would only stall again. */
const BREAKS_WITHIN_MS = 5000;
/** All tries together, as long as one that gets no reply. */
const WRITE_LIMIT_MS = 20_000;
/** A person waits for the answer, after a write that has taken its time already. */
const LOOK_LIMIT_MS = 3000;

/** Sends once more under the same key what was lost with its connection, unless the person has left meanwhile. */
async function sendThrough<T>(write: () => Promise<T>, onRepeat: () => void): Promise<T> {
  const stay = currentStay();
  const began = Date.now();
  try {
    return await write();
  } catch (failure) {
    const took = Date.now() - began;
    if (!hadNoReply(failure) || took > BREAKS_WITHIN_MS || stay.aborted) throw failure;
    onRepeat();
    const again = await waitAtMost(
      WRITE_LIMIT_MS - took,
      write().then((result) => ({ result })),
    );
    if (!again) throw failure;
    return again.result;
  }
}

/** What the service would have replied to a write, read from what it holds; null if it never stored it. */
type Find<T> = () => Promise<T | null>;

/** For a `find`: what the service holds, if it stands as the write wanted it. */
export async function ifAsSent<T>(read: Promise<T>, isAsSent: (now: T) => boolean): Promise<T | null> {
  const now = await read;
  return isAsSent(now) ? now : null;
}

/** Gives up soon; then nobody knows. */
const look = <T>(find: Find<T>) => waitAtMost(LOOK_LIMIT_MS, find()).catch(() => null);

/**
 * For what is saved at each tap. It never goes again by itself, or it could undo a newer choice, but a lost reply is no
 * failure here either if the service holds what was sent.
 */
export async function orFound<T>(write: Promise<T>, find: Find<T>): Promise<T> {
  try {
    return await write;
  } catch (failure) {
    const found = isRefusal(failure) ? null : await look(find);
    if (found === null) throw failure;
    return found;
  }
}

/** A write of which nobody knows whether it was stored. */
type Doubt = { content: unknown; fingerprint: string; failure: unknown; find: Find<unknown>; successes: number };

/**
 * Thrown in place of sending changed content: the write before it was stored after all, though its reply was lost.
 * `failure` is what the person was told of it then.
 */
export class StoredBefore extends Error {
  readonly content: unknown;
  readonly result: unknown;
  readonly failure: unknown;

  constructor({ content, failure }: Doubt, result: unknown) {
    super('The write before this one was stored');
    this.content = content;
    this.result = result;
    this.failure = failure;
  }
}

/** How many writes have succeeded, of all senders. */
let successes = 0;

/**
 * Use it when a write must not apply twice, for example a booking; in a form, `useKeyedMutation` below has it built in.
 *
 * - No reply came, and the same content is sent again: it carries the same key, so the service stores it once.
 * - A reply came, a yes or a no: the next write gets a new key.
 * - Another write has succeeded since: a new key too. It may have undone the first one, for example a mark that was
 *   taken back, and to the old key the service would only repeat its old reply.
 *
 * With `find`, a write without a reply is looked for at the service: at once, and if that fails, before other content
 * is sent. The key alone can't tell whether it was stored, as sending it again would store it. A refusal that may come
 * from somebody else's write, or from the first of two tries, is looked into as well.
 */
export function createKeyedSender() {
  let kept: KeptKey | null = null;
  let lostAt: number | null = null;
  let doubt: Doubt | null = null;

  const succeeded = () => {
    successes++;
    kept = null;
    doubt = null;
  };

  /** What has come of the write before this one, where that has to be known first. */
  async function settle(fingerprint: string) {
    if (!doubt || (doubt.fingerprint === fingerprint && doubt.successes === successes)) return null;
    const before = doubt;
    const result = await before.find();
    doubt = null;
    if (result === null) return null;
    succeeded();
    if (before.fingerprint !== fingerprint) throw new StoredBefore(before, result);
    return { result };
  }

  return async <T>(content: unknown, write: (key: string) => Promise<T>, find?: Find<T>): Promise<T> => {
    const fingerprint = JSON.stringify(content ?? null);
    const earlier = await settle(fingerprint);
    if (earlier) return earlier.result as T;

    if (lostAt !== null && lostAt !== successes) kept = null;
    lostAt = null;
    let isRepeated = kept?.fingerprint === fingerprint;
    const { key } = (kept = keepKey(kept, fingerprint));
    try {
      const result = await sendThrough(
        () => write(key),
        () => (isRepeated = true),
      );
      succeeded();
      return result;
    } catch (failure) {
      // What refuses a repetition may be the first try, which was stored.
      const isLookedFor = find && (leavesDoubt(failure) || isRepeated);
      const found = !isLookedFor ? null : await look(find);
      if (found !== null) {
        succeeded();
        return found;
      }
      if (isRefusal(failure)) {
        kept = null;
        doubt = null;
      } else {
        lostAt = successes;
        doubt = find ? { content, fingerprint, failure, find, successes } : null;
      }
      throw failure;
    }
  };
}

/** One sender for as long as a form is open. */
export const useKeyedSender = () => useState(createKeyedSender)[0];

export type KeyedMutation<Variables, Result> = {
  /** Follows a success: what came back is shown, and read again what it has touched. Nobody waits for it. */
  done: (client: QueryClient, result: Result, variables: Variables) => unknown;
  /** A failure leaves doubt about what the service holds: what shows of it is read again. */
  unsure?: (client: QueryClient, variables: Variables) => unknown;
  /** Looks for a write whose reply was lost. */
  find?: (client: QueryClient, variables: Variables) => Promise<Result | null>;
  /** What a write is about, where one list writes about many things. By default it is what `id` or `lessonId` names. */
  about?: (variables: Variables) => unknown;
};

const recordOf = (variables: unknown): unknown =>
  isRecord(variables) ? (variables.id ?? variables.lessonId) : typeof variables === 'string' && variables;

/**
 * A write with what follows it. Tried again after a lost reply, the same content is the same write for the service, so
 * it is stored once, provided that `write` sends the key along: `header: idem(key)`. It belongs to the stay of the screen
 * that it came from.
 */
export function useKeyedMutation<Variables, Result>(
  write: (variables: Variables, key: string) => Promise<Result>,
  { done, unsure, find, about = recordOf }: KeyedMutation<Variables, Result>,
) {
  const client = useQueryClient();
  const [senders] = useState(() => new Map<unknown, ReturnType<typeof createKeyedSender>>());
  const [stay] = useState(currentStay);
  const send = (variables: Variables) => {
    const matter = about(variables);
    const sender = senders.get(matter) ?? createKeyedSender();
    senders.set(matter, sender);
    return sender(variables, (key) => write(variables, key), find && (() => find(client, variables)));
  };
  return useMutation({
    mutationFn: (variables: Variables) => inStay(stay, () => send(variables)),
    onSuccess: (result, variables) => void done(client, result, variables),
    onError: (failure, variables) => {
      if (failure instanceof StoredBefore) void done(client, failure.result as Result, failure.content as Variables);
      else if (leavesDoubt(failure)) void unsure?.(client, variables);
    },
  });
}
