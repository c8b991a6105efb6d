import type { DiagramScreen } from '#/content/screens/types';
import type { Path, Box, Point } from './shapes';

/** A diagram as its author wrote it. */
export type Diagram = Pick<DiagramScreen, 'nodes' | 'edges'>;

export type DiagramLayoutNode = Box & {
  id: string;
  label: string;
  lines: string[];
  tone?: string;
  /** Only set if a long word made the text smaller than usual. */
  fontSize?: number;
};

export type DiagramLayoutEdge = {
  from: string;
  to: string;
  /** From the edge of one node to that of the other, where the arrow's tip is. */
  points: Path;
  /** The centre of the label, or of the line if there is no label. */
  labelAt: Point;
  label?: string;
  lines?: string[];
  labelBox?: Box;
};

export type DiagramLayout = { width: number; height: number; nodes: DiagramLayoutNode[]; edges: DiagramLayoutEdge[] };
