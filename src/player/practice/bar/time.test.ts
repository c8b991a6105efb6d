import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { atDeadline, certainMs, clockLabel, formatClock, remainingMs } from './time';

/**
 * Holds the listener registered last. Unsubscribing puts an empty function back, so a later call
 * shows whether the timer really let go.
 */
let comeToForeground = () => {};
// The factory runs while the modules load, but the variable is touched only when `onForeground` is
// called, by which time it exists.
vi.mock('#/platform/app-state', () => ({
  onForeground: (listener: () => void) => {
    comeToForeground = listener;
    return () => (comeToForeground = () => {});
  },
}));

// Fractions round up: 59 001 ms count as 60 s. Negative time counts as 0.
test.each([
  [61_000, '1:01', '1 min 1 s'],
  [59_001, '1:00', '1 min 0 s'],
  [245_000, '4:05', '4 min 5 s'],
  [3_600_000, '1:00:00', '60 min 0 s'],
  [3_599_000, '59:59', '59 min 59 s'],
  [-5, '0:00', '0 s'],
])('%i ms are shown as %s and read as "%s"', (ms, shown, read) => {
  expect([formatClock(ms), clockLabel(ms)]).toEqual([shown, read]);
});

// A whole second is taken off before rounding down: 1999 ms give floor(0.999) = 0.
test.each([
  [60_000, 59_000],
  [2000, 1000],
  [1999, 0],
  [0, 0],
])('of %i ms by a clock of whole seconds, %i ms are left for certain', (ms, left) => {
  expect(certainMs(ms)).toBe(left);
});

const NOW = Date.UTC(2025, 2, 4, 12);
const DAY = 86_400_000;
const after = (ms: number) => new Date(NOW + ms).toISOString();

test.each([
  [after(5000), 2000, 3000],
  [after(-5000), 0, 0],
  ['kiedyś', 0, null],
  [undefined, 0, null],
])('until %s, by a clock %i ms ahead, %s ms are left', (deadline, offset, left) => {
  expect(remainingMs(deadline, NOW, offset)).toBe(left);
});

describe('the end of a test', () => {
  beforeEach(() => void vi.useFakeTimers({ now: NOW }));
  afterEach(() => void vi.useRealTimers());

  // The last number is the exact moment of the call: the time left plus 300 ms of grace, less the
  // lead of the other clock. A deadline 299 ms ago therefore still has 1 ms to go.
  test.each([
    ['in a minute', after(60_000), 0, 60_300],
    ['by the clock of the school', after(60_000), 10_000, 50_300],
    ['in forty days, which no timer can hold', after(40 * DAY), 0, 40 * DAY + 300],
    ['a moment ago', after(-299), 0, 1],
  ])('%s comes once, and not a moment earlier', (_, deadline, offset, ms) => {
    const run = vi.fn();
    atDeadline(deadline, offset, run);
    vi.advanceTimersByTime(ms - 1);
    expect(run).not.toHaveBeenCalled();
    vi.advanceTimersByTime(1);
    // Coming back after the end must not arm the timer again.
    comeToForeground();
    vi.advanceTimersByTime(DAY);
    expect(run).toHaveBeenCalledTimes(1);
  });

  test('that came while the phone slept is seen when the app comes back', () => {
    const run = vi.fn();
    atDeadline(after(60_000), 0, run);
    // Moves the date without running timers, as sleep does. Only the return to the foreground
    // makes the code look at the clock.
    vi.setSystemTime(NOW + DAY);
    comeToForeground();
    // The timer is armed again with a delay of 0, so it still needs a turn to fire.
    vi.advanceTimersByTime(0);
    expect(run).toHaveBeenCalledTimes(1);
  });

  test.each([
    ['unreadable', 'kiedyś'],
    ['called off', after(1000)],
  ])('that is %s never comes', (reason, deadline) => {
    const run = vi.fn();
    const stop = atDeadline(deadline, 0, run);
    if (reason === 'called off') stop();
    comeToForeground();
    vi.advanceTimersByTime(DAY);
    expect(run).not.toHaveBeenCalled();
  });
});
