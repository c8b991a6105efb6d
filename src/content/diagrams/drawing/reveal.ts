// A diagram draws itself: its nodes, then arrow after arrow. One clock drives all of it, in milliseconds.

/** The ones after the ninth don't wait any longer. */
const turn = (index: number) => Math.min(index, 8);

export const REVEAL = {
  nodeDelay: (index: number) => 140 * turn(index),
  nodeDuration: 500,
  edgeDelay: (index: number) => 180 * turn(index) + 600,
  edgeDuration: 600,
  labelDelay: (index: number) => 180 * turn(index) + 900,
  labelDuration: 400,
  headDelay: (index: number) => 180 * turn(index) + 1100,
  headDuration: 300,
};

/** How far something has come, from 0 to 1. */
export function revealAt(clock: number, delay: number, duration: number): number {
  'worklet';
  return Math.min(1, Math.max(0, (clock - delay) / duration));
}

/** When the last of it stands. */
export const revealTotal = (nodes: number, edges: number) =>
  Math.max(
    nodes > 0 ? REVEAL.nodeDelay(nodes - 1) + REVEAL.nodeDuration : 0,
    edges > 0 ? REVEAL.headDelay(edges - 1) + REVEAL.headDuration : 0,
  );
