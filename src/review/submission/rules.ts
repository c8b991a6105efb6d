// What makes a grade, and what the AI's suggestion for one offers and costs.

import { plural } from '#/ui/dates';
import type { AiEstimate, AiSuggestion, GradeDraft, SubmissionDetail } from './types';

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

/** The school has this verdict: its reply was lost, or a colleague came to the same. */
export const holdsVerdict = ({ status, grade, returned }: SubmissionDetail, points: number | null, comment: string) =>
  status === 'RETURNED'
    ? returned?.comment === comment
    : status === 'GRADED' && grade?.points === points && (grade.comment ?? '') === comment;

/** Adds the text on a line of its own. */
export const appendComment = (comment: string, text: string) =>
  comment.trim() ? `${comment.trimEnd()}\n${text}` : text;

export const applySuggestion = (
  { points, comment }: GradeDraft,
  suggestion: Pick<AiSuggestion, 'points' | 'comment'>,
): GradeDraft => ({
  points: suggestion.points == null ? points : String(suggestion.points),
  comment: suggestion.comment ? appendComment(comment, suggestion.comment) : comment,
});

/** Read again, it may be another object. */
export const isSameSuggestion = (one?: AiSuggestion | null, other?: AiSuggestion | null) =>
  JSON.stringify(one) === JSON.stringify(other);

type PanelState = 'no-credits' | 'pending' | 'ready' | 'failed' | 'idle' | 'hidden';

type Standing = {
  /** The hand-in awaits a grade. */
  waiting: boolean;
  suggestion?: Pick<AiSuggestion, 'status' | 'reason'> | null;
  dismissed: boolean;
  /** The last order was refused since the school can't pay. */
  noCredits: boolean;
};

/** What the panel with the AI's suggestion shows. */
export function aiPanelState({ waiting, suggestion, dismissed, noCredits }: Standing): PanelState {
  if (noCredits) return 'no-credits';
  const status = suggestion?.status;
  if (status === 'PENDING') return 'pending';
  if (status === 'READY' && !dismissed) return 'ready';
  const hasFailed = status === 'FAILED' || status === 'SKIPPED';
  if (hasFailed && suggestion?.reason === 'NO_CREDITS') return 'no-credits';
  if (!waiting) return 'hidden';
  return hasFailed ? 'failed' : 'idle';
}

export const creditsLabel = (credits: number) => plural(credits, 'kredyt', 'kredyty', 'kredytów');

/** What the price is made of. */
export function estimateBreakdown({ textUnits, images, pdfPages, otherFiles }: AiEstimate['breakdown']): string {
  return [
    `Tekst: ${textUnits} jedn.`,
    images > 0 && plural(images, 'zdjęcie', 'zdjęcia', 'zdjęć'),
    pdfPages > 0 && plural(pdfPages, 'strona PDF', 'strony PDF', 'stron PDF'),
    otherFiles > 0 && plural(otherFiles, 'inny plik', 'inne pliki', 'innych plików'),
  ]
    .filter(Boolean)
    .join(', ');
}

/** A balance that isn't known stops nobody: the service decides. */
export const canAfford = (balance: number | undefined, estimate: AiEstimate | undefined) =>
  balance === undefined || !estimate?.priced || balance >= estimate.credits;
