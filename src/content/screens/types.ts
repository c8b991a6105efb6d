// An interactive lesson comes in fragments, and the body of each is a row of screens that students page through.
// Authors outside the app write them: whatever may be left out is optional here, and a missing list is an empty one.

export type ScreenAnchor = {
  id: string;
  screenId: string;
  /** At most one of these three; with none, the anchor marks the whole screen. Lines count from 1, steps from 0. */
  line?: number;
  step?: number;
  nodeId?: string;
};

type ScreenBase = { id: string; anchors?: ScreenAnchor[]; caption?: string };

export type TextScreen = ScreenBase & { type: 'TEXT'; markdown?: string };

export type CodeScreen = ScreenBase & {
  type: 'CODE';
  code?: string;
  language?: string;
  /** From 1. */
  highlightLines?: number[];
  /** Markdown below the code. */
  body?: string;
};

export type DiagramNode = {
  id: string;
  label: string;
  /** The cell in the grid, from 0 to 5. */
  row: number;
  col: number;
  tone?: string;
};

/** An arrow between two nodes of the same screen. */
export type DiagramEdge = { from: string; to: string; label?: string };

export type DiagramScreen = ScreenBase & {
  type: 'DIAGRAM';
  nodes?: DiagramNode[];
  edges?: DiagramEdge[];
  /** Markdown below the diagram. */
  body?: string;
};

export type TraceStep = {
  note?: string;
  /** Lines of the code that this step marks, from 1. */
  lines?: number[];
  /** The variables and what they hold by now. */
  state?: { name: string; value: string }[];
};

export type TraceScreen = ScreenBase & { type: 'TRACE'; code?: string; language?: string; steps?: TraceStep[] };

/** The app loads no media: the description stands for it. */
export type MediaScreen = ScreenBase & { type: 'MEDIA'; assetId?: string; kind?: unknown; alt?: string };

/** The server may know more types than this app; those are shown as media. */
export type FragmentScreen = TextScreen | CodeScreen | DiagramScreen | TraceScreen | MediaScreen;

export type FragmentBody = { screens?: FragmentScreen[] };

export const isDiagramScreen = (screen: FragmentScreen): screen is Extract<FragmentScreen, { type: 'DIAGRAM' }> =>
  screen.type === 'DIAGRAM';

/** Lengths count as JavaScript counts them. */
export const LIMITS = {
  screensMin: 1,
  screensMax: 12,
  markdownMax: 4000,
  codeMax: 4000,
  diagramNodesMax: 12,
  diagramEdgesMax: 20,
  nodeLabelMax: 80,
  edgeLabelMax: 80,
  gridMin: 0,
  gridMax: 5,
  traceStepsMax: 12,
  traceNoteMax: 300,
  lineMin: 1,
  stepMin: 0,
} as const;
