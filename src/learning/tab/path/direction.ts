/** Where a row lies that is out of view: null while it is in view, or there is none. */
export function directionTo(row: number, visible: readonly number[]): 'above' | 'below' | null {
  if (row < 0 || visible.includes(row)) return null;
  return visible.length > 0 && Math.min(...visible) > row ? 'above' : 'below';
}
