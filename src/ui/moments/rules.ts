// What a picked date or time makes of the value in a field.

const round = (minutes: number, step: number) => Math.round(minutes / step) * step;

/** Takes the day from the pick and keeps the time of day. */
export function withDay(value: Date, picked: Date): Date {
  const next = new Date(value);
  next.setFullYear(picked.getFullYear(), picked.getMonth(), picked.getDate());
  return next;
}

/** Takes the time from the pick, rounded to the step; 23:58 may become midnight of the next day. */
export function withTime(value: Date, picked: Date, step: number): Date {
  const next = new Date(value);
  next.setHours(picked.getHours(), round(picked.getMinutes(), step), 0, 0);
  return next;
}

/** The picked minute of the day, rounded to the step: up to 1440, the end of the day. */
export const minuteOf = (picked: Date, step: number, max = Infinity) =>
  Math.min(max, picked.getHours() * 60 + round(picked.getMinutes(), step));
