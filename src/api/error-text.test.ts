import { expect, test } from 'vitest';
import {
  errorMessage,
  FORBIDDEN_MESSAGE,
  isUserFacingText,
  NETWORK_MESSAGE,
  NOT_FOUND_MESSAGE,
  OUTDATED_MESSAGE,
  RATE_LIMIT_MESSAGE,
  SERVER_MESSAGE,
  SESSION_EXPIRED_MESSAGE,
  TIMEOUT_MESSAGE,
  toApiError,
} from './error-text';
import { ApiError } from './problems';

const named = (name: string, message = '') => Object.assign(new Error(message), { name });

test.each([
  ['a sentence of the server', new ApiError('Ten termin jest zajęty.', 409), 'Ten termin jest zajęty.'],
  ['the same from a broken server', new ApiError('Ten termin jest zajęty.', 503), SERVER_MESSAGE],
  ['English', new ApiError('Not found', 404), NOT_FOUND_MESSAGE],
  ['a bare code', new ApiError('time_conflict', 400), 'Nie udało się.'],
  ['a bare status', new ApiError('HTTP 400', 400), 'Nie udało się.'],
  ['no reply', new ApiError('Failed to fetch', 0), 'Nie udało się.'],
  ['401', new ApiError('', 401), SESSION_EXPIRED_MESSAGE],
  ['403', new ApiError('', 403), FORBIDDEN_MESSAGE],
  ['408', new ApiError('', 408), TIMEOUT_MESSAGE],
  ['410', new ApiError('', 410), NOT_FOUND_MESSAGE],
  ['426', new ApiError('', 426), OUTDATED_MESSAGE],
  ['429', new ApiError('', 429), RATE_LIMIT_MESSAGE],
  ['504', new ApiError('', 504), TIMEOUT_MESSAGE],
  ['an aborted request', named('AbortError'), NETWORK_MESSAGE],
  ['a lost connection', named('TypeError', 'Network request failed'), NETWORK_MESSAGE],
  ['a time-out', named('TypeError', 'Timed out'), NETWORK_MESSAGE],
  ['a fault of the app', named('TypeError', 'x is not a function'), 'Nie udało się.'],
  ['the same words under another name', named('Error', 'Network request failed'), 'Nie udało się.'],
  ['no error at all', 'Brak połączenia', 'Nie udało się.'],
])('%s', (_, failure, text) => expect(errorMessage(failure, 'Nie udało się.')).toBe(text));

test.each([
  ['Za późno na zmianę terminu.', true],
  ['Brak wolnych miejsc', true],
  ['Idziemy to dalej', true],
  ['Odpowiedź brzmi no.', false],
  ['Service Unavailable', false],
  ['Gotowe', false],
  ['ma', false],
  ['SLOT_TAKEN', false],
  [`Już ${'a'.repeat(300)}`, false],
  [undefined, false],
])('%s reads as a text for the user: %s', (text, expected) => expect(isUserFacingText(text)).toBe(expected));

test.each([
  [413, { message: 'x' }, 'Plik jest za duży.'],
  [402, { code: 'STORAGE_LIMIT_EXCEEDED' }, 'Brak miejsca na pliki w planie szkoły.'],
  [409, { code: 'transcript_expired', detail: 'Już jej nie ma.' }, 'Już jej nie ma.'],
  [410, { code: 'transcript_expired', detail: ' ' }, expect.stringMatching(/^Transkrypcja tej lekcji/)],
  [400, { message: 'Zła nazwa.' }, 'Zła nazwa.'],
  [400, 'plain text', 'HTTP 400'],
])('an upload refused with %i %o says %s', (status, body, message) => {
  expect(toApiError(status, body)).toMatchObject({ name: 'ApiError', status, body, message });
});

test('a refusal for lack of room tells how much there is', () => {
  const failure = toApiError(402, { code: 'STORAGE_LIMIT_EXCEEDED', limit: 10, used: '9' });
  expect(failure).toMatchObject({ limit: 10, used: undefined });
  expect([failure.isStorageLimitExceeded(), failure.isPayloadTooLarge()]).toEqual([true, false]);
});
