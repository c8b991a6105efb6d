import { expect, test } from 'vitest';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { heroLabel, lastSummarizedLesson, lessonPhase, nextAndRest, phaseBadge, rowDayLabel } from './phase';

const at = (time: string) => new Date(`2027-03-04T${time}`);
const span = (startsAt: string, endsAt: string) => ({ startsAt, endsAt });
const lesson = span(at('10:00').toISOString(), at('10:45').toISOString());

test.each([
  ['2027-03-04T09:50:00', 'soon', 'za 10 min'],
  ['2027-03-04T09:49:30', 'today', 'za 11 min'],
  ['2027-03-04T09:00:30', 'today', 'za 1 h'],
  ['2027-03-04T06:55:00', 'today', 'za 3 h 5 min'],
  ['2027-03-04T10:00:00', 'live', 'trwa · do 10:45'],
  ['2027-03-04T10:45:00', 'live', 'trwa · do 10:45'],
  ['2027-03-04T10:45:00.001', 'ended', 'zakończona'],
  ['2027-03-03T23:00:00', 'tomorrow', 'jutro'],
  ['2027-03-02T23:00:00', 'later', 'za 2 dni'],
])('at %s a lesson at ten is %s: %s', (time, phase, badge) => {
  const now = new Date(time);
  expect([lessonPhase(lesson, now), phaseBadge(lesson, now)]).toEqual([phase, badge]);
  expect(heroLabel(lesson, now)).toBe(phase === 'live' ? 'Trwa lekcja' : 'Najbliższa lekcja');
});

test('a lesson right after midnight is soon, and days are counted across a change of summer time', () => {
  const early = span(new Date('2027-03-05T00:05').toISOString(), new Date('2027-03-05T01:00').toISOString());
  expect(lessonPhase(early, at('23:58'))).toBe('soon');
  expect(rowDayLabel('2027-03-29T08:00:00Z', new Date('2027-03-28T00:30'))).toBe('Jutro');
  expect(rowDayLabel(new Date('2027-03-07T10:00'), at('10:00'))).toBe('Niedziela');
});

const planned = (id: string, start: string, fields: Partial<ScheduledLesson> = {}) =>
  ({
    id,
    status: 'PLANNED',
    startsAt: at(start).toISOString(),
    endsAt: new Date(at(start).getTime() + 3_600_000).toISOString(),
    ...fields,
  }) as ScheduledLesson;

test('what nobody has agreed to is never the next lesson', () => {
  const lessons = [
    planned('later', '16:00'),
    planned('asked', '11:00', { awaiting: true }),
    planned('runs', '09:30'),
    planned('over', '08:00'),
    planned('held', '12:00', { status: 'COMPLETED' }),
  ];
  const { next, rest } = nextAndRest(lessons, at('10:00'));
  expect([next?.id, ...rest.map(({ id }) => id)]).toEqual(['runs', 'asked', 'later']);
  expect(nextAndRest([planned('asked', '11:00', { awaiting: true })], at('10:00')).next).toBeNull();
});

test('the last summary is of the latest lesson that was held and has one', () => {
  const held = (id: string, start: string) => planned(id, start, { status: 'COMPLETED' });
  const lessons = [held('a', '08:00'), held('b', '12:00'), held('c', '14:00'), planned('d', '16:00')];
  expect(lastSummarizedLesson(lessons, (id) => id !== 'c')?.id).toBe('b');
  expect(lastSummarizedLesson(lessons, () => false)).toBeNull();
});
