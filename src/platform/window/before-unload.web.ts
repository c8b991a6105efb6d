const ask = (event: BeforeUnloadEvent) => event.preventDefault();

/** The browser asks in its own words before the page is left, by Back, a reload or a closed tab, until it is let go. */
export const askBeforeUnload: typeof import('./before-unload').askBeforeUnload = () => {
  window.addEventListener('beforeunload', ask);
  return () => window.removeEventListener('beforeunload', ask);
};
