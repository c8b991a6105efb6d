import { expect, test } from 'vitest';
import { entryOf, rowsByDay } from './rows';

const ids = { lessonId: 'l1', courseId: 'k1' };

// type, data, what a student can do, what staff can do where it differs
test.each([
  ['SERIES_PROPOSED', ids, 'Rozpatrz requests'],
  ['SESSION_NO_SHOW', ids, 'Otwórz lekcję /lessons/l1'],
  ['TERM_CHANGED', { sessionId: 's1' }, 'Otwórz lekcję /lessons/s1'],
  ['TERM_CHANGED', {}, 'Otwórz lekcje /lessons'],
  ['AI_SUMMARY_READY', ids, 'Przeczytaj /lessons/l1', 'Zatwierdź summaries'],
  ['MESSAGE_RECEIVED', ids, 'Odpowiedz /messages'],
  ['LESSON_READY', ids, 'Otwórz lekcję /learn'],
  ['PRACTICE_REMINDER', ids, 'Ucz się /learn'],
  ['SUBMISSION_GRADED', ids, 'Otwórz Naukę /learn'],
  ['UNMARKED_LESSONS_REMINDER', {}, 'Oznacz lekcje /'],
  ['AI_CREDITS_LOW', {}, '', 'Kredyty AI /ai-credits'],
  ['PLATFORM_INVOICE_ISSUED', { path: '/lekcje' }, ''],
  ['SOMETHING_NEW', { path: '/lekcje' }, 'Otwórz /lessons'],
  ['SOMETHING_NEW', {}, ''],
])('%s with %j offers: %s', (type, data, student, staff = student) => {
  const offers = [false, true].map((isStaff) => {
    const { action } = entryOf({ type, data }, isStaff);
    return action ? `${action.label} ${'href' in action ? action.href : action.decisions}` : '';
  });
  expect(offers).toEqual([student, staff]);
});

test('the newest come first under their days; what a slow clock takes for tomorrow is of today', () => {
  const now = new Date('2027-03-04T12:00:00');
  const items = ['2027-03-03T23:59:00', '2027-03-05T00:10:00', '2027-03-01T08:00:00', '2027-03-04T09:05:00'].map(
    (time) => ({ id: time, type: '', subject: '', body: '', data: {}, createdAt: new Date(time).toISOString() }),
  );
  expect(rowsByDay(items, now).map((row) => ('day' in row ? row.day : row.time))).toEqual([
    'Dziś',
    '00:10',
    '09:05',
    'Wczoraj',
    '23:59',
    'Wcześniej',
    'pon 1 mar',
  ]);
});
