/** Whether one more such piece can be taken. */
export const isLeft = (pool: readonly string[], used: readonly string[], piece: string) =>
  pool.filter((one) => one === piece).length > used.filter((one) => one === piece).length;

/** Which pieces of a pool stand in the answer. Equal pieces are taken in the order of the pool. */
export function usedFlags(pool: readonly string[], used: readonly string[]): boolean[] {
  const left = used.filter(Boolean);
  return pool.map((piece) => {
    const place = left.indexOf(piece);
    if (place >= 0) left.splice(place, 1);
    return place >= 0;
  });
}
