import { DAY_MS } from '#/ui/dates';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;

/** How long ago: teraz, 5 min, 3 godz., wczoraj, 4 dni. */
export function ageLabel(at: string, now: number): string {
  const age = Math.max(0, now - Date.parse(at));
  if (age < MINUTE_MS) return 'teraz';
  if (age < HOUR_MS) return `${Math.floor(age / MINUTE_MS)} min`;
  if (age < DAY_MS) return `${Math.floor(age / HOUR_MS)} godz.`;
  return age < 2 * DAY_MS ? 'wczoraj' : `${Math.floor(age / DAY_MS)} dni`;
}
