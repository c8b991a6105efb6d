import { useLayoutEffect, useRef } from 'react';

const OUT_CUBIC = 'cubic-bezier(0.33, 1, 0.68, 1)';

// Moved by the browser itself, as in motion.web.tsx.
export const ProgressArc: typeof import('./ProgressArc').ProgressArc = ({ value, duration, ...circle }) => {
  const arc = useRef<SVGCircleElement>(null);
  const length = 2 * Math.PI * circle.r;
  const offset = length * (1 - value);
  const before = useRef(length);
  useLayoutEffect(() => {
    arc.current?.animate({ strokeDashoffset: [before.current, offset] }, { duration, easing: OUT_CUBIC });
    before.current = offset;
  }, [offset, duration]);
  return (
    <circle
      {...circle}
      ref={arc}
      strokeLinecap="round"
      strokeDasharray={`${length} ${length}`}
      strokeDashoffset={offset}
    />
  );
};
