// The words around a decision on a proposal: on its card, before the decision, after it, and when it fails.

import { plural, durationMin, fmtDayShort, fmtRange } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';
import { expiresLabel } from '../proposals/rules';
import type { InboxItem, ViewerSide } from '../proposals/types';
import { describeRrule } from '../series/rules';
import { failureText } from '../writing/failures';
import type { NoticeText } from '../writing/write';
import { isReschedule, isSeries, isUnansweredChoice, isMyDecision } from './rules';

/** "counter" also stands for picking a term. */
export type DecisionKind = 'confirm' | 'reject' | 'counter' | 'withdraw';

/** What there is without the proposal. */
function remains(item: InboxItem): string {
  const isNew = !item.originStartsAt && !item.seriesId;
  if (isSeries(item)) return isNew ? 'Cykl nie powstanie.' : 'Cykl zostaje bez zmian.';
  return isNew ? 'Lekcja nie powstanie.' : 'Lekcja zostaje w obecnym terminie.';
}

/** The other side, as the viewer calls it. */
export const otherSide = (side: ViewerSide) => (side === 'staff' ? 'Uczeń' : 'Nauczyciel');

export function subjectChip(item: InboxItem) {
  if (isSeries(item)) return { label: 'zmiana cyklu', tone: 'info' } as const;
  const tone = isReschedule(item) ? 'warn' : 'neutral';
  if (isUnansweredChoice(item)) return { label: 'wybór terminu', tone } as const;
  return { label: isReschedule(item) ? 'zmiana terminu' : 'termin', tone } as const;
}

/** pon 3 mar · 16:00–17:00 · co tydzień, poniedziałek · 8 lekcji */
export function termLine(item: InboxItem): string {
  const { startsAt, endsAt, rrule } = item;
  const term = `${fmtDayShort(startsAt)} · ${fmtRange(startsAt, endsAt)}`;
  if (isSeries(item) && rrule) return `${term} · ${describeRrule(rrule, startsAt)}`;
  return isUnansweredChoice(item) ? `Obecny termin: ${term}` : term;
}

export function statusLine(item: InboxItem, side: ViewerSide, now: Date): string {
  const other = side === 'staff' ? 'ucznia' : 'nauczyciela';
  const turn = isMyDecision(item, side) ? 'Czeka na Twoją decyzję' : `Czeka na ${other}`;
  return `${turn} · ${expiresLabel(item.expiresAt, now) ?? fmtDayShort(item.lastActionAt)}`;
}

/** What stands around the picker of another term. */
export function counterLabels(item: InboxItem, side: ViewerSide) {
  const length = `Długość bez zmian (${durationMin(item)} min).`;
  const emptyText =
    side === 'staff'
      ? 'W najbliższych tygodniach nie masz wolnych godzin w dyżurach. Wybierz własny termin.'
      : 'Nauczyciel nie ma wolnych godzin w najbliższych tygodniach. Możesz zaproponować własny termin.';
  if (isUnansweredChoice(item))
    return {
      title: 'Wybierz nowy termin',
      hint: `Nauczyciel potwierdzi wybrany termin. ${length}`,
      send: 'Wyślij termin',
      emptyText,
    };
  return {
    title: 'Zaproponuj inny termin',
    hint: `${otherSide(side)} dostanie propozycję do akceptacji. ${length}`,
    send: 'Wyślij propozycję',
    emptyText,
  };
}

const toldOf = (side: ViewerSide) => `${otherSide(side)} dostanie powiadomienie`;

/** What a refusal means for the lesson, read before it is sent. */
export const refusalEffect = (kind: 'reject' | 'withdraw', side: ViewerSide, item: InboxItem) =>
  kind === 'withdraw' ? `${remains(item)} ${toldOf(side)}.` : remains(item);

