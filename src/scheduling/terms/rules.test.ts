import { expect, test } from 'vitest';
import { deviceZone } from '#/ui/dates';
import { dayChipLabel, firstCustomStart, groupTerms, weeklyLabel, zoneWeekday } from './rules';

const term = (startsAt: string) => ({ startsAt, endsAt: startsAt });

test('terms are grouped by the day of their zone and keep the order in which they came', () => {
  const late = term('2027-03-01T23:30:00Z');
  const later = term('2027-03-03T10:00:00Z');
  const early = term('2027-03-02T08:00:00Z');
  const recommended = ['2027-03-03T12:00:00+02:00', '2027-03-05T08:00:00Z', '2027-03-01T23:30:00Z'].map(term);
  const groups = groupTerms([late, later, early], recommended, 'Europe/Warsaw');

  expect(groups.days.map(({ day, terms }) => [day, ...terms.map(({ startsAt }) => startsAt)])).toEqual([
    ['2027-03-02', late.startsAt, early.startsAt],
    ['2027-03-03', later.startsAt],
  ]);
  expect(groups.recommended.map(({ startsAt }) => startsAt)).toEqual([later.startsAt, late.startsAt]);
  expect(groupTerms([], recommended, 'Europe/Warsaw')).toEqual({ recommended: [], days: [] });
});

test('labels follow the calendar date, not the device', () => {
  expect(dayChipLabel('2025-03-03')).toBe('pon 3 mar');
  expect(zoneWeekday('2027-03-01T23:30:00Z', 'Europe/Warsaw')).toBe('wtorek');
  expect(zoneWeekday('2027-03-01T23:30:00Z', 'UTC')).toBe('poniedziałek');
  const first = { startsAt: new Date(2027, 2, 3, 16).toISOString(), endsAt: new Date(2027, 2, 3, 17).toISOString() };
  expect(weeklyLabel(first, deviceZone())).toBe('środa, 16:00–17:00, od śr 3 mar');
});

const at = (minute: number, second = 0) => new Date(2027, 2, 1, 10, minute, second);
test.each([
  ['a later start', at(30), at(2), at(30)],
  ['the next five minutes for one that is over', at(0), at(2, 30), at(5)],
  ['the next five minutes without one', null, at(2, 30), at(5)],
  ['a full five minutes as they are', null, at(5), at(5)],
])('the first suggestion for a custom term is %s', (_, preferred, now, start) => {
  expect(firstCustomStart(preferred, now)).toEqual(start);
});
