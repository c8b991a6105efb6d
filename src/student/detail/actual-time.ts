// When a lesson really took place, by who was in its room.

import type { LiveSession } from '#/live/api';
import { fmtTime, type Instant } from '#/ui/dates';

export type ActualLessonTime = { start: Date; end: Date | null; range: string; minutes: number; ongoing: boolean };

const timesOf = (instants: readonly (string | null)[]) =>
  instants.map((at) => Date.parse(at ?? '')).filter(Number.isFinite);

/** 10:02–10:58, or 10:02–… while it goes on. */
export const actualRange = (start?: Instant | null, end?: Instant | null) =>
  start ? `${fmtTime(start)}–${end ? fmtTime(end) : '…'}` : null;

export function actualLessonTime(session: LiveSession | null | undefined, now = new Date()): ActualLessonTime | null {
  const attendance = session?.attendance ?? [];
  const joined = timesOf(attendance.map(({ joinedAt }) => joinedAt));
  if (joined.length === 0) return null;
  const start = new Date(Math.min(...joined));
  const left = timesOf(attendance.map(({ leftAt }) => leftAt));
  const isOver = attendance.every(({ leftAt }) => leftAt) && left.length > 0;
  const end = isOver ? new Date(Math.max(...left)) : null;
  return {
    start,
    end,
    range: actualRange(start, end) ?? '',
    minutes: Math.max(0, Math.round(((end ?? now).getTime() - start.getTime()) / 60_000)),
    ongoing: end === null,
  };
}
