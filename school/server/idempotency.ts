import { createHash } from 'node:crypto';
import type { Context } from 'hono';
import { createMiddleware } from 'hono/factory';
import { Problem } from '../base/problem.ts';
import type { Env } from '../base/request.ts';
import { onReset } from '../base/state.ts';

type Kept = { digest: string; reply: Promise<Response | null> };
const kept = new Map<string, Kept>();
onReset(() => kept.clear());

async function digestOf(c: Context): Promise<string> {
  const body = Buffer.from(await c.req.arrayBuffer()).toString('latin1');
  // An upload that is sent again has a new boundary between its fields.
  const boundary = /boundary="?([^";]+)/.exec(c.req.header('Content-Type') ?? '')?.[1];
  return createHash('sha256')
    .update(boundary ? body.replaceAll(boundary, '') : body)
    .digest('hex');
}

/** A write that comes again under its key gets the first reply again; one that was refused may be tried anew. */
export const idempotent = createMiddleware<Env>(async (c, next) => {
  const key = c.req.header('Idempotency-Key');
  if (!key || c.req.method === 'GET') return next();
  const name = [c.var.me.id, c.req.method, c.req.path, key].join(' ');
  const digest = await digestOf(c);

  const earlier = kept.get(name);
  if (earlier && earlier.digest !== digest) throw new Problem(409, 'idempotency_key_reused');
  const repeated = await earlier?.reply;
  if (repeated) return repeated.clone();

  const { promise, resolve } = Promise.withResolvers<Response | null>();
  kept.set(name, { digest, reply: promise });
  await next();
  if (!c.res.ok) kept.delete(name);
  resolve(c.res.ok ? c.res.clone() : null);
});
