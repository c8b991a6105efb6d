import { expect, test } from 'vitest';
import { ApiError } from '#/api/problems';
import { DAY_MS } from '#/ui/dates';
import { gradingFailed, reportReviewFailed } from '../failures';
import { effectiveScope } from './queries';
import { ageLabel, bulkResultNotice, reportBadge, reportFacts } from './texts';

const MINUTE = 60_000;

test.each([
  [-MINUTE, 'teraz'],
  [0.5 * MINUTE, 'teraz'],
  [59 * MINUTE, '59 min'],
  [DAY_MS - 1, '23 godz.'],
  [DAY_MS, 'wczoraj'],
  [2 * DAY_MS - 1, 'wczoraj'],
  [2 * DAY_MS, '2 dni'],
])('after %d ms a hand-in is "%s" old', (age, expected) => {
  const at = '2027-03-01T12:00:00Z';
  expect(ageLabel(at, Date.parse(at) + age)).toBe(expected);
});

test('whoever has no students sees everybody', () => {
  expect([effectiveScope('mine', false), effectiveScope('mine', true)]).toEqual(['all', 'mine']);
});

test('a report in words', () => {
  expect(reportFacts({ minutes: 60, planDone: false, difficulty: 'OK', stuck: true })).toEqual([
    '60+ min',
    'plan niewykonany',
    'w sam raz',
    'utknął',
  ]);
  expect(reportFacts({ stuck: false })).toEqual([]);
  expect(reportBadge({ status: 'RED', review: { state: 'ACCEPTED' } })?.label).toBe('Przyjęty');
  expect(reportBadge({ status: 'BLUE' as never })).toBeUndefined();
  expect(bulkResultNotice({ reviewed: 2, failed: [{}] })).toBe('Przejrzane: 2, nie udało się: 1');
});

test('a refused report has no points to check', () => {
  const refusal = new ApiError('', 422);
  expect(gradingFailed(refusal)).toBe('Sprawdź punkty i komentarz.');
  expect(reportReviewFailed(refusal)).toBe('Nie udało się zapisać. Spróbuj ponownie.');
  expect(reportReviewFailed(new Error('lost'))).toBe('Brak połączenia. Spróbuj ponownie.');
});
