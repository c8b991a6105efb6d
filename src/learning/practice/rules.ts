// The day's goal and the streak: how far the student is, and what is said of it.

import type { Instant } from '#/ui/dates';
import { daysLabel } from '../plurals';
import type { SessionSummary } from '../sessions/types';
import type { DailyGoal } from './types';

export function streakLine({ days, extendedToday }: SessionSummary['streak']): string {
  if (days <= 0) return 'Zacznij serię — wróć jutro do nauki.';
  if (extendedToday && days === 1) return 'Pierwszy dzień serii. Wróć jutro!';
  return `Seria: ${daysLabel(days)}.${extendedToday ? ' Tak trzymaj!' : ''}`;
}

export function goalLine({ goal, done }: DailyGoal): string {
  const left = goal - done;
  if (left <= 0) return 'Cel dnia zrobiony';
  return left === 1 ? 'Jeszcze 1 sesja do celu' : `Jeszcze ${left} sesje do celu`;
}

export type StreakCell = {
  /** Whether there was practice on this day. Null for days to come. */
  value: boolean | null;
  today: boolean;
};

const WEEKS = 5;
const HISTORY_DAYS = 7 * WEEKS;

/** Five weeks from Monday to Sunday; the last one is this week. `days` are the last 35, today at the end. */
export function streakGrid(days: readonly boolean[], today: Instant = new Date()): StreakCell[][] {
  const weekday = (new Date(today).getDay() + 6) % 7;
  return Array.from({ length: WEEKS }, (_, week) =>
    Array.from({ length: 7 }, (__, day) => {
      const ago = 7 * (WEEKS - 1 - week) + weekday - day;
      return { value: ago < 0 ? null : days[HISTORY_DAYS - 1 - ago] === true, today: ago === 0 };
    }),
  );
}

/** How much of the goal is reached, from 0 to 1. */
export const goalProgress = (daily: DailyGoal | null | undefined) =>
  daily && daily.goal > 0 ? Math.min(1, Math.max(0, daily.done / daily.goal)) : 0;
