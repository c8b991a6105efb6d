// What a student reads before and after changing a lesson, and what a late change costs.

import { CANCELLED_TEXT, goneText } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import type { CreatedProposal } from '#/scheduling/proposals/types';
import type { NoticeText } from '#/scheduling/writing/write';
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

const COST_TEXT = { CANCELLED_FREE: ' Odwołanie jest bezpłatne.', CANCELLED_BILLABLE: ' Odwołanie jest płatne.' };

/**
 * In place of a form for a lesson that was cancelled or deleted meanwhile: what the form says of costs and terms is
 * over.
 */
export function overText(lesson: Pick<ScheduledLesson, 'awaiting' | 'status' | 'outcome'>, isGone: boolean) {
  const { status, outcome } = lesson;
  if (isGone) return goneText(lesson);
  return status === 'CANCELLED' ? `${CANCELLED_TEXT}${outcome ? COST_TEXT[outcome] : ''}` : null;
}

export function lateRequestIntroText(windowHours: number | null | undefined): string {
  const left = hoursLeftPhrase(windowHours);
  const move = left ? `Do zajęć ${left} — przełożenie` : 'Przełożenie';
  return `${move} jest teraz prośbą po terminie. Nauczyciel zdecyduje; jeśli przyjmie, nic nie zapłacisz, a jeśli odrzuci, lekcja zostaje w swoim terminie.`;
}

export const proposalText = (when: string) => `Lekcja zostaje na ${when}, dopóki nauczyciel nie zaakceptuje.`;

export const NO_FREE_SLOTS_TEXT =
  'Nauczyciel nie ma teraz wolnych terminów. Możesz odwołać tę lekcję i poprosić o nowy termin.';

const TOLD = 'Nauczyciel dostanie powiadomienie.';

export const cancelledNotice = (isBillable: boolean): NoticeText => ({
  title: 'Lekcja odwołana',
  body: `${TOLD}${isBillable ? ' Odwołanie jest płatne.' : ''}`,
});

/** `current` is the lesson's present term, as "pon 3 mar, 16:00". */
export function sentNotice(kind: string, current?: string | null): NoticeText {
  if (kind === 'pick') {
    const until = current ? ` Do tego czasu lekcja zostaje na ${current}.` : '';
    return { title: 'Termin wysłany', body: `Nauczyciel dostanie powiadomienie i potwierdzi termin.${until}` };
  }
  return { title: 'Prośba wysłana', body: `${TOLD}${untilDecision(kind, current)}` };
}

function untilDecision(kind: string, current?: string | null): string {
  if (kind === 'series') return ' Do jego decyzji cykl zostaje bez zmian.';
  if (kind !== 'reschedule') return '';
  return ` ${current ? proposalText(current) : 'Do jego decyzji obowiązuje obecny termin.'}`;
}

const OUTCOME_TEXT: Partial<Record<string, string>> = {
  APPLIED: 'Lekcja zostanie przesunięta od razu.',
  LATE_APPROVAL: 'Prośba po terminie — nauczyciel zdecyduje, bez kosztów, jeśli przyjmie.',
  APPROVAL: 'Wymaga zatwierdzenia przez nauczyciela.',
};

/** What a move would lead to, from its preview. */
export const moveOutcomeText = (outcome?: string | null) => OUTCOME_TEXT[outcome ?? ''] ?? null;

type MoveReply = Pick<CreatedProposal, 'status' | 'autoApplied' | 'lateWindowHours'>;

/** "series" moves the following lessons too. */
export function moveSentNotice(
  kind: 'reschedule' | 'series',
  reply: MoveReply,
  next: string,
  current?: string | null,
): NoticeText {
  if (reply.autoApplied || reply.status === 'ACCEPTED')
    return { title: 'Lekcja przesunięta', body: `Nowy termin: ${next}. ${TOLD}` };
  if (kind === 'series' || typeof reply.lateWindowHours !== 'number') return sentNotice(kind, current);
  return {
    title: 'Prośba wysłana',
    body: 'Nauczyciel zdecyduje. Jeśli przyjmie, przełożenie będzie bez kosztów; jeśli odrzuci, lekcja zostaje w dotychczasowym terminie.',
  };
}
