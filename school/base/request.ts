import type { IncomingMessage } from 'node:http';
import type { HttpBindings } from '@hono/node-server';
import { Hono, type Context } from 'hono';
import type { User } from '../people/people.ts';
import { Problem } from './problem.ts';

/** What a handler finds in `c.var`: who asks, and in which school (`me.school`). */
export type Env = { Bindings: HttpBindings; Variables: { me: User } };

/** The address that was asked for. What can't be one, such as "//[", counts as the school's own. */
export function addressOf({ url = '/' }: IncomingMessage): URL {
  const school = 'http://school';
  return new URL(URL.canParse(url, school) ? url : '/', school);
}

/** The endpoints of one subject, their paths as the app names them. */
export const routes = () => new Hono<Env>();

const refuse = (detail: string) => new Problem(400, 'validation_error', { detail });

/** The query of a request. Any name but these is a client's mistake, which would pass as a wider search otherwise. */
export function queryOf<Name extends string>(c: Context, ...names: Name[]): Partial<Record<Name, string>> {
  const query = c.req.query();
  const unknown = Object.keys(query).find((name) => !(names as string[]).includes(name));
  if (unknown) throw refuse(`unknown parameter ${unknown}`);
  return query as Partial<Record<Name, string>>;
}

/** The JSON of a request, refused where one of these fields is missing. */
export async function bodyOf<Body extends object>(c: Context, ...fields: (keyof Body & string)[]): Promise<Body> {
  const body = await c.req.json<Body>();
  const missing = fields.find((name) => body[name] === undefined);
  if (missing) throw refuse(`missing field ${missing}`);
  return body;
}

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
