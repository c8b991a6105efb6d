// The time that a test has left, by the server's clock.

/** `offsetMs` is how far the server's clock is ahead of the device's. Null where no readable end is set. */
export function remainingMs(deadlineAt: string | undefined, now: number, offsetMs = 0): number | null {
  const end = Date.parse(deadlineAt ?? '');
  return Number.isNaN(end) ? null : Math.max(0, end - (now + offsetMs));
}

/**
 * The whole seconds that are left for certain. The server tells its time without fractions: its clock may be up to a
 * second ahead of what it says, and an answer that is saved in the last second shown has to arrive.
 */
export const certainMs = (ms: number) => Math.max(0, 1000 * Math.floor(ms / 1000 - 1));

const secondsOf = (ms: number) => Math.ceil(Math.max(0, ms) / 1000);
const twoDigits = (n: number) => String(n).padStart(2, '0');

/** 4:05, 1:02:03 */
export function formatClock(ms: number): string {
  const seconds = secondsOf(ms);
  const [hours, minutes, rest] = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, twoDigits(seconds % 60)];
  return hours > 0 ? `${hours}:${twoDigits(minutes)}:${rest}` : `${minutes}:${rest}`;
}

/** For those who have it read out: 4 min 5 s. */
export function clockLabel(ms: number): string {
  const seconds = secondsOf(ms);
  const minutes = Math.floor(seconds / 60);
  return `${minutes > 0 ? `${minutes} min ` : ''}${seconds % 60} s`;
}
