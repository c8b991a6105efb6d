import type { HttpBindings } from '@hono/node-server';
import { Hono } from 'hono';
import type { User } from '../people.ts';

/** What a handler finds in `c.var`: who asks, and in which school (`me.school`). */
export type Env = { Bindings: HttpBindings; Variables: { me: User } };

/** The endpoints of one subject, their paths as the app names them. */
export const routes = () => new Hono<Env>();
