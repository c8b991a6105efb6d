// The time that a test has left, by the school's clock.

import type { PracticeSession } from '#/learning/sessions/types';
import { onForeground } from '#/platform/app-state';
import { MAX_TIMER_MS } from '#/platform/clock';
import { twoDigits } from '#/ui/dates';

/** `offsetMs` is how far the school's clock is ahead of the device's. Null where no readable end is set. */
export function remainingMs(deadlineAt: string | undefined, now: number, offsetMs = 0): number | null {
  const end = Date.parse(deadlineAt ?? '');
  return Number.isNaN(end) ? null : Math.max(0, end - (now + offsetMs));
}

/**
 * The whole seconds that are left for certain. The school tells its time without fractions: its clock may be up to a
 * second ahead of what it says, and a response that is saved in the last second shown has to arrive.
 */
export const certainMs = (ms: number) => Math.max(0, 1000 * Math.floor(ms / 1000 - 1));

/** Whether a test still shows some time, or has no end. */
export function hasTimeLeft({ deadlineAt, clockOffsetMs }: Pick<PracticeSession, 'deadlineAt' | 'clockOffsetMs'>) {
  const left = remainingMs(deadlineAt, Date.now(), clockOffsetMs);
  return left === null || certainMs(left) > 0;
}

const secondsOf = (ms: number) => Math.ceil(Math.max(0, ms) / 1000);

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

/** Clocks differ by a little. Nobody is cut off while the school would still take a response. */
const GRACE_MS = 300;

/**
 * Calls `run` once, when the time is up; returns how to call it off. Timers stand still while a phone sleeps, and none
 * lasts more than some weeks: so this one looks at the clock again when it ends, and when the app comes back.
 */
export function atDeadline(deadlineAt: string | undefined, offsetMs: number | undefined, run: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const arm = () => {
    clearTimeout(timer);
    const left = remainingMs(deadlineAt, Date.now() - GRACE_MS, offsetMs);
    if (left === null) return;
    timer = setTimeout(left > 0 ? arm : end, Math.min(left, MAX_TIMER_MS));
  };
  const stopListening = onForeground(arm);
  const stop = () => {
    stopListening();
    clearTimeout(timer);
  };
  const end = () => {
    stop();
    run();
  };
  arm();
  return stop;
}
