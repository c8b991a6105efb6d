// What it costs to cancel late, and the words for it.

import { pluralForm } from '#/ui/dates';
import { fmtDecimal } from '#/ui/numbers';
import type { CancellationPreview, ChargeQuote } from './queries';

export function isLateCancel({ billable, lateCancelFrom }: CancellationPreview, now: Date): boolean {
  // An unreadable time compares as false.
  return billable || (Boolean(lateCancelFrom) && now.getTime() >= Date.parse(lateCancelFrom ?? ''));
}

export const rescheduleMode = (preview: CancellationPreview, now: Date) =>
  isLateCancel(preview, now) ? 'late' : 'proposal';

/** 12 345,00 zł */
export function formatAmount(amount: number | string | null | undefined, currency?: string | null): string | null {
  if (amount === null || amount === undefined || amount === '') return null;
  const value = typeof amount === 'number' ? amount : Number(amount.replace(',', '.'));
  if (!Number.isFinite(value)) return null;
  return `${fmtDecimal(value)}\u00a0${!currency || currency === 'PLN' ? 'zł' : currency}`;
}

export const quoteAmount = (quote: ChargeQuote | null | undefined) =>
  quote ? formatAmount(quote.gross ?? quote.net, quote.currency) : null;

/** The school may not say how long its window is. */
export function hoursLeftPhrase(windowHours: number | null | undefined): string | null {
  if (typeof windowHours !== 'number' || !Number.isFinite(windowHours)) return null;
  const hours = Math.max(1, Math.round(windowHours));
  if (hours === 1) return 'została niecała godzina';
  return pluralForm(hours, '', `zostały niecałe ${hours} godziny`, `zostało niecałe ${hours} godzin`);
}

export function lateCancelText(windowHours: number | null | undefined, amount: string | null): string {
  const left = hoursLeftPhrase(windowHours);
  const why = left ? `, bo ${left} do zajęć` : '';
  return `Ta lekcja przepada i jest płatna${amount ? ` (${amount})` : ''}. Do zapłaty pozostaje${why}.`;
}

export const freeCancelText = (when: string) =>
  `Lekcja ${when} zostanie odwołana, a nauczyciel dostanie powiadomienie. Odwołanie jest bezpłatne.`;

export function lateRequestIntroText(windowHours: number | null | undefined): string {
  const left = hoursLeftPhrase(windowHours);
  const move = left ? `Do zajęć ${left} — przełożenie` : 'Przełożenie';
  return `${move} jest teraz prośbą po terminie. Nauczyciel zdecyduje; jeśli przyjmie, nic nie zapłacisz, a jeśli odrzuci, lekcja zostaje w swoim terminie.`;
}

export const proposalText = (when: string) => `Lekcja zostaje na ${when}, dopóki nauczyciel nie zaakceptuje.`;

export const NO_FREE_SLOTS_TEXT =
  'Nauczyciel nie ma teraz wolnych terminów. Możesz odwołać tę lekcję i poprosić o nowy termin.';

export const cancelledNotice = (isBillable: boolean) => ({
  title: 'Lekcja odwołana',
  body: `Nauczyciel dostanie powiadomienie.${isBillable ? ' Odwołanie jest płatne.' : ''}`,
});
