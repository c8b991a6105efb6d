// An interactive lesson consists of fragments, and the body of each is a list of screens that students page through.
// Authors write them outside the app, so anything they may leave out is optional here. A missing list counts as empty.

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

/** An arrow between two nodes. */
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
  /** The values of the variables after this step. */
  state?: { name: string; value: string }[];
};

export type TraceScreen = ScreenBase & { type: 'TRACE'; code?: string; language?: string; steps?: TraceStep[] };

/** The app doesn't load media; it shows the description instead. */
export type MediaScreen = ScreenBase & { type: 'MEDIA'; assetId?: string; kind?: unknown; alt?: string };

/** The service may send types that this app doesn't know. They are shown as media. */
export type FragmentScreen = TextScreen | CodeScreen | DiagramScreen | TraceScreen | MediaScreen;

export type FragmentBody = { screens?: FragmentScreen[] };

export const isDiagramScreen = (screen: FragmentScreen): screen is Extract<FragmentScreen, { type: 'DIAGRAM' }> =>
  screen.type === 'DIAGRAM';

/** Lengths are measured like JavaScript's `length`. */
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
