import { useEffect, useState } from 'react';

/** The current time, new once per interval, so that texts such as "za 5 min" stay true while a screen is open. */
export function useNow(intervalMs = 30_000): Date {
  const [now, setNow] = useState(() => new Date());
  useEffect(() => {
    const timer = setInterval(() => setNow(new Date()), intervalMs);
    return () => clearInterval(timer);
  }, [intervalMs]);
  return now;
}

/** The longest wait that a timer can hold; a longer one fires at once. */
export const MAX_TIMER_MS = 2 ** 31 - 1;
