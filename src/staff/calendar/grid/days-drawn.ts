import { useEffect, useState } from 'react';

/** Drawing more lessons in one go would keep a finger waiting. */
const AT_ONCE = 100;

/**
 * How many days are drawn, from the left. A large school has hundreds of lessons in a week: its first day stands early
 * then, the others follow in a few steps, and what is pressed between them answers.
 */
export function useDaysDrawn(tiles: readonly (readonly unknown[])[]): number {
  const [drawn, setDrawn] = useState(1);
  const lessons = tiles.flat().length;
  const days = tiles.length;
  useEffect(() => {
    if (lessons <= AT_ONCE || drawn >= days) return;
    // No transition: every topic that comes in would have the step begin anew.
    const timer = setTimeout(() => setDrawn(Math.min(2 * drawn, days)));
    return () => clearTimeout(timer);
  }, [lessons, drawn, days]);

  // What stands stays when lessons are added. Only after a week without any, which may be on its way, it begins anew.
  const settled = lessons === 0 ? 1 : lessons <= AT_ONCE ? days : drawn;
  if (settled !== drawn) setDrawn(settled);
  return settled;
}
