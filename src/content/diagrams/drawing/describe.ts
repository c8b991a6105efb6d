import { sentences } from '#/ui/text/sentences';
import type { DiagramLayout } from '../layout/types';

/** A diagram for somebody who listens: its arrows one after another, then what stands alone. */
export function describe({ nodes, edges }: DiagramLayout): string {
  const labelOf = new Map(nodes.map(({ id, label }) => [id, label]));
  const arrows = edges.map(
    ({ from, to, label }) => `${labelOf.get(from)} → ${labelOf.get(to)}${label ? `: ${label.trim()}` : ''}`,
  );
  const linked = new Set(edges.flatMap(({ from, to }) => [from, to]));
  const alone = nodes.filter(({ id }) => !linked.has(id)).map(({ label }) => label);
  return sentences(...arrows, ...alone);
}
