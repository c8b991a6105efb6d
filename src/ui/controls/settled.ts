import { useEffect, useState } from 'react';

/** How long a finger is on its way to what it has seen. */
const ON_ITS_WAY_MS = 800;

/**
 * For controls that write at a press, and that come to another one's place by themselves: when a lesson ends, or
 * somebody else acts. False for the moment in which a press would be meant for what stood there. `shown` names what
 * stands there now, `step` what the person has opened.
 */
export function useSettled(shown: string, step = ''): boolean {
  const [known, setKnown] = useState({ shown, step });
  const isSettled = known.shown === shown || known.step !== step;
  if (known.step !== step) setKnown({ shown, step });
  useEffect(() => {
    if (isSettled) return;
    const timer = setTimeout(() => setKnown({ shown, step }), ON_ITS_WAY_MS);
    return () => clearTimeout(timer);
  }, [isSettled, shown, step]);
  return isSettled;
}
