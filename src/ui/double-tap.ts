import { useState } from 'react';

const DOUBLE_TAP_MS = 400;

/** Tells whether a tap may be the second half of the double tap that brought up the view which asks. */
export function useIsDoubleTap(): () => boolean {
  const [shownAt] = useState(() => Date.now());
  return () => Date.now() - shownAt < DOUBLE_TAP_MS;
}
