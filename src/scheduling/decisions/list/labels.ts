// What a card of the decision list says about its proposal.

import { expiresLabel } from '#/scheduling/proposals/rules';
import type { InboxItem, ViewerSide } from '#/scheduling/proposals/types';
import { describeRrule } from '#/scheduling/series/rules';
import { durationMin, fmtDayShort, fmtRange } from '#/ui/dates';
import { isMyDecision, isReschedule, isSeries, isUnansweredChoice } from '../rules';
import { otherSide } from '../texts';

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
