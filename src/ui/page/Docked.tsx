import { createContext, use, useLayoutEffect, type ReactNode } from 'react';

/** Where a page keeps its dock: see `Screen`. */
export const DockContext = createContext<((content: ReactNode) => void) | null>(null);

/** Stands at the foot of the page, in view wherever that is scrolled to. A page has room for one. */
export function Docked({ children }: { children: ReactNode }) {
  const dock = use(DockContext);
  useLayoutEffect(() => dock?.(children), [dock, children]);
  useLayoutEffect(() => () => dock?.(null), [dock]);
  return dock ? null : children;
}
