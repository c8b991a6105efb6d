import type { HttpBindings } from '@hono/node-server';
import { Hono, type Context } from 'hono';
import type { User } from '../people/people.ts';
import { Problem } from './problem.ts';

/** What a handler finds in `c.var`: who asks, and in which school (`me.school`). */
export type Env = { Bindings: HttpBindings; Variables: { me: User } };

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
