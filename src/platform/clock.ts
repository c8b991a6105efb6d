import { useEffect, useState, useSyncExternalStore } from 'react';
import { onForeground } from './app-state';

/** The current time, new once per interval, so that texts such as "za 5 min" stay true while a screen is open. */
export function useNow(intervalMs = 30_000): Date {
  const [now, setNow] = useState(() => new Date());
  useEffect(() => {
    const timer = setInterval(() => setNow(new Date()), intervalMs);
    return () => clearInterval(timer);
  }, [intervalMs]);
  return now;
}

const timed = new Set<() => void>();
const tellAll = () => timed.forEach((tell) => tell());
let stopClock: () => void;

function startClock() {
  const timer = setInterval(tellAll, 30_000);
  // Out of sight, timers may have stood still.
  const stopListening = onForeground(tellAll);
  return () => {
    clearInterval(timer);
    stopListening();
  };
}

/** One timer for all who ask, and none while nobody does. */
function everyHalfMinute(tell: () => void) {
  if (timed.size === 0) stopClock = startClock();
  timed.add(tell);
  return () => {
    timed.delete(tell);
    if (timed.size === 0) stopClock();
  };
}

/** What a rule says at the present time. A view of which there are hundreds draws again only once that changes. */
export const useTimed = <T extends string | number | boolean>(rule: (now: Date) => T): T =>
  useSyncExternalStore(everyHalfMinute, () => rule(new Date()));

/** The longest wait that a timer can hold; a longer one fires at once. */
export const MAX_TIMER_MS = 2 ** 31 - 1;
