import type { Context } from 'hono';
import { Problem } from './problem.ts';

const encode = (key: string) => Buffer.from(key).toString('base64url');

/**
 * One page of a list, by the request's `limit` and `cursor`. A cursor names the last record given,
 * so records that arrive meanwhile repeat nothing.
 */
export function page<T extends object>(
  c: Context,
  records: readonly T[],
  keyOf: (record: T) => string = (record) => (record as { id: string }).id,
): { items: T[]; nextCursor: string | null } {
  const limit = Number(c.req.query('limit') ?? 50);
  if (!Number.isInteger(limit) || limit < 1 || limit > 500) throw new Problem(400, 'invalid_limit');
  const cursor = c.req.query('cursor');
  const last = cursor === undefined ? -1 : records.findIndex((record) => encode(keyOf(record)) === cursor);
  if (cursor !== undefined && last < 0) throw new Problem(400, 'invalid_cursor');
  const items = records.slice(last + 1, last + 1 + limit);
  const more = last + 1 + limit < records.length;
  return { items, nextCursor: more ? encode(keyOf(items.at(-1)!)) : null };
}
