// The text of a question with gaps: each gap is its number in double square brackets.

import { indentOf } from '#/content/code/looks';

type GapSegment = (
  | { kind: 'text'; text: string }
  | { kind: 'gap'; /** Which of the answer's values stands here. */ index: number }
) & {
  /** No space stands between this and what comes before it on the line. */
  glue: boolean;
};

export type GapLine = {
  /** In code, how many columns the line is moved in. */
  indent: number;
  segments: GapSegment[];
};

const GAP = /(\[\[\d+\]\])/;

const piecesOf = (line: string) => line.split(GAP).filter(Boolean);
const gapIn = (piece: string) => ({ kind: 'gap' as const, index: Number(piece.slice(2, -2)) });

/** Code keeps its own spaces, so its pieces stand side by side. */
function codeLine(line: string): GapLine {
  const segments = piecesOf(line.replace(/^[ \t]+/, '')).map((piece, index): GapSegment =>
    GAP.test(piece) ? { ...gapIn(piece), glue: index > 0 } : { kind: 'text', text: piece, glue: true },
  );
  return { indent: indentOf(line), segments };
}

/** Prose is cut into words, so that it wraps. Signs written right after a gap stay with it. */
function proseLine(line: string): GapLine {
  const segments: GapSegment[] = [];
  let spaced = false;
  for (const piece of piecesOf(line)) {
    if (GAP.test(piece)) {
      segments.push({ ...gapIn(piece), glue: segments.length > 0 && !spaced });
      spaced = false;
      continue;
    }
    const isAfterGap = segments.length > 0;
    for (const [place, text] of piece.split(/\s+/).entries()) {
      if (text) segments.push({ kind: 'text', text, glue: place === 0 && isAfterGap });
    }
    spaced = /\s$/.test(piece);
  }
  return { indent: 0, segments };
}

export const gapLines = (text: string, code: boolean): GapLine[] =>
  text.split(/\r?\n/).map(code ? codeLine : proseLine);

const isLoneLetter = (segment: GapSegment | undefined) => segment?.kind === 'text' && /^\p{L}$/u.test(segment.text);

/** What must not part at the end of a line: a gap and its full stop, a lone letter and the next word. */
export function unbroken(segments: readonly GapSegment[]): GapSegment[][] {
  const runs: GapSegment[][] = [];
  for (const segment of segments) {
    const run = runs.at(-1);
    if (run && (segment.glue || isLoneLetter(run.at(-1)))) run.push(segment);
    else runs.push([segment]);
  }
  return runs;
}
