// The teacher's entry: what it must be like, and what is added to it with one press.

import type { AiSuggestion } from './suggestion/types';
import type { GradeDraft } from './types';

export const COMMENT_MAX = 10_000;
export const EMPTY_GRADE: GradeDraft = { points: '', comment: '' };
export const QUICK_COMMENTS = [
  'Dobra robota.',
  'Popraw i oddaj jeszcze raz.',
  'Brakuje uzasadnienia.',
  'Sprawdź obliczenia.',
] as const;

/** Whole points from 0 to the most; "7,0" is 7 as well. */
export function parsePoints(text: string, max: number): number | null {
  const typed = text.trim().replace(',', '.');
  const points = /^\+?\d+(\.\d*)?$/.test(typed) ? Number(typed) : NaN;
  return Number.isInteger(points) && points <= max ? points : null;
}

/** A text of its own line, after what is there. */
export const appendComment = (comment: string, text: string) =>
  comment.trim() ? `${comment.trimEnd()}\n${text}` : text;

export const applySuggestion = (
  { points, comment }: GradeDraft,
  suggestion: Pick<AiSuggestion, 'points' | 'comment'>,
): GradeDraft => ({
  points: suggestion.points == null ? points : String(suggestion.points),
  comment: suggestion.comment ? appendComment(comment, suggestion.comment) : comment,
});
