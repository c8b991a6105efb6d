// Weekly rules in the RRULE form of iCalendar.

import { DAY_LONG, fmtDate } from '#/ui/dates';

const DAY_CODE = ['SU', 'MO', 'TU', 'WE', 'TH', 'FR', 'SA'] as const;

export const rruleDayCode = (date: Date) => DAY_CODE[date.getDay()] ?? 'SU';

const UNTIL = /^(\d{4})(\d\d)(\d\d)(?:T(\d\d)(\d\d)(\d\d)(Z?))?$/;

/** The last day of a rule, where the device is. A date without a time is the same day everywhere. */
function untilDay(value = ''): Date | null {
  const [, year, month, day, hour = '00', minute = '00', second = '00', zone = ''] = UNTIL.exec(value) ?? [];
  return year ? new Date(`${year}-${month}-${day}T${hour}:${minute}:${second}${zone}`) : null;
}

function ending(parts: Map<string, string>): string {
  const count = parts.get('COUNT');
  if (count) return `${count} lekcji`;
  const until = untilDay(parts.get('UNTIL'));
  return until ? `do ${fmtDate(until)}` : 'bez końca';
}

/** co tydzień, wtorek · 8 lekcji */
export function describeRrule(rule: string, firstStart: string): string {
  const pairs = rule.split(';').map((piece) => /^([^=]+)=(.*)$/.exec(piece));
  const parts = new Map(pairs.map((pair) => [pair?.[1]?.toUpperCase() ?? '', pair?.[2] ?? '']));
  const interval = Number(parts.get('INTERVAL') ?? 1);
  const frequency = interval === 1 ? 'co tydzień' : interval === 2 ? 'co 2 tygodnie' : `co ${interval} tyg.`;
  return `${frequency}, ${DAY_LONG[new Date(firstStart).getDay()]} · ${ending(parts)}`;
}
