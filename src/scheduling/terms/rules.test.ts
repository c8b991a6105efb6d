import { expect, test } from 'vitest';
import { dayChipLabel, groupTerms, zoneWeekday } from './rules';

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
});
