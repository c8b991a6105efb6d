// The path is one line through the middles of the circles, in pieces: each row draws its own from edge to edge.
export const RING = 56;
export const COLUMN = 92;
/** The least height of a row; long titles make a higher one. */
export const ROW = 84;

const HALF = RING / 2;

type Place = {
  x: number;
  /** Where the neighbours stand; null at the ends of a module. */
  prevX: number | null;
  nextX: number | null;
};

/** The ways into a circle and out of it, in SVG. Neighbours meet halfway between their circles. */
export function connectors({ x, prevX, nextX }: Place, height: number) {
  const center = x + HALF;
  const middle = height / 2;
  const joint = (neighbour: number) => (neighbour + HALF + center) / 2;
  const below = height - middle;
  return {
    into:
      prevX === null
        ? null
        : `M${joint(prevX)} 0C${joint(prevX)} ${0.55 * middle} ${center} ${0.45 * middle} ${center} ${middle}`,
    outOf:
      nextX === null
        ? null
        : `M${center} ${middle}C${center} ${middle + 0.55 * below} ${joint(nextX)} ${middle + 0.45 * below} ${joint(nextX)} ${height}`,
  };
}
