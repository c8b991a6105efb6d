/**
 * Runs a request that is aborted after `ms`, or when the caller's own signal says so. Read the reply's body inside:
 * a connection can stall after the first bytes.
 */
export async function withTimeLimit<T>(
  ms: number,
  run: (signal: AbortSignal) => Promise<T>,
  cancel?: AbortSignal,
): Promise<T> {
  const limit = new AbortController();
  const abort = () => limit.abort(cancel?.reason);
  const timer = setTimeout(() => limit.abort(new Error('Request timed out')), ms);
  cancel?.addEventListener('abort', abort);
  if (cancel?.aborted) abort();
  try {
    return await run(limit.signal);
  } finally {
    clearTimeout(timer);
    cancel?.removeEventListener('abort', abort);
  }
}

/**
 * Waits for work that cannot be aborted, but gives null after `ms`. What comes later is ignored, a failure included.
 */
export function waitAtMost<T>(ms: number, work: Promise<T>): Promise<T | null> {
  let timer: ReturnType<typeof setTimeout>;
  const limit = new Promise<null>((resolve) => {
    timer = setTimeout(() => resolve(null), ms);
  });
  return Promise.race([work, limit]).finally(() => clearTimeout(timer));
}
