// The school's own clock. Tests move it, so nothing in the school asks Date.now() for the time.

// It hangs in Poland, wherever the school is started.
process.env.TZ = 'Europe/Warsaw';

let aheadMs = 0;

export const now = () => Date.now() + aheadMs;
export const iso = (time: number = now()) => new Date(time).toISOString();

/** Sets the clock, which goes on from there; without a time it shows the real one again. */
export const setClock = (time?: string | number) => {
  aheadMs = time === undefined ? 0 : new Date(time).getTime() - Date.now();
};

/** A time of day some days from today: `at(1, '17:30')` is tomorrow afternoon. */
export function at(days: number, time: string): string {
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  const date = new Date(now());
  date.setDate(date.getDate() + days);
  date.setHours(hours, minutes, 0, 0);
  return date.toISOString();
}

export const minutesAgo = (minutes: number) => iso(now() - minutes * 60_000);
