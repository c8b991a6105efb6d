import { expect, test, vi } from 'vitest';
import {
  addDays,
  durationMin,
  fmtDateTime,
  fmtDateYear,
  fmtDayLong,
  fmtDayShort,
  fmtDigits,
  fmtMinutes,
  fmtRange,
  fmtSeconds,
  hhmm,
  isoDate,
  mondayOf,
  plural,
  relativeDayLabel,
  timeAt,
} from './dates';

vi.stubEnv('TZ', 'Europe/Warsaw');

// Summer time begins in the night to Sunday, 30 March 2025, and ends in the night to Sunday, 26 October.
const at = (text: string) => new Date(text);

test('keeps the clock time across a change of summer time', () => {
  const next = addDays(at('2025-03-29T22:30'), 1);
  expect(next).toEqual(at('2025-03-30T22:30'));
  expect(next.getTime() - at('2025-03-29T22:30').getTime()).toBe(23 * 3_600_000);
  expect(addDays(at('2025-10-27T08:00'), -1)).toEqual(at('2025-10-26T08:00'));
  expect(timeAt(at('2025-03-30T00:00'), 545)).toEqual(at('2025-03-30T09:05'));
});

test('begins weeks on Monday', () => {
  expect(mondayOf(at('2025-03-30T23:59'))).toEqual(at('2025-03-24T00:00'));
  expect(mondayOf(at('2025-03-31T00:00'))).toEqual(at('2025-03-31T00:00'));
});

test.each([
  ['2025-03-30T00:00', '2025-03-30T23:59', 'Dziś'],
  ['2025-03-30T12:00', '2025-03-31T00:00', 'Jutro'],
  ['2025-03-31T00:00', '2025-03-30T00:01', 'Wczoraj'],
  ['2025-10-27T00:00', '2025-10-26T00:00', 'Wczoraj'],
  ['2025-03-01T12:00', '2025-03-03T12:00', 'Poniedziałek, 3 marca'],
])('on %s calls %s "%s"', (now, day, label) => {
  expect(relativeDayLabel(at(day), at(now))).toBe(label);
});

test('writes days, times and lengths the Polish way', () => {
  const day = at('2025-03-05T08:05');
  expect(isoDate(day)).toBe('2025-03-05');
  expect(fmtDayShort(day)).toBe('śr 5 mar');
  expect(fmtDayLong(day)).toBe('Środa, 5 marca');
  expect([fmtDateYear(day), fmtDateTime(day)]).toEqual(['5 marca 2025', '5 mar, 08:05']);
  expect([fmtDigits(day), fmtSeconds(day)]).toEqual(['5.03.2025', '08:05:00']);
  expect(fmtRange('2025-03-05T07:05:00Z', '2025-03-05T08:05:00Z')).toBe('08:05–09:05');
  expect([-5, 0, 575, 1440, 2000].map(hhmm)).toEqual(['00:00', '00:00', '09:35', '24:00', '24:00']);
  expect([0, 45, 60, 61].map(fmtMinutes)).toEqual(['0 min', '45 min', '1 h', '1 h 1 min']);
  expect(durationMin({ startsAt: '2025-03-05T08:00Z', endsAt: '2025-03-05T07:00Z' })).toBe(0);
});

test.each([
  ['lekcja', [1, -1]],
  ['lekcje', [2, 4, 22, 122]],
  ['lekcji', [0, 5, 12, 101, 111, 112, 1001]],
])('counts with "%s"', (form, counts) => {
  for (const count of counts) expect(plural(count, 'lekcja', 'lekcje', 'lekcji')).toBe(`${count} ${form}`);
});
