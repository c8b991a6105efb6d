import { expect, test } from 'vitest';
import { ApiError } from '#/api/problems';
import {
  classifyAnswerError,
  finishRetryDelayMs,
  problemDetail,
  startErrorRetryable,
  startErrorText,
} from './failures';

const failure = (status: number, message = '', body: object | null = null) => new ApiError(message, status, body);

test.each([
  ['the detail', failure(409, 'Conflict', { detail: ' Najpierw oddaj sprawdzian. ' }), 'Najpierw oddaj sprawdzian.'],
  ['a title meant for people', failure(409, 'Sesja już się skończyła.', { detail: ' ' }), 'Sesja już się skończyła.'],
  ['no code', failure(409, 'already_answered', {}), null],
  ['no status line', failure(502, 'Bad Gateway', { type: 'about:blank' }), null],
  ['no words of the transport', failure(0, 'Failed to fetch', { detail: 'Failed to fetch' }), null],
  ['nothing of another failure', new Error('Nie wiem'), null],
])('of what the server says the student reads %s', (_, error, text) => {
  expect(problemDetail(error)).toBe(text);
});

test.each([
  [failure(0), 'REVIEW', 'Brak połączenia. Sprawdź internet i spróbuj ponownie.', true, 'retry'],
  [new TypeError('x'), 'REVIEW', 'Brak połączenia. Sprawdź internet i spróbuj ponownie.', true, 'retry'],
  [failure(409), 'TEST', 'Tego sprawdzianu nie można teraz rozpocząć.', false, 'conflict'],
  [failure(409), 'REVIEW', 'Tej sesji nie można teraz rozpocząć.', false, 'conflict'],
  [failure(404), null, 'Nie ma takiej sesji.', false, 'server'],
  [failure(503), null, 'Nie udało się przygotować pytań.', true, 'retry'],
  [failure(429), null, 'Nie udało się przygotować pytań.', true, 'retry'],
  [failure(408), null, 'Nie udało się przygotować pytań.', false, 'retry'],
  [failure(422), null, 'Nie udało się przygotować pytań.', false, 'server'],
] as const)('%s: for a %s "%s", again %s; for a response "%s"', (error, kind, text, again, response) => {
  expect([startErrorText(error, kind), startErrorRetryable(error), classifyAnswerError(error)]).toEqual([
    text,
    again,
    response,
  ]);
});

test('a hand-in is tried again ever later, and at least once a minute', () => {
  expect([0, 1, 2, 5, 6, 50].map(finishRetryDelayMs)).toEqual([2000, 2000, 4000, 32_000, 60_000, 60_000]);
});
