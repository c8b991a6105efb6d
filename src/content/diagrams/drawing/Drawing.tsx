import { View } from 'react-native';
import { Svg } from '#/platform/svg';
import { sentences } from '#/ui/text/sentences';
import type { DiagramCandidate } from '../fit';
import type { Box } from '../layout/shapes';
import type { DiagramLayout } from '../layout/types';
import type { RevealClock } from './Appear';
import { EdgeFigure, EdgeLabel } from './EdgeFigure';
import { NodeFigure } from './NodeFigure';

/** The diagram for screen readers: first its arrows, then the nodes without any. */
function describe({ nodes, edges }: DiagramLayout): string {
  const labelOf = new Map(nodes.map(({ id, label }) => [id, label]));
  const arrows = edges.map(
    ({ from, to, label }) => `${labelOf.get(from)} → ${labelOf.get(to)}${label ? `: ${label.trim()}` : ''}`,
  );
  const linked = new Set(edges.flatMap(({ from, to }) => [from, to]));
  const alone = nodes.filter(({ id }) => !linked.has(id)).map(({ label }) => label);
  return sentences(...arrows, ...alone);
}

type DrawingProps = Pick<DiagramCandidate, 'layout' | 'geometry'> & {
  /** What a screen reader calls it. */
  title: string;
  /** The size on the screen. */
  width: number;
  height: number;
  /** The part of the drawing to show; all of it by default. */
  window?: Box;
  markedNode?: string;
  clock?: RevealClock;
};

/** The order matters: nodes cover the ends of lines, and labels lie on top. */
export function Drawing({ layout, geometry, title, width, height, window, markedNode, clock }: DrawingProps) {
  const { nodes, edges } = layout;
  const box = window ?? { x: 0, y: 0, width: layout.width, height: layout.height };
  const shared = { geometry, clock };
  return (
    <View accessible role="img" aria-label={title} accessibilityHint={describe(layout)}>
      <Svg width={width} height={height} viewBox={`${box.x} ${box.y} ${box.width} ${box.height}`} aria-hidden>
        {edges.map((edge, index) => (
          <EdgeFigure key={index} edge={edge} index={index} {...shared} />
        ))}
        {nodes.map((node, index) => (
          <NodeFigure key={node.id} node={node} index={index} isMarked={node.id === markedNode} {...shared} />
        ))}
        {edges.map((edge, index) => (
          <EdgeLabel key={index} edge={edge} index={index} {...shared} />
        ))}
      </Svg>
    </View>
  );
}
