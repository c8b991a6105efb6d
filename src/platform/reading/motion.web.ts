import { useSyncExternalStore } from 'react';

// Asked of the browser itself, so that the login needs no Reanimated.
const setting = globalThis.matchMedia?.('(prefers-reduced-motion: reduce)');

const subscribe = (listener: () => void) => {
  setting?.addEventListener('change', listener);
  return () => setting?.removeEventListener('change', listener);
};
const isReduced = () => setting?.matches ?? false;

export const useReducedMotion: typeof import('./motion').useReducedMotion = () =>
  useSyncExternalStore(subscribe, isReduced);
