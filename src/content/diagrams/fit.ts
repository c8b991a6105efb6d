// Fits a diagram to the screen's width: there are eight possible layouts, and the most spacious one that fits is drawn.

import {
  DIAGRAM_COMPACT_GEOMETRY,
  DIAGRAM_GEOMETRY,
  DIAGRAM_NARROW_GEOMETRY,
  DIAGRAM_TIGHT_GEOMETRY,
  type DiagramGeometry,
} from './layout/geometry';
import { planDiagram } from './layout/layout';
import { sizeDiagram, transposeDiagram, type SizedDiagram } from './layout/sizing';
import { estimateTextWidth } from './layout/text';
import type { Diagram, DiagramLayout } from './layout/types';

export type DiagramCandidate = {
  geometry: DiagramGeometry;
  layout: DiagramLayout;
  /** The width the layout needs at least. Quick to compute. */
  leastWidth: number;
  /** The width before overlapping labels get more room. Slower, but still quicker than the full layout. */
  draftWidth: number;
  /** Rows and columns are swapped. */
  turned: boolean;
};

export type DiagramFit = DiagramCandidate & {
  scale: number;
  /** It is still wider than the screen. */
  scrolls: boolean;
};

/** Smaller text would be unreadable, so the diagram scrolls instead. */
const MIN_DIAGRAM_FONT = 11;
const DIAGRAM_MAX_SCALE = 1.2;

const once = <Made extends object>(make: () => Made) => {
  let made: Made | undefined;
  return () => (made ??= make());
};

function candidate(geometry: DiagramGeometry, turned: boolean, sized: () => SizedDiagram): DiagramCandidate {
  const plan = once(() => planDiagram(sized(), geometry));
  const draft = once(() => plan().layOut());
  const layout = once(() => plan().makeRoom(draft()));
  return {
    geometry,
    turned,
    get leastWidth() {
      return plan().leastWidth;
    },
    get draftWidth() {
      return draft().width;
    },
    get layout() {
      return layout();
    },
  };
}

/** The best layouts first. They don't depend on the screen, and are computed lazily: most diagrams need one or two. */
export function diagramCandidates(
  diagram: Diagram,
  measure = estimateTextWidth,
): [DiagramCandidate, ...DiagramCandidate[]] {
  const inBothWays = (geometry: DiagramGeometry) => {
    const sized = once(() => sizeDiagram(diagram, geometry, measure));
    return [candidate(geometry, false, sized), candidate(geometry, true, () => transposeDiagram(sized()))] as const;
  };
  const [roomy, roomyTurned] = inBothWays(DIAGRAM_GEOMETRY);
  const [compact, compactTurned] = inBothWays(DIAGRAM_COMPACT_GEOMETRY);
  const [narrow, narrowTurned] = inBothWays(DIAGRAM_NARROW_GEOMETRY);
  return [roomy, compact, narrow, roomyTurned, compactTurned, narrowTurned, ...inBothWays(DIAGRAM_TIGHT_GEOMETRY)];
}

type Candidates = Readonly<ReturnType<typeof diagramCandidates>>;

const known = new WeakMap<Diagram, Candidates>();

/** Computes the layouts of a diagram only once, however often it is drawn. */
export function knownCandidates(diagram: Diagram): Candidates {
  const candidates = known.get(diagram) ?? diagramCandidates(diagram);
  known.set(diagram, candidates);
  return candidates;
}

/** Picks the first layout that fits, slightly enlarged if there is room, or else the one with the largest text. */
export function pickFit(candidates: Candidates, width = 0, maxScale = DIAGRAM_MAX_SCALE): DiagramFit {
  if (width <= 0) return { ...candidates[0], scale: 1, scrolls: false };
  const fitting = candidates.find(
    (one) => one.leastWidth <= width && one.draftWidth <= width && one.layout.width <= width,
  );
  if (fitting) return { ...fitting, scale: Math.min(maxScale, width / fitting.layout.width), scrolls: false };

  const fontAt = (drawn: number, { geometry }: DiagramCandidate) => (width / drawn) * geometry.fontSize;
  const fontOf = (one: DiagramCandidate) => fontAt(one.draftWidth, one);
  // Starts with the densest, so that most others are ruled out without a layout.
  const clearest = candidates.reduceRight((best, next) =>
    fontAt(next.leastWidth, next) >= fontOf(best) && fontOf(next) >= fontOf(best) ? next : best,
  );
  const whole = width / clearest.layout.width;
  const smallest = MIN_DIAGRAM_FONT / clearest.geometry.fontSize;
  return { ...clearest, scale: Math.max(whole, smallest), scrolls: whole < smallest };
}

/** For people with a larger font size: picks a denser layout and enlarges all of it. */
export function pickLargeFit(candidates: Candidates, width: number, fontScale: number): DiagramFit {
  const fit = pickFit(candidates, width / fontScale);
  return { ...fit, scale: fit.scale * fontScale };
}
