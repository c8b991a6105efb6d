// A text with gaps: how it is cut into lines, what stands in the gaps, and which of it is right.

import { indentOf } from '#/content/code/text';
import { withMath } from '#/content/formulas';
import type { CorrectAnswer } from '#/learning/sessions/types';
import { isPositive } from '#/player/question/rules';
import type { ItemResult } from '#/player/question/types';

type GapSegment = (
  | { kind: 'text'; text: string }
  | { kind: 'gap'; /** Which of the response's values stands here. */ index: number }
) & {
  /** No space stands between this and what comes before it on the line. */
  glue: boolean;
};

export type GapLine = {
  /** In code, how many columns the line is moved in. */
  indent: number;
  segments: GapSegment[];
};

/** Each gap is written as its number in double square brackets. */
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

/** Prose is cut into words, so that it wraps, formulas too. Signs written right after a gap stay with it. */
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
      if (text) segments.push({ kind: 'text', text: withMath(text), glue: place === 0 && isAfterGap });
    }
    spaced = /\s$/.test(piece);
  }
  return { indent: 0, segments };
}

export const gapLines = (text: string, code: boolean): GapLine[] =>
  text.split(/\r?\n/).map(code ? codeLine : proseLine);

/** The line as a sentence, in which two gaps are two words. */
export const sentenceOf = ({ segments }: GapLine, gapAt: (gap: number) => string) =>
  segments
    .map((piece, place) => {
      const isApart = !piece.glue || (piece.kind === 'gap' && segments[place - 1]?.kind === 'gap');
      return (isApart ? ' ' : '') + (piece.kind === 'gap' ? gapAt(piece.index) : piece.text);
    })
    .join('')
    .trim();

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

function norm(text: string, caseSensitive = false): string {
  const spaced = text.trim().replace(/\s+/g, ' ');
  return caseSensitive ? spaced : spaced.toLowerCase();
}

function acceptedIn(correct: CorrectAnswer, gap: number): string[] {
  const accepted = correct.accepted?.[gap];
  if (Array.isArray(accepted)) return accepted;
  const value = correct.values?.[gap];
  return value === undefined ? [] : [value];
}

/** Null where nothing is known of the right answer. */
export function gapCorrect(correct: CorrectAnswer | null | undefined, gap: number, value: string): boolean | null {
  if (!correct) return null;
  const plain = (text: string) => norm(text, correct.caseSensitive === true);
  return acceptedIn(correct, gap).map(plain).includes(plain(value));
}

/** What is shown beside a wrong gap. */
export const rightValue = (correct: CorrectAnswer | null | undefined, gap: number): string | null =>
  correct?.values?.[gap] ?? (correct && acceptedIn(correct, gap)[0]) ?? null;

/** The "target" takes the next word of the bank. */
export type GapState = 'empty' | 'target' | 'filled' | 'ok' | 'bad';

export function gapState(gap: number, value: string, isTarget: boolean, result: ItemResult | null): GapState {
  const plain = value ? 'filled' : 'empty';
  if (!result) return !value && isTarget ? 'target' : plain;
  if (isPositive(result.result)) return 'ok';
  const right = gapCorrect(result.correct, gap, value);
  return right === null ? plain : right ? 'ok' : 'bad';
}

/** One text for each gap. */
export const gapValues = (values: readonly string[] | undefined, count: number): string[] =>
  Array.from({ length: count }, (_, gap) => values?.[gap] ?? '');

/** What a gap has, or could have, as it is shown and read out. In code a dollar sign is one. */
export const gapText = (value: string, isCode: boolean) => (isCode ? value : withMath(value));

/** "Luka 1: przecinek" */
export const gapName = (gap: number, text: string) => `Luka ${gap + 1}${text ? `: ${text}` : ', pusta'}`;

const withValue = (values: readonly string[], gap: number, value: string) =>
  values.map((old, index) => (index === gap ? value : old));

/** Puts a word into the chosen gap, or into the first empty one. */
export function fillGap(values: readonly string[], word: string, target: number | null = null): string[] {
  const isFree = target !== null && values[target] === '';
  return withValue(values, isFree ? target : values.indexOf(''), word);
}

export const clearGap = (values: readonly string[], gap: number) => withValue(values, gap, '');
export const typeIntoGap = withValue;
