/*
 * Checks passFor and guestOf against each other: a fresh pass gives back its guest, while changed
 * claims, text that is no pass and a pass past its time give null.
 */
import { afterEach, expect, test } from 'vitest';
import { setClock } from '../../base/clock.ts';
import { guestOf, passFor } from './pass.ts';

afterEach(() => setClock());

test('a pass opens one room for one person, for ten minutes', () => {
  const guest = { identity: 'zofia', name: 'Zofia', room: 'lekcja' };
  const { token, expiresAt } = passFor(guest);
  const [head, , signature] = token.split('.');
  // These claims run out far in the future, so it is the signature that must turn them down.
  const forged = Buffer.from(JSON.stringify({ sub: 'kacper', exp: 9e9, video: { room: 'lekcja' } }));
  expect(guestOf(token)).toEqual(guest);
  expect(guestOf(`${head}.${forged.toString('base64url')}.${signature}`)).toBeNull();
  expect(guestOf('demo')).toBeNull();
  setClock(expiresAt + 1000);
  expect(guestOf(token)).toBeNull();
});
