// How a diagram meets the width of the screen: it is laid out in eight ways, and the roomiest that fits is drawn.

import {
  DIAGRAM_COMPACT_GEOMETRY,
  DIAGRAM_GEOMETRY,
  DIAGRAM_NARROW_GEOMETRY,
  DIAGRAM_TIGHT_GEOMETRY,
  type DiagramGeometry,
} from './layout/geometry';
import { planDiagram } from './layout/layout';
import { sizeDiagram, turn, type SizedDiagram } from './layout/sizing';
import { estimateTextWidth } from './layout/text';
import type { Diagram, DiagramLayout } from './layout/types';

export type DiagramCandidate = {
  geometry: DiagramGeometry;
  layout: DiagramLayout;
  /** Known without a layout, which takes longer. */
  leastWidth: number;
  /** Known before labels that cover each other get more room, which takes longer still. */
  draftWidth: number;
  /** Its rows are the diagram's columns. */
  turned: boolean;
};

export type DiagramFit = DiagramCandidate & {
  scale: number;
  /** Still wider than the screen. */
  scrolls: boolean;
};

/** Smaller letters can't be read: the diagram scrolls instead. */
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

/** The best first. They don't depend on the width of the screen, and most diagrams need only one or two of them. */
export function diagramCandidates(
  diagram: Diagram,
  measure = estimateTextWidth,
): [DiagramCandidate, ...DiagramCandidate[]] {
  const inBothWays = (geometry: DiagramGeometry) => {
    const sized = once(() => sizeDiagram(diagram, geometry, measure));
    return [candidate(geometry, false, sized), candidate(geometry, true, () => turn(sized()))] as const;
  };
  const [roomy, roomyTurned] = inBothWays(DIAGRAM_GEOMETRY);
  const [compact, compactTurned] = inBothWays(DIAGRAM_COMPACT_GEOMETRY);
  const [narrow, narrowTurned] = inBothWays(DIAGRAM_NARROW_GEOMETRY);
  return [roomy, compact, narrow, roomyTurned, compactTurned, narrowTurned, ...inBothWays(DIAGRAM_TIGHT_GEOMETRY)];
}

type Candidates = Readonly<ReturnType<typeof diagramCandidates>>;

const known = new WeakMap<Diagram, Candidates>();

/** The same ones for as long as the diagram is the same, whoever draws it. */
export function knownCandidates(diagram: Diagram): Candidates {
  const candidates = known.get(diagram) ?? diagramCandidates(diagram);
  known.set(diagram, candidates);
  return candidates;
}

/** The first that fits, a little enlarged where there is room; else the one whose letters stay the largest. */
export function pickFit(candidates: Candidates, width = 0, maxScale = DIAGRAM_MAX_SCALE): DiagramFit {
  if (width <= 0) return { ...candidates[0], scale: 1, scrolls: false };
  const fitting = candidates.find(
    (one) => one.leastWidth <= width && one.draftWidth <= width && one.layout.width <= width,
  );
  if (fitting) return { ...fitting, scale: Math.min(maxScale, width / fitting.layout.width), scrolls: false };

  const fontAt = (drawn: number, { geometry }: DiagramCandidate) => (width / drawn) * geometry.fontSize;
  const fontOf = (one: DiagramCandidate) => fontAt(one.draftWidth, one);
  // From the densest on: most of the others need no layout to be ruled out.
  const clearest = candidates.reduceRight((best, next) =>
    fontAt(next.leastWidth, next) >= fontOf(best) && fontOf(next) >= fontOf(best) ? next : best,
  );
  const whole = width / clearest.layout.width;
  const smallest = MIN_DIAGRAM_FONT / clearest.geometry.fontSize;
  return { ...clearest, scale: Math.max(whole, smallest), scrolls: whole < smallest };
}

/** For somebody who reads larger letters: a denser drawing, and then all of it as much larger. */
export function pickLargeFit(candidates: Candidates, width: number, fontScale: number): DiagramFit {
  const fit = pickFit(candidates, width / fontScale);
  return { ...fit, scale: fit.scale * fontScale };
}
