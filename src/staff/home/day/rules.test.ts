import { expect, test } from 'vitest';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { dayOf, daySummary, lessonLabel, worthGuessing } from './rules';

const at = (time: string) => new Date(`2025-03-05T${time}`);
const NOW = at('12:00');

const lesson = (start: string, minutes: number, fields: Partial<ScheduledLesson> = {}): ScheduledLesson => ({
  id: start,
  version: 1,
  status: 'PLANNED',
  lifecycle: 'SCHEDULED',
  instructorId: 'me',
  startsAt: at(start).toISOString(),
  endsAt: new Date(at(start).getTime() + minutes * 60_000).toISOString(),
  ...fields,
});
const colleagues = (start: string) => lesson(start, 60, { instructorId: 'other' });

test('a day has its lessons in order, without the cancelled ones', () => {
  const day = dayOf(
    [lesson('15:00', 60), colleagues('14:00'), lesson('13:00', 60, { status: 'CANCELLED' })],
    'me',
    NOW,
  );
  expect(day.lessons.map(({ id }) => id)).toEqual(['14:00', '15:00']);
  expect(day.own.map(({ id }) => id)).toEqual(['15:00']);
});

test.each([
  ['a colleague’s', colleagues('11:30'), false],
  ['one that is over', lesson('10:00', 60), false],
  ['one that ends now', lesson('11:00', 60), true],
  ['one that waits for its outcome', lesson('11:30', 60, { phase: 'TO_MARK' }), false],
  ['one marked before its end', lesson('11:30', 60, { status: 'COMPLETED' }), false],
  ['a request that is no lesson yet', lesson('12:30', 60, { awaiting: true }), false],
])('whether %s is the lesson to get ready for: %s', (_, first, isNext) => {
  const later = lesson('17:00', 60);
  expect(dayOf([later, first], 'me', NOW).next).toBe(isNext ? first : later);
});

test('topics of a long day are guessed for the lessons that come next', () => {
  const long = Array.from({ length: 60 }, (_, minute) => lesson(`11:${String(minute).padStart(2, '0')}`, 30));
  expect(worthGuessing(long.slice(0, 20), NOW)).toHaveLength(20);
  const guessed = worthGuessing(long, NOW);
  expect([guessed.length, guessed[0]?.id]).toEqual([20, '11:30']);
});

const later = lesson('17:00', 60, { startsAt: new Date(2025, 2, 7, 9, 5).toISOString() });
test.each([
  ['2 lekcje · 1 h 45 min · najbliższa za 20 min', [lesson('12:20', 45), lesson('14:00', 60)], null, false],
  ['1 lekcja · 45 min · lekcja trwa', [lesson('11:40', 45)], null, false],
  ['1 lekcja · 45 min', [lesson('08:00', 45)], later, false],
  ['Dziś bez Twoich lekcji · najbliższa pt 7 mar 09:05', [], later, false],
  ['Dziś bez Twoich lekcji', [], null, true],
  ['3 lekcje w szkole · najbliższa pt 7 mar 09:05', ['08:00', '09:00', '13:00'].map(colleagues), later, true],
  [
    '1 lekcja w szkole',
    [lesson('12:20', 45, { awaiting: true }), colleagues('13:00'), { ...colleagues('14:00'), awaiting: true }],
    null,
    true,
  ],
])('%s', (text, lessons, next, isAdmin) => {
  expect(daySummary({ ...dayOf(lessons, 'me', NOW), later: next }, isAdmin, NOW)).toBe(text);
});

test.each([
  [true, 'Ola Lis', 'Ułamki', 'Ułamki'],
  [true, 'Ola Lis', null, 'Bez tematu'],
  [false, 'Ola Lis', 'Ułamki', 'Ola Lis · Ułamki'],
  [false, undefined, null, 'Nauczyciel · Bez tematu'],
])('own: %s, by %s, about %s: %s', (isOwn, teacher, topic, label) => {
  expect(lessonLabel(isOwn, teacher, topic)).toBe(label);
});
