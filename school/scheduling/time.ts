/*
 * Does the arithmetic on times that planning, seeding and the list of things to do share. Times
 * come in as strings and are parsed for each call, with no state kept. Minutes are added to the
 * instant itself, while days and weeks follow the local calendar.
 */
import type { Term } from '#/scheduling/terms/types.ts';
import { iso } from '../base/index.ts';

const MINUTE_MS = 60_000;

export const plusMinutes = (time: string, minutes: number) => iso(Date.parse(time) + minutes * MINUTE_MS);

export const minutesBetween = (from: string, to: string) => (Date.parse(to) - Date.parse(from)) / MINUTE_MS;

/** The same time of day some days on, also across a change of summer time. */
export function plusDays(time: string, days: number): string {
  const date = new Date(time);
  date.setDate(date.getDate() + days);
  return date.toISOString();
}

/**
 * Rounded because a day with a clock change has 23 or 25 hours: 23 / 24 still has to give 1.
 */
export const daysBetween = (from: string, to: string) =>
  Math.round((new Date(to).setHours(0, 0, 0, 0) - new Date(from).setHours(0, 0, 0, 0)) / (1440 * MINUTE_MS));

/**
 * Shifts the weekday so that Monday is 0 and Sunday 6, which puts a Sunday in the week before it.
 */
const mondayOf = (time: string) => plusDays(time, -((new Date(time).getDay() + 6) % 7));

/** Between the calendar weeks of two times. */
export const weeksBetween = (from: string, to: string) => daysBetween(mondayOf(from), mondayOf(to)) / 7;

/**
 * Lessons that only touch, one ending at 17:00 and one starting then, don't overlap.
 */
export const overlap = (a: Term, b: Term) =>
  Date.parse(a.startsAt) < Date.parse(b.endsAt) && Date.parse(b.startsAt) < Date.parse(a.endsAt);

const words = new Intl.DateTimeFormat('pl-PL', {
  weekday: 'long',
  day: 'numeric',
  month: 'long',
  hour: '2-digit',
  minute: '2-digit',
});

/** wtorek, 4 marca 17:00 */
export const inWords = (time: string) => words.format(new Date(time));
