// The last calls to the school, for the diagnostics view. Never a token, a body or the live connection's address.

import { messageOf } from '../problems';
import { createStore } from '../store';
import { withTimeLimit } from './time-limit';

type ApiTraceEntry = {
  at: number;
  method: string;
  url: string;
  /** The reply's status, or the message of a call that got none. */
  status: number | string;
  ms: number;
};

const TRACE_SIZE = 20;
const trace = createStore<readonly ApiTraceEntry[]>([]);

export const getApiTrace = trace.get;
export const subscribeApiTrace = trace.subscribe;
const recordApiCall = (entry: ApiTraceEntry) => trace.set((calls) => [entry, ...calls].slice(0, TRACE_SIZE));

/** Sends a request and records how it went. */
export async function traced<T extends { status: number }>(
  method: string,
  url: string,
  send: () => Promise<T>,
): Promise<T> {
  const at = Date.now();
  const record = (status: number | string) => recordApiCall({ at, method, url, status, ms: Date.now() - at });
  try {
    const reply = await send();
    record(reply.status);
    return reply;
  } catch (failure) {
    record(messageOf(failure));
    throw failure;
  }
}

/** One line on whether a host replies, for the diagnostics view. */
export async function probeHost(url: string, timeoutMs = 10_000): Promise<string> {
  const at = Date.now();
  const probe = (signal: AbortSignal) => fetch(url, { headers: { Accept: 'application/json' }, signal });
  const result = await withTimeLimit(timeoutMs, probe).then((response) => response.status, messageOf);
  return `${result} · ${Date.now() - at} ms`;
}
