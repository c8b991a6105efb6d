import { useEffect, useRef, useState } from 'react';

/** By then a sheet has opened, and what loads quickly is there. */
const SETTLE_MS = 500;

/**
 * How high the body of a sheet is once it has come to rest. What loads later scrolls: if the sheet grew with it,
 * everything would move up under the finger. Another `shown` may take as much room as it needs.
 */
export function useRestingHeight(shown: string | undefined) {
  const height = useRef(0);
  const [rest, setRest] = useState<{ shown: string; height: number } | null>(null);

  useEffect(() => {
    if (shown === undefined) return;
    const timer = setTimeout(() => setRest({ shown, height: height.current }), SETTLE_MS);
    return () => clearTimeout(timer);
  }, [shown]);

  return {
    // A slow phone may not have laid out anything by then: its sheet would stay shut for good.
    maxHeight: (rest?.shown === shown && rest?.height) || undefined,
    measure: (measured: number) => {
      height.current = measured;
    },
  };
}
