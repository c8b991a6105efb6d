// Somebody who was invited a moment ago signs in before the school knows them: the account is read again a few times.

import { useEffect, useEffectEvent, useState } from 'react';
import { createStore, useStore } from '#/api/store';

const ACTIVATION_ATTEMPTS = 3;
const ACTIVATION_WAIT_MS = 2000;

// Each attempt reloads the session, and a spinner replaces the screen meanwhile. So the count lives outside it.
const attemptsMade = createStore(0);

/** For the next person who signs in. */
export const resetActivation = () => attemptsMade.set(0);

/** Gives whether the attempts have ended without a school. */
export function useActivation(refresh: () => Promise<unknown>): boolean {
  const attempts = useStore(attemptsMade);
  const [gaveUp, setGaveUp] = useState(false);

  const next = useEffectEvent(async () => {
    if (attempts === ACTIVATION_ATTEMPTS) return setGaveUp(true);
    await refresh().catch(() => {});
    attemptsMade.set(attempts + 1);
  });
  useEffect(() => {
    const timer = setTimeout(() => void next(), attempts === 0 ? 0 : ACTIVATION_WAIT_MS);
    return () => clearTimeout(timer);
  }, [attempts]);

  return gaveUp;
}
