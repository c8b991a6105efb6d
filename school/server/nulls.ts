import { createMiddleware } from 'hono/factory';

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

/** Many services send null for what they don't have. So does the school: for each field that a like record once had. */
export const withNulls = createMiddleware(async (c, next) => {
  await next();
  if (!c.res.ok || !c.res.headers.get('Content-Type')?.includes('json')) return;
  const text = await c.res.text();
  const reply: unknown = text && JSON.parse(text);
  fill(`${c.req.method} ${c.req.path.replace(/[^/]*\d[^/]*/g, '*')}`, reply);
  c.res = new Response(text && JSON.stringify(reply), c.res);
});
