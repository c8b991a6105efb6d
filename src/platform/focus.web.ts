import { useEffect, useId } from 'react';

export const useFocusHere: typeof import('./focus').useFocusHere = () => {
  const id = useId();
  useEffect(() => {
    const title = document.getElementById(id);
    const isLost = document.activeElement === document.body;
    if (!title || !isLost) return;
    title.tabIndex = -1;
    title.style.outline = 'none';
    title.focus({ preventScroll: true });
  }, [id]);
  return id;
};
