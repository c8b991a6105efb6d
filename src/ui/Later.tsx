import { useEffect, useState, type ReactNode } from 'react';

/** By then a screen has drawn itself, and what it asked the school for. */
const ONCE_QUIET_MS = 1000;

type LaterProps = {
  /** Somebody asks for it already. */
  wanted: boolean;
  children: ReactNode;
};

/**
 * Keeps work from the start of a screen: what nobody sees yet, such as its closed sheets, is drawn once all is quiet.
 */
export function Later({ wanted, children }: LaterProps) {
  const [isTime, setTime] = useState(wanted);
  if (wanted && !isTime) setTime(true);
  useEffect(() => {
    const timer = setTimeout(() => setTime(true), ONCE_QUIET_MS);
    return () => clearTimeout(timer);
  }, []);
  return isTime && children;
}
