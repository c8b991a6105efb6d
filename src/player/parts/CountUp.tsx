import { useEffect, useState } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { Text, useFontScale, useReducedMotion } from '#/ui';

type CountUpProps = {
  value: number;
  prefix?: string;
  /** In milliseconds, as is `duration`. */
  delay?: number;
  duration?: number;
  maxFontSizeMultiplier?: number;
  style?: StyleProp<TextStyle>;
};

/** A number that runs up to its value, fast at first. */
export function CountUp({ value, prefix = '', delay = 250, duration = 900, ...look }: CountUpProps) {
  const reduced = useReducedMotion();
  const [shown, show] = useState(0);
  useEffect(() => {
    if (reduced) return;
    const start = performance.now() + delay;
    let frame = requestAnimationFrame(function count() {
      const done = Math.min(1, Math.max(0, (performance.now() - start) / duration));
      show(Math.round(value * (1 - (1 - done) ** 3)));
      if (done < 1) frame = requestAnimationFrame(count);
    });
    return () => cancelAnimationFrame(frame);
  }, [value, delay, duration, reduced]);

  return (
    <Text tone="inherit" aria-label={prefix + value} {...look}>
      {prefix}
      {reduced ? value : shown}
    </Text>
  );
}

/** For a ring around such a number: it grows with the texts in it, as long as it leaves room for others. */
export const useRingGrowth = (most: number) => Math.min(most, Math.max(1, useFontScale()));
