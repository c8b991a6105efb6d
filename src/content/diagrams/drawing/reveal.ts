// Diagrams draw themselves: first the nodes, then one arrow after another. One clock in milliseconds drives it all.

/** From the ninth on, all start together. */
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

/** The progress of one part, from 0 to 1. */
export function revealAt(clock: number, delay: number, duration: number): number {
  'worklet';
  return Math.min(1, Math.max(0, (clock - delay) / duration));
}

/** When the last part is complete. */
export const revealTotal = (nodes: number, edges: number) =>
  Math.max(
    nodes > 0 ? REVEAL.nodeDelay(nodes - 1) + REVEAL.nodeDuration : 0,
    edges > 0 ? REVEAL.headDelay(edges - 1) + REVEAL.headDuration : 0,
  );
