import { createMiddleware } from 'hono/factory';
import { onReset } from '../base/state.ts';

/** The fields that records have had so far, by where they stand in which reply. */
const fields = new Map<string, Set<string>>();

// Keys such as ids or days make a list of their own, not a record.
const isField = (key: string) => /^[a-z]\w*$/i.test(key) && !/^[\da-f]{8}$/i.test(key);

function fill(place: string, value: unknown): void {
  if (Array.isArray(value)) return value.forEach((item) => fill(`${place}[]`, item));
  if (typeof value !== 'object' || value === null) return;
  const record = value as Record<string, unknown>;
  const names = Object.keys(record);
  if (!names.every(isField)) return;
  const known = fields.get(place) ?? new Set();
  fields.set(place, known);
  for (const name of names) {
    known.add(name);
    fill(`${place}.${name}`, record[name]);
  }
  for (const name of known) record[name] ??= null;
}

let emptyDepth = 0;
onReset(() => {
  emptyDepth = 0;
});

/**
 * Sends null for every list, record and text that stands so deep in a reply: 1 empties its own fields, 2 those of the
 * records in it.
 */
export const leaveEmpty = (depth: number) => {
  emptyDepth = depth;
};

// Without its ids, times and codes a record would be another one, or none.
const NEEDED = /^(?:[A-Z\d_]+|[\da-f]{8}-[\da-f-]{27}|\d{4}-\d\d-\d\d.*|\d\d:\d\d.*)$/;
const canBeEmpty = (value: unknown) => (typeof value === 'string' ? !NEEDED.test(value) : typeof value === 'object');

function empty(value: unknown, depth: number): void {
  if (Array.isArray(value)) return value.forEach((item) => empty(item, depth));
  if (typeof value !== 'object' || value === null) return;
  const record = value as Record<string, unknown>;
  for (const [name, inner] of Object.entries(record)) {
    if (depth > 1) empty(inner, depth - 1);
    else if (canBeEmpty(inner)) record[name] = null;
  }
}

/** Many services send null for what they don't have. So does the school: for each field that a like record once had. */
export const withNulls = createMiddleware(async (c, next) => {
  await next();
  if (!c.res.ok || !c.res.headers.get('Content-Type')?.includes('json')) return;
  const text = await c.res.text();
  const reply: unknown = text && JSON.parse(text);
  fill(`${c.req.method} ${c.req.path.replace(/[^/]*\d[^/]*/g, '*')}`, reply);
  // Nobody is signed in without the account.
  if (emptyDepth > 0 && !c.req.path.endsWith('/me')) empty(reply, emptyDepth);
  c.res = new Response(text && JSON.stringify(reply), c.res);
});
