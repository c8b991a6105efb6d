import { expect, test } from 'vitest';
import type { AvailabilityTemplate } from '#/scheduling/availability/types';
import { isoDate } from '#/ui/dates';
import {
  daysOf,
  fitTitle,
  initialMinute,
  teachersOf,
  titleOf,
  weeksAround,
  withTeacher,
  type CalendarMode,
} from './rules';

const day = (date: string) => new Date(`${date}T00:00`);

// The clocks go forward on 28 March 2027.
test.each<[CalendarMode, string, string, string, string]>([
  ['day', '2027-03-28T13:45', '2027-03-28', '2027-03-22', 'nd 28 marca'],
  ['3days', '2027-03-27', '2027-03-27', '2027-03-22', '27–29 marca'],
  ['week', '2027-03-28', '2027-03-22', '2027-03-22', '22–28 marca'],
  ['list', '2027-03-29', '2027-03-29', '2027-03-29', '29 marca – 4 kwietnia'],
])('%s around %s', (mode, anchor, first, monday, title) => {
  const days = daysOf(mode, new Date(anchor));
  expect(days.every((one) => one.getHours() === 0)).toBe(true);
  expect(isoDate(days[0]!)).toBe(first);
  expect(titleOf(days)).toBe(title);
  const { from, to } = weeksAround(days);
  expect(new Date(from)).toEqual(day(monday));
  // Whole weeks: three days from a Saturday on reach into a second one.
  expect(isoDate(new Date(to))).toBe(mode === '3days' || mode === 'list' ? '2027-04-05' : '2027-03-29');
});

test.each([
  ['13–15 stycznia', 200, 17, '13–15 stycznia'],
  ['13–15 stycznia', 120, 15, '13–15 stycznia'],
  ['20–26 marca', 100, 15, '20–26 marca'],
  ['13–15 stycznia', 90, 13, '13–15|stycznia'],
  ['sob 2 stycznia', 90, 13, 'sob 2|stycznia'],
  ['28 grudnia – 3 stycznia', 160, 12, '28 grudnia – 3 stycznia'],
  ['27 września – 3 października', 160, 13, '27 września –|3 października'],
])('"%s" is as large as %d px of room let it be', (title, room, size, lines) => {
  const fit = fitTitle(title, room, 17, 13);
  expect([Math.round(fit.size), fit.text]).toEqual([size, lines.replace('|', '\n')]);
});

const duty = (dayOfWeek: number, startsAtTime: string): AvailabilityTemplate => ({
  id: startsAtTime,
  instructorId: 'kacper',
  dayOfWeek,
  startsAtTime,
  endsAtTime: '20:00',
  timezone: 'Europe/Warsaw',
  active: true,
});

test.each([
  ['nothing is known', [], [], 420],
  ['duty begins then', [duty(1, '09:00'), duty(2, '07:30')], ['2027-03-22T06:00'], 390],
  ['duty is on other days only', [duty(5, '07:30')], ['2027-03-22T10:15'], 555],
  ['a lesson is just after midnight', [], ['2027-03-22T10:00', '2027-03-22T00:40'], 0],
])('a day first shows from an hour before its work: %s', (_, templates, starts, minute) => {
  const days = [day('2027-03-22'), day('2027-03-23')];
  expect(
    initialMinute(
      days,
      templates,
      starts.map((startsAt) => ({ startsAt: new Date(startsAt).toISOString() })),
    ),
  ).toBe(minute);
});

test('a teacher is called by the first name', () => {
  expect(withTeacher('Zofia Lipka', 'Oliwia Żuraw')).toBe('Zofia Lipka · Oliwia');
  expect(withTeacher('Zofia Lipka', undefined)).toBe('Zofia Lipka');
});

const unknown = () => undefined;

test('a chosen teacher can still be let go of in a week without their lessons', () => {
  const oliwia = { id: 'oliwia', name: 'Oliwia Żuraw' };
  expect(teachersOf(['kacper'], null, unknown)).toEqual([]);
  expect(teachersOf(['kacper'], oliwia, unknown)).toEqual([{ id: 'kacper', name: 'Nauczyciel' }, oliwia]);
});
