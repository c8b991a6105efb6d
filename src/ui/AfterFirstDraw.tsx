import { useDeferredValue, type ReactNode } from 'react';

/** For what nobody sees at first, such as the closed sheets of a screen: it must not hold back the screen itself. */
export function AfterFirstDraw({ children }: { children: ReactNode }) {
  return useDeferredValue(true, false) && children;
}