export function decisionNotice(kind: DecisionKind, side: ViewerSide, item: InboxItem): NoticeText {
  const staff = side === 'staff';
  const told = toldOf(side);
  const series = isSeries(item);
  const reschedule = isReschedule(item);

  if (kind === 'withdraw') return { title: 'Propozycja wycofana', body: `${told}. ${remains(item)}` };

  if (kind === 'counter') {
    if (isUnansweredChoice(item))
      return {
        title: 'Termin wysłany',
        body: 'Nauczyciel dostanie powiadomienie i potwierdzi termin. Do tego czasu obowiązuje obecny.',
      };
    return {
      title: 'Propozycja wysłana',
      body: reschedule ? `${told}. Do decyzji obowiązuje obecny termin.` : `${told} i zdecyduje.`,
    };
  }

  if (kind === 'reject') {
    const kept = series || reschedule ? ` ${remains(item)}` : '';
    return { title: staff ? 'Prośba odrzucona' : 'Propozycja odrzucona', body: `${told}.${kept}` };
  }

  if (series) return { title: 'Zmiana cyklu przyjęta', body: `${told}. Lekcje cyklu są w nowych terminach.` };
  return reschedule
    ? { title: staff ? 'Zmiana terminu przyjęta' : 'Termin przyjęty', body: `${told}. Lekcja jest w nowym terminie.` }
    : { title: staff ? 'Termin potwierdzony' : 'Termin przyjęty', body: `${told}. Lekcja jest w kalendarzu.` };
}

const ALREADY_DECIDED = 'Ta sprawa została już rozpatrzona. Odśwież skrzynkę.';
const BAD_TERM = 'Nieprawidłowy termin. Wybierz go ponownie.';

const DECISION_ERROR_TEXT = new Map([
  ['not_found', 'Tej sprawy już nie ma — mogła zostać rozpatrzona. Odśwież skrzynkę.'],
  ['illegal_state', ALREADY_DECIDED],
  ['illegal_transition', ALREADY_DECIDED],
  ['not_your_turn', 'Teraz decyduje druga strona. Odśwież skrzynkę.'],
  ['proposal_already_pending', 'Na tę lekcję czeka już inna propozycja terminu. Odpowiedz najpierw na nią.'],
  ['forbidden', 'Nie możesz rozpatrzyć tej sprawy.'],
  ['counter_limit_exceeded', 'Wyczerpano limit propozycji dla tej sprawy. Przyjmij termin albo odrzuć.'],
  ['time_conflict', 'Ten termin koliduje z inną lekcją. Wybierz inny.'],
  ['slot_taken', 'Ten termin jest już zajęty. Wybierz inny.'],
  ['payer_blocked', 'Szkoła wstrzymała potwierdzanie lekcji. Skontaktuj się ze szkołą.'],
  ['bad_request', BAD_TERM],
  ['validation_error', BAD_TERM],
  ['tenant_context_missing', 'Sesja szkoły wygasła. Zaloguj się ponownie.'],
]);

export const LOST_DECISION: Record<DecisionKind, string> = {
  confirm: 'Nie udało się zapisać decyzji.',
  reject: 'Nie udało się zapisać decyzji.',
  counter: 'Nie udało się wysłać propozycji.',
  withdraw: 'Nie udało się wycofać propozycji.',
};

export const decisionErrorMessage = (error: unknown, kind: DecisionKind) =>
  failureText(error, {
    texts: DECISION_ERROR_TEXT,
    fallback: `${LOST_DECISION[kind]} Spróbuj ponownie.`,
    refused: ALREADY_DECIDED,
  });

/** 3 prośby · 1 podsumowanie; nothing while a count is unknown and no other says that something waits. */
export function waitingSummary(requests: number | undefined, summaries: number | undefined): string | undefined {
  const waiting = dotted(
    requests && plural(requests, 'prośba', 'prośby', 'próśb'),
    summaries && plural(summaries, 'podsumowanie', 'podsumowania', 'podsumowań'),
  );
  if (waiting) return waiting;
  return requests === 0 && summaries === 0 ? 'Nic nie czeka' : undefined;
}

export const tabLabel = (name: string, count: number | undefined) => (count ? `${name} · ${count}` : name);
