import { onForeground } from '#/platform/app-state';
import { MAX_TIMER_MS } from '#/platform/clock';
import { remainingMs } from './time';

/** Clocks differ by a little. Nobody is cut off while the school would still take an answer. */
const GRACE_MS = 300;

/**
 * Runs once, when the time is up; gives how to call it off. Timers stand still while a phone sleeps, and none holds more
 * than some weeks: so this one looks at the clock again when it ends, and when the app comes to the foreground.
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
