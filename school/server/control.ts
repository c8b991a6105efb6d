// The switches for tests. In one process they are called as they are; over HTTP, each is
// POST /control/NAME with its arguments as a JSON list.

import { Hono } from 'hono';
import { now, setClock } from '../base/clock.ts';
import { emit } from '../base/events.ts';
import { setStorageLimit } from '../base/files.ts';
import { rebuild } from '../base/state.ts';
import { lengthenPath } from '../courses/long-path.ts';
import { cutRooms } from '../live/room/server.ts';
import { writeTo } from '../messaging/thread.ts';
import { setMobileConfig } from '../mobile-config.ts';
import { join, user, type AccountName, type Role } from '../people/people.ts';
import { schools, sowa } from '../people/schools.ts';
import { setCredits } from '../review/credits.ts';
import { fillWeek } from '../scheduling/full-week.ts';
import { setAccessTokenLife } from '../sign-in/issuer.ts';
import { addFault, spoil } from './faults.ts';
import { leaveEmpty } from './nulls.ts';
import { requests } from './requests.ts';

type Parts = { dropSockets: (code?: number, reason?: string) => void; expireTokens: () => void };

export const createControl = ({ dropSockets, expireTokens }: Parts) => ({
  /** Makes the next requests of a path fail, wait or break. */
  fail: addFault,
  /** Lets a tenth of all replies fail and a tenth come late: the same ones for the same seed. */
  spoil,
  /** Sends null for the lists, records and texts of every reply, so deep in it. */
  leaveEmpty,
  /** What clients have sent since the last reset. */
  requests,
  /** Sends a live event that no write has caused. */
  emit,
  /** Closes all live connections with a code, or cuts them off without one. */
  dropSockets,
  /** Cuts off everybody in a lesson's video room, and lets nobody in for so many milliseconds. */
  cutRooms,
  /** Sets the school's clock; without a time it shows the real one again. */
  setClock,
  moveClock: (ms: number) => setClock(now() + ms),
  /** The life in seconds of access tokens given from now on. */
  setAccessTokenLife,
  /** Ends every access token; refresh tokens stay good. */
  expireTokens,
  /** Publishes another mobile configuration; null takes it away. */
  setMobileConfig,
  /** Gives an account a place in another school, as an accepted invitation does. */
  join: (account: AccountName, subdomain: string, roles: Role[]) => {
    join(
      account,
      schools.find((one) => one.subdomain === subdomain)!,
      roles,
    );
  },
  /** Lets somebody write these messages to another person. */
  write: (from: AccountName, to: AccountName, ...bodies: string[]) => writeTo(user(to), user(from), bodies),
  /** The room that the school has for files: 0 makes it full. */
  setStorageLimit: (bytes: number) => setStorageLimit(sowa, bytes),
  /** Leaves the school with just so many AI credits. */
  setCredits,
  /** Gives the school this many lessons more in the present week, and the teachers for them. */
  fillWeek,
  /** Makes the maths course this many lessons long. */
  lengthenPath,
  /** All as at a fresh start, at this time if one is given. Whoever is signed in stays so. */
  reset: (time?: string | number) => {
    dropSockets(1001);
    setClock(time);
    rebuild();
  },
});

export type Control = ReturnType<typeof createControl>;

export const controlRoutes = (control: Control) =>
  new Hono().post('/control/:name', async (c) => {
    const name = c.req.param('name');
    if (!Object.hasOwn(control, name)) return c.notFound();
    const run = control[name as keyof Control] as (...given: unknown[]) => unknown;
    const text = await c.req.text();
    return c.json((await run(...(text ? (JSON.parse(text) as unknown[]) : []))) ?? null);
  });
