import { describe, expect, test } from 'vitest';
import type { WidgetData, WidgetLesson } from '../data/types';
import { dayPlanView } from './day-plan';
import { nextLessonView } from './next-lesson';
import { nextBoundaryAt, dayLabel, isStale } from './time';

const HOUR_MS = 3_600_000;
/** A Wednesday. */
const at = (time: string, day = 3) => new Date(`2027-03-${String(day).padStart(2, '0')}T${time}:00`);
const now = at('14:00').getTime();

const lesson = (from: string, to: string, more: Partial<WidgetLesson> = {}, day = 3): WidgetLesson => ({
  id: from,
  startsAt: at(from, day).toISOString(),
  endsAt: at(to, day).toISOString(),
  who: 'Zofia Lipka',
  topic: null,
  status: 'PLANNED',
  mine: true,
  ...more,
});
const data = (lessons: WidgetLesson[], ageMs = 0): WidgetData => ({
  staff: true,
  lessons,
  pending: null,
  unread: null,
  fetchedAt: new Date(now - ageMs).toISOString(),
  tenantTid: 'sowa',
});
const OLD = 2 * HOUR_MS + 1;

test('a plan is out of date after two hours', () => {
  expect(isStale(data([], OLD - 1).fetchedAt, now)).toBe(false);
  expect(isStale(data([], OLD).fetchedAt, now)).toBe(true);
  expect(isStale('kiedyś', now)).toBe(true);
});

test.each([
  ['Dziś', '2027-03-27T23:50', '2027-03-27T08:00'],
  // The clocks change that night.
  ['Jutro', '2027-03-28T08:00', '2027-03-27T23:50'],
  ['Jutro', '2027-03-29T00:10', '2027-03-28T00:10'],
  ['Pn 29.03', '2027-03-29T08:00', '2027-03-27T23:50'],
  ['Pt 26.03', '2027-03-26T08:00', '2027-03-27T08:00'],
])('a day is called %s', (label, day, today) => {
  expect(dayLabel(day, new Date(today).getTime())).toBe(label);
});

describe('the next lesson', () => {
  const over = lesson('13:00', '14:00');
  const begun = lesson('14:00', '14:45');
  const moved = lesson('16:00', '16:45', { moved: true }, 8);

  test.each([
    [[moved, begun, over], 0, { label: 'Trwa', time: '14:00', day: null, topic: 'Lekcja', badge: 'Trwa · do 14:45' }],
    [[over, moved], 0, { label: 'Najbliższa', topic: 'Przełożona', badge: 'Pn 08.03 · 16:00–16:45' }],
    [[moved], OLD, { time: '16:00', day: 'Pn 08.03', badge: 'Nieaktualne · otwórz aplikację', stale: true }],
    [[over, { ...begun, status: 'COMPLETED' }], 0, { kind: 'empty', text: 'Brak lekcji w najbliższych 7 dniach' }],
    [[over], OLD, { kind: 'empty', text: 'Nieaktualne · otwórz aplikację', stale: true }],
  ])('case %#', (lessons, ageMs, shown) => {
    expect(nextLessonView(data(lessons, ageMs), now)).toMatchObject(shown);
  });
});

describe('the plan of the day', () => {
  const hours = ['08', '09', '10', '11', '12', '13'];
  const plan = (done: number) =>
    data(
      hours.map((hour, index) =>
        lesson(`${hour}:00`, `${hour}:45`, { status: index < done ? 'COMPLETED' : 'PLANNED' }),
      ),
    );
  const morning = at('07:00').getTime();

  test.each([
    [0, ['08:00', '09:00', '10:00', '11:00']],
    [1, ['09:00', '10:00', '11:00', '12:00']],
    [4, ['10:00', '11:00', '12:00', '13:00']],
    [6, ['10:00', '11:00', '12:00', '13:00']],
  ])('begins with what is not over: %i are', (done, times) => {
    const { rows, more, count } = dayPlanView(plan(done), morning);
    expect(rows.map(({ time }) => time)).toEqual(times);
    expect([more, count]).toEqual([2, '6 lekcji']);
  });

  test('says of each lesson what is special', () => {
    const lessons = [
      lesson('12:00', '12:45', { status: 'NO_SHOW' }),
      lesson('13:30', '14:15', { moved: true }),
      lesson('15:00', '15:45', { moved: true }),
      lesson('15:00', '15:45', {}, 4),
    ];
    const { title, rows } = dayPlanView(data(lessons), now);
    expect(title).toBe('Środa 3');
    expect(rows.map(({ phase, note }) => [phase, note])).toEqual([
      ['past', 'nieobecność'],
      ['live', 'do 14:15'],
      ['upcoming', 'przełożona'],
    ]);
  });

  test('without lessons says so, unless it is old', () => {
    expect(dayPlanView(data([]), now)).toMatchObject({ rows: [], count: '0 lekcji', empty: 'Dziś bez lekcji.' });
    expect(dayPlanView(data([], OLD), now).empty).toBe('Nieaktualne · otwórz aplikację');
  });
});

test('the widgets change at the next start or end of a lesson that is still planned', () => {
  const lessons = [
    lesson('13:30', '14:15'),
    lesson('14:05', '14:10', { status: 'COMPLETED' }),
    lesson('15:00', '15:45'),
  ];
  expect(nextBoundaryAt(lessons, now)).toBe(at('14:15').getTime());
  expect(nextBoundaryAt(lessons, at('15:45').getTime())).toBeNull();
});
