import { useLayoutEffect, useRef } from 'react';

/**
 * The value of a control whose taps build on each other. On a slow phone several come before the first of them is drawn,
 * so each starts from what the one before has made, not from what is seen.
 */
export function useLatest<T>(value: T, onChange?: (next: T) => void) {
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  });
  return {
    now: () => latest.current,
    set: (next: T) => {
      latest.current = next;
      onChange?.(next);
    },
  };
}
