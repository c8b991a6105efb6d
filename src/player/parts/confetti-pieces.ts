/** One piece of paper, with its whole flight. Lengths are in dp, angles in degrees. */
export type Piece = {
  x0: number;
  y0: number;
  vx: number;
  vy: number;
  rot0: number;
  vrot: number;
  w: number;
  h: number;
  /** A disc, not a strip. */
  round: boolean;
  color: string;
  /** When it starts, as a part of the whole burst. */
  delay: number;
  /** How fast its face turns. */
  spin: number;
};

type Burst = {
  width: number;
  height: number;
  colors: readonly string[];
  count: number;
  /** The middle of the burst, in parts of the window. */
  origin: { x: number; y: number };
};

/** Mulberry32: the same numbers from 0 to 1 after each start. */
export function randomFrom(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

const SEED = 46;

/** Every burst in one window looks the same. The order of the draws matters. */
export function confettiPieces({ width, height, colors, count, origin }: Burst): Piece[] {
  const draw = randomFrom(SEED);
  return Array.from({ length: count }, (_, index) => ({
    x0: width * origin.x + (draw() - 0.5) * 40,
    y0: height * origin.y + (draw() - 0.5) * 20,
    vx: (draw() - 0.5) * Math.min(width, 700) * 1.1,
    vy: -(0.35 + 0.45 * draw()) * height,
    rot0: 360 * draw(),
    vrot: (draw() - 0.5) * 900,
    w: 6 + 5 * draw(),
    h: 9 + 7 * draw(),
    round: draw() < 0.25,
    color: colors[index % colors.length] ?? 'transparent',
    delay: 0.12 * draw(),
    spin: 2 + 4 * draw(),
  }));
}

/** Where a piece is once the part `t` of the burst has passed. */
export function flightAt(piece: Piece, t: number, height: number) {
  'worklet';
  const k = Math.max(0, (t - piece.delay) / (1 - piece.delay));
  return {
    x: piece.x0 + piece.vx * k * (1 - 0.35 * k),
    y: piece.y0 + piece.vy * k + 0.75 * height * k * k,
    angle: piece.rot0 + piece.vrot * k,
    face: Math.cos(Math.PI * piece.spin * k),
    opacity: k <= 0 || k >= 1 ? 0 : Math.min(1, (1 - k) / 0.25),
  };
}
