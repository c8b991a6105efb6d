import { useEffect } from 'react';

// The browser then asks in its own words before the page is left, by Back, a reload or a closed tab.
const ask = (event: BeforeUnloadEvent) => event.preventDefault();

export const useUnsavedInput: typeof import('./unsaved').useUnsavedInput = (unsaved) => {
  useEffect(() => {
    if (!unsaved) return;
    window.addEventListener('beforeunload', ask);
    return () => window.removeEventListener('beforeunload', ask);
  }, [unsaved]);
};
