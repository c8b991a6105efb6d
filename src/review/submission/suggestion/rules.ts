import { plural } from '#/ui/dates';
import type { AiEstimate, AiSuggestion } from './types';

type PanelState = 'no-credits' | 'pending' | 'ready' | 'failed' | 'idle' | 'hidden';

type Standing = {
  /** The hand-in awaits a grade. */
  waiting: boolean;
  suggestion?: Pick<AiSuggestion, 'status' | 'reason'> | null;
  dismissed: boolean;
  /** The last order was refused since the school can't pay. */
  noCredits: boolean;
};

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
