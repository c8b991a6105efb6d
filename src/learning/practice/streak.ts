import type { Instant } from '#/ui/dates';

export type StreakCell = {
  /** Whether there was practice on this day. Null for days to come. */
  value: boolean | null;
  today: boolean;
};

const WEEKS = 5;
const HISTORY_DAYS = 7 * WEEKS;

/** Five weeks from Monday to Sunday; the last one is this week. `days` are the last 35, today at the end. */
export function streakGrid(days: readonly boolean[], today: Instant): StreakCell[][] {
  const weekday = (new Date(today).getDay() + 6) % 7;
  return Array.from({ length: WEEKS }, (_, week) =>
    Array.from({ length: 7 }, (__, day) => {
      const ago = 7 * (WEEKS - 1 - week) + weekday - day;
      return { value: ago < 0 ? null : days[HISTORY_DAYS - 1 - ago] === true, today: ago === 0 };
    }),
  );
}
