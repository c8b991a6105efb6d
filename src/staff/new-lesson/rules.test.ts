import { expect, test } from 'vitest';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { draftOf, lessonAt, problemOf, plannedNotice, seriesRule } from './rules';

const tuesday = new Date(2027, 2, 2, 17);
const sunday = new Date(2027, 2, 7, 17);
const at = (hour: number) => new Date(2027, 2, 2, hour).toISOString();

test.each([
  [{ start: tuesday, repeat: 'weekly' }, 'FREQ=WEEKLY;INTERVAL=1;BYDAY=TU;COUNT=8'],
  [{ start: sunday, repeat: 'biweekly', isEndless: true }, 'FREQ=WEEKLY;INTERVAL=2;BYDAY=SU'],
] as const)('%o repeats as %s', (draft, rule) => {
  expect(seriesRule({ ...draftOf(tuesday), ...draft })).toBe(rule);
});

const student = { studentId: 's' };
const activeIds = new Set(['maths']);
test.each([
  ['group', null, 'maths', 'Wybierz grupę.'],
  ['group', { groupId: 'g' }, 'chess', null],
  ['student', null, '', 'Wybierz kurs.'],
  ['student', null, 'maths', 'Wybierz kursanta z aktywnym zapisem na kurs.'],
  ['student', student, 'chess', 'Wybierz kursanta z aktywnym zapisem na kurs.'],
  ['student', student, 'maths', null],
] as const)('%s %o in %s: %s', (mode, participant, courseId, problem) => {
  expect(problemOf({ mode, participant, courseId, activeIds })).toBe(problem);
});

test('only a planned lesson of the same teacher is in the way, and not one that ends as the new one begins', () => {
  const lesson = (instructorId: string, status: string, hour: number) =>
    ({ instructorId, status, startsAt: at(hour), endsAt: at(hour + 1) }) as ScheduledLesson;
  const planned = lesson('kacper', 'PLANNED', 10);
  const lessons = [
    lesson('oliwia', 'PLANNED', 10),
    lesson('kacper', 'CANCELLED', 10),
    { ...planned, awaiting: true },
    planned,
  ];
  expect(lessonAt(lessons, 'kacper', { startsAt: at(9), endsAt: at(11) })).toBe(planned);
  expect(lessonAt(lessons, 'kacper', { startsAt: at(11), endsAt: at(12) })).toBeUndefined();
});

test('a series tells how many of its lessons clash', () => {
  const series = { id: 's', rrule: '', dtStart: '2027-03-02T16:00' };
  expect(plannedNotice({ series }).body).toBe('Od wt 2 mar, 16:00');
  expect(plannedNotice({ series, warnings: [1, 2, 3] }).body).toBe(
    '3 terminy kolidują z innymi lekcjami — sprawdź kalendarz.',
  );
});
