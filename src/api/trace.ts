// The last calls to the school, for the diagnostics view. Never a token, a body or the live connection's address.
import { createStore } from './store';

export type ApiTraceEntry = {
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
export const recordApiCall = (entry: ApiTraceEntry) => trace.set((calls) => [entry, ...calls].slice(0, TRACE_SIZE));
