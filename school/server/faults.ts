// What goes wrong on demand, so that tests see how the app takes it.

import { createHash } from 'node:crypto';
import { setTimeout as wait } from 'node:timers/promises';
import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { createMiddleware } from 'hono/factory';
import { Problem } from '../base/problem.ts';
import { onReset } from '../base/state.ts';
import { shortPath } from './requests.ts';

type Fault = {
  // As the app names it, "*" for any one segment: "/lessons/*/cancel".
  path: string;
  /** Any method when left out. */
  method?: string;
  /** How many requests it meets: 1 when left out. */
  times?: number;
  /** Waits before anything else happens. */
  waitMs?: number;
  /** Answers with this status in place of the real reply; nothing is stored. */
  status?: number;
  /** The problem's code and further fields, such as `{ code: 'time_conflict', detail: '…' }`. */
  problem?: { code?: string; [field: string]: unknown };
  /** This text in place of a problem document. */
  body?: string;
  headers?: Record<string, string>;
  /** Cuts the connection before the request was carried out, or after, in place of the reply. */
  cut?: 'before' | 'after';
  /** Carries the request out, but only half of the reply's text arrives, or nothing where there is none. */
  broken?: boolean;
};

let faults: (Fault & { left: number })[] = [];
let luck: ((method: string, path: string) => number) | null = null;
onReset(() => {
  faults = [];
  luck = null;
});

export const addFault = (fault: Fault) => void faults.push({ ...fault, left: fault.times ?? 1 });

const fits = (pattern: string, path: string) => {
  const wanted = pattern.split('/');
  const given = path.split('/');
  return wanted.length === given.length && wanted.every((part, index) => part === '*' || part === given[index]);
};

function take(method: string, path: string): Fault | undefined {
  const fault = faults.find(
    (one) => one.left > 0 && (one.method ?? method) === method && fits(one.path, shortPath(path)),
  );
  if (fault) fault.left--;
  return fault;
}

const LATE_MS = 3000;
const ID = /[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}/g;

/**
 * Spoils the connection of everyone: a tenth of the replies fail, in any way, and a tenth come late. By the same seed
 * the first, second… request of each kind always fares alike, in whatever order they come. Without one all is well
 * again.
 */
export function spoil(seed?: number) {
  luck = null;
  if (seed === undefined) return;
  const counts = new Map<string, number>();
  luck = (method, path) => {
    const kind = `${method} ${path.replace(ID, '*')}`;
    const count = (counts.get(kind) ?? 0) + 1;
    counts.set(kind, count);
    return createHash('sha256').update(`${seed} ${kind} ${count}`).digest().readUInt32BE() / 2 ** 32;
  };
}

function misfortune(method: string, path: string): Omit<Fault, 'path'> | undefined {
  const drawn = luck && path.startsWith('/api/') ? luck(method, path) : 1;
  if (drawn < 0.1)
    return [{ cut: 'before' } as const, { cut: 'after' } as const, { status: 503 }][Math.floor(drawn * 30)];
  return drawn < 0.2 ? { waitMs: LATE_MS } : undefined;
}

export const faulty = createMiddleware<{ Bindings: HttpBindings }>(async (c, next) => {
  const fault = take(c.req.method, c.req.path) ?? misfortune(c.req.method, c.req.path);
  if (!fault) return next();
  const { waitMs, status, problem, body, headers, cut, broken } = fault;
  const { incoming, outgoing } = c.env;
  if (waitMs) await wait(waitMs);
  if (cut === 'before') {
    incoming.socket.destroy();
    return RESPONSE_ALREADY_SENT;
  }
  if (status && body !== undefined) return new Response(body, { status, headers });
  if (status) return new Problem(status, problem?.code ?? 'fault', problem).toResponse(headers);
  const loseReply = () => Object.assign(outgoing, { end: () => incoming.socket.destroy() });
  if (cut === 'after') loseReply();
  await next();
  if (broken) {
    const text = await c.res.text();
    if (text) c.res = new Response(text.slice(0, text.length / 2), c.res);
    else loseReply();
  }
});
