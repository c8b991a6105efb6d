// One person in one school is one stay. What began in a stay ends with it: its requests are refused, its replies
// dropped and its notices kept silent, so that nobody's work goes on as the next person's.

import { waitAtMost } from './requests/time-limit';

const WRITE_LIMIT_MS = 3000;

let stay = new AbortController();
const writes = new Set<Promise<unknown>>();

/** Aborted when the stay ends. Work that waits by itself, such as a queue, keeps the one in which it began. */
export const currentStay = (): AbortSignal => stay.signal;

/** Only the session knows when. Between two stays nothing goes through. */
export const endStay = () => stay.abort();
export const beginStay = () => {
  stay = new AbortController();
};

/** Runs work that must not outlive its stay: at the end it is aborted, and whoever waits for it goes on at once. */
export function inStay<T>(
  own: AbortSignal,
  run: (signal: AbortSignal) => Promise<T>,
  cancel?: AbortSignal,
): Promise<T> {
  const work = new AbortController();
  const abort = () => work.abort(cancel?.reason);
  return new Promise<T>((resolve, reject) => {
    const leave = () => {
      reject(new Error('The person has left'));
      work.abort();
    };
    if (own.aborted) return leave();
    if (cancel?.aborted) abort();
    own.addEventListener('abort', leave);
    cancel?.addEventListener('abort', abort);
    void run(work.signal)
      .then(resolve, reject)
      .finally(() => {
        own.removeEventListener('abort', leave);
        cancel?.removeEventListener('abort', abort);
      });
  });
}

/** Marks a write that somebody waits for: whoever leaves right after pressing "save" lets it finish. */
export function finishing<T>(write: Promise<T>): Promise<T> {
  writes.add(write);
  const forget = () => writes.delete(write);
  write.then(forget, forget);
  return write;
}

export const writesFinished = () => waitAtMost(WRITE_LIMIT_MS, Promise.allSettled(writes));
