// What lets a person into the room of one lesson: signed claims, in the form that the call SDK knows.

import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';
import { now } from '../../base/index.ts';

const LIFE_MS = 600_000;
/**
 * Made at random when the module loads, so passes from before a restart no longer open anything.
 */
const key = randomBytes(32);

export type Guest = { identity: string; name: string; room: string };

const encode = (part: object) => Buffer.from(JSON.stringify(part)).toString('base64url');
const sign = (text: string) => createHmac('sha256', key).update(text).digest();

export function passFor({ identity, name, room }: Guest): { token: string; expiresAt: number } {
  const expiresAt = now() + LIFE_MS;
  // The claim counts whole seconds, rounded down: a clock at 5,500 ms gives expiresAt 605,500 and
  // exp 605, so a pass may end up to a second before expiresAt.
  const claims = { sub: identity, name, exp: Math.floor(expiresAt / 1000), video: { room, roomJoin: true } };
  const text = `${encode({ alg: 'HS256', typ: 'JWT' })}.${encode(claims)}`;
  return { token: `${text}.${sign(text).toString('base64url')}`, expiresAt };
}

export function guestOf(token: string): Guest | null {
  const [head, claims, signature] = token.split('.');
  if (!head || !claims || !signature) return null;
  const given = Buffer.from(signature, 'base64url');
  const right = sign(`${head}.${claims}`);
  // Lengths are compared first because timingSafeEqual throws when they differ.
  if (given.length !== right.length || !timingSafeEqual(given, right)) return null;
  // Read only after the signature has matched, so this is JSON that passFor wrote itself.
  const { sub, name, exp, video } = JSON.parse(Buffer.from(claims, 'base64url').toString());
  return exp * 1000 > now() ? { identity: sub, name, room: video.room } : null;
}
