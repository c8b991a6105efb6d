import { createContext, use, useLayoutEffect, useState, type ReactNode } from 'react';
import { createStore, useStore } from '#/api/store';

/** What must be seen whatever is open, such as the shell's notices. */
export const TopLayerContext = createContext<ReactNode>(null);

/** The page and the sheets over it, from bottom to top. */
const windows = createStore<readonly symbol[]>([]);

/** Stands in every window, for each hides what the ones below it draw. The topmost shows the layer. */
export function TopLayer({ open = true }: { open?: boolean }) {
  const layer = use(TopLayerContext);
  const [id] = useState(Symbol);
  useLayoutEffect(() => {
    if (!open) return;
    windows.set((now) => [...now, id]);
    return () => windows.set((now) => now.filter((one) => one !== id));
  }, [open, id]);
  return useStore(windows).at(-1) === id && layer;
}
