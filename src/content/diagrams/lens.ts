// Which part of a large drawing a frame on the screen shows.

import type { Box, Point } from './layout/shapes';

export type Size = Pick<Box, 'width' | 'height'>;

/** The point of the drawing in the middle of the frame, and the scale it is drawn at. */
export type Lens = Point & { scale: number };

const MARGIN = 16;

const clamp = (value: number, from: number, to: number) => Math.min(to, Math.max(from, value));

/** For one axis. A drawing that is smaller than the frame is centred. */
function settle(at: number, drawing: number, frame: number, scale: number) {
  const margin = MARGIN / scale;
  const half = frame / scale / 2;
  return half >= drawing / 2 + margin ? drawing / 2 : clamp(at, half - margin, drawing + margin - half);
}

/** Keeps people from moving past the edge of the drawing. */
export const keepInView = ({ x, y, scale }: Lens, drawing: Size, frame: Size): Lens => ({
  x: settle(x, drawing.width, frame.width, scale),
  y: settle(y, drawing.height, frame.height, scale),
  scale,
});

/** Moves by a distance on the screen. */
export const pan = ({ x, y, scale }: Lens, by: Point): Lens => ({ x: x - by.x / scale, y: y - by.y / scale, scale });

/** The scale at which the whole drawing fits into the frame. */
export const wholeScale = (drawing: Size, frame: Size) =>
  Math.min((frame.width - 2 * MARGIN) / drawing.width, (frame.height - 2 * MARGIN) / drawing.height);

type Limits = { smallest: number; largest: number };

/** The point under `focus`, measured from the middle of the frame, stays where it is. */
export function zoom(lens: Lens, factor: number, focus: Point, { smallest, largest }: Limits): Lens {
  const scale = clamp(lens.scale * factor, smallest, largest);
  const moved = 1 / lens.scale - 1 / scale;
  return { x: lens.x + focus.x * moved, y: lens.y + focus.y * moved, scale };
}

/** The visible part of the drawing. */
export function windowOf({ x, y, scale }: Lens, frame: Size): Box {
  const [width, height] = [frame.width / scale, frame.height / scale];
  return { x: x - width / 2, y: y - height / 2, width, height };
}
