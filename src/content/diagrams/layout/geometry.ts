/** All sizes of a diagram, in units of the drawing, which is later scaled as a whole. */
export type DiagramGeometry = {
  fontSize: number;
  lineHeight: number;
  nodePadX: number;
  nodePadY: number;
  minNodeWidth: number;
  /** Labels wrap at this width. A long word may exceed it a little. */
  maxNodeWidth: number;
  minNodeHeight: number;
  labelFontSize: number;
  labelLineHeight: number;
  labelPadX: number;
  labelPadY: number;
  maxLabelWidth: number;
  gapX: number;
  gapY: number;
  padding: number;
  /** Length and width of an arrow head. */
  arrow: number;
};

/** How far two opposite arrows are from the line between them. */
export const TWO_WAY_SHIFT = 5;
/** How far a label next to its arrow is from it. */
export const BESIDE_LINE = 4;

export const DIAGRAM_GEOMETRY: DiagramGeometry = {
  fontSize: 15,
  lineHeight: 19,
  nodePadX: 16,
  nodePadY: 11,
  minNodeWidth: 120,
  maxNodeWidth: 184,
  minNodeHeight: 52,
  labelFontSize: 13.5,
  labelLineHeight: 17,
  labelPadX: 8,
  labelPadY: 4,
  maxLabelWidth: 140,
  gapX: 60,
  gapY: 50,
  padding: 14,
  arrow: 11,
};

export const DIAGRAM_COMPACT_GEOMETRY: DiagramGeometry = {
  fontSize: 14,
  lineHeight: 18,
  nodePadX: 12,
  nodePadY: 9,
  minNodeWidth: 96,
  maxNodeWidth: 164,
  minNodeHeight: 44,
  labelFontSize: 13,
  labelLineHeight: 16,
  labelPadX: 7,
  labelPadY: 3,
  maxLabelWidth: 124,
  gapX: 40,
  gapY: 40,
  padding: 10,
  arrow: 9,
};

export const DIAGRAM_NARROW_GEOMETRY: DiagramGeometry = {
  fontSize: 14,
  lineHeight: 18,
  nodePadX: 10,
  nodePadY: 8,
  minNodeWidth: 80,
  maxNodeWidth: 120,
  minNodeHeight: 42,
  labelFontSize: 12.5,
  labelLineHeight: 15,
  labelPadX: 5,
  labelPadY: 3,
  maxLabelWidth: 100,
  gapX: 28,
  gapY: 34,
  padding: 6,
  arrow: 8,
};

export const DIAGRAM_TIGHT_GEOMETRY: DiagramGeometry = {
  fontSize: 13,
  lineHeight: 16,
  nodePadX: 6,
  nodePadY: 6,
  minNodeWidth: 52,
  maxNodeWidth: 80,
  minNodeHeight: 36,
  labelFontSize: 12,
  labelLineHeight: 14,
  labelPadX: 4,
  labelPadY: 2,
  maxLabelWidth: 80,
  gapX: 12,
  gapY: 26,
  padding: 2,
  arrow: 7,
};
