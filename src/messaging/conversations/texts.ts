// How days and names are written in conversations.

import { daysBetween, fmtDayShort, fmtTime, type Instant } from '#/ui/dates';

/** Above the messages of a day. */
export function relativeDay(at: Instant, now: Instant = new Date()): string {
  const ago = daysBetween(at, now);
  return ago === 0 ? 'Dziś' : ago === 1 ? 'Wczoraj' : fmtDayShort(at);
}

/** Beside a conversation in the list: the time of today's, the day of others. */
export function listWhen(at: Instant | null | undefined, now: Instant = new Date()): string {
  if (!at) return '';
  const ago = daysBetween(at, now);
  return ago === 0 ? fmtTime(at) : ago === 1 ? 'wczoraj' : fmtDayShort(at);
}

/** Dziś 16:00 */
export const dayAndTime = (at: Instant, now: Instant) => `${relativeDay(at, now)} ${fmtTime(at)}`;

/** For a first name in the genitive. The first ending that fits decides; null for names that would come out wrong. */
const GENITIVES: readonly [ending: RegExp, replacement: string | null][] = [
  [/(?<=[kg])a$/, 'i'],
  [/(?<=si|ci|zi|ni)a$/, ''],
  [/(?<=i)a$/, 'i'],
  [/(?<=[aeiouy])ja$/, 'i'],
  [/(?<=[jl])a$/, 'i'],
  [/a$/, 'y'],

  [/(?<=[^aeiouy]i)$/, 'ego'],
  [/(?<=[^aeiouy])y$/, 'ego'],
  [/[iy]$/, null],
  [/ś$/, 'sia'],
  [/ń$/, 'nia'],
  [/ć$/, 'cia'],
  [/ź$/, 'zia'],
  [/eł$/, 'ła'],
  [/[cs]iek$/, null],
  [/ek$/, 'ka'],
  [/o$/, 'a'],
  [/(?<=nd|cp|st)er$/, 'ra'],
  [/(?<=[bcdfghjklłmnprstwzż])$/, 'a'],
];

export function firstNameGenitive(fullName: string | null | undefined): string | null {
  const [name = ''] = fullName?.trim().split(/\s+/) ?? [];
  if (!/^\p{Lu}\p{Ll}+$/u.test(name)) return null;
  const rule = GENITIVES.find(([ending]) => ending.test(name.toLowerCase()));
  return rule && rule[1] !== null ? name.replace(rule[0], rule[1]) : null;
}

/** Napisz do Ani */
export function writeToLabel(fullName: string | null | undefined): string {
  const name = firstNameGenitive(fullName);
  return `Napisz do ${name ?? 'nauczyciela'}`;
}
