import type { DiagramScreen } from '#/content/screens/types';
import type { Path, Box, Point } from './shapes';

/** What is to be laid out, as its author wrote it. */
export type Diagram = Pick<DiagramScreen, 'nodes' | 'edges'>;

export type DiagramLayoutNode = Box & {
  id: string;
  label: string;
  lines: string[];
  tone?: string;
  /** Only where a long word made it smaller than that of the geometry. */
  fontSize?: number;
};

export type DiagramLayoutEdge = {
  from: string;
  to: string;
  /** From border to border. The last one is the tip of the arrow. */
  points: Path;
  /** The centre of the label, or of the line where there is none. */
  labelAt: Point;
  label?: string;
  lines?: string[];
  labelBox?: Box;
};

export type DiagramLayout = { width: number; height: number; nodes: DiagramLayoutNode[]; edges: DiagramLayoutEdge[] };
