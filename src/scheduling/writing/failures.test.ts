import { expect, test } from 'vitest';
import { NETWORK_TEXT } from '#/api/error-text';
import { ApiError } from '#/api/problems';
import {
  conflictLine,
  conflictTitle,
  timeConflictsOf,
  isNetworkError,
  requestErrorMessage,
  schedulingCode,
} from './failures';

const TAKEN = 'Ten termin jest już zajęty. Wybierz inny.';
const refusal = (body: object | null, status = 409) => new ApiError('x', status, body);

test.each([
  ['the type', { type: 'urn:pelvan:error:slot_taken', detail: 'Somebody was faster.' }, 'slot_taken'],
  ['the type before others', { type: 'urn:pelvan:error:slot_taken', detail: 'time_conflict' }, 'slot_taken'],
  ['the detail before the code', { detail: 'time_conflict', code: 'slot_taken' }, 'time_conflict'],
  ['a known code after an unknown one', { detail: 'who_knows', code: 'slot_taken' }, 'slot_taken'],
  ['an unknown code', { type: 'about:blank', detail: 'A sentence', code: 'payer_blocked' }, 'payer_blocked'],
  ['nothing but a sentence', { detail: 'A sentence' }, null],
  ['no body', null, null],
])('the code is read from %s', (_, body, code) => {
  expect(schedulingCode(refusal(body))).toBe(code);
});

test.each<[unknown, string]>([
  [refusal({ code: 'slot_taken' }), TAKEN],
  [refusal({ code: 'constructor' }), 'zapas'],
  [refusal(null, 0), NETWORK_TEXT],
  [new TypeError('whatever'), NETWORK_TEXT],
  [new Error('Request timed out'), NETWORK_TEXT],
  [new Error('whatever'), 'zapas'],
  [refusal(null, 401), 'Sesja wygasła. Zaloguj się ponownie.'],
  [refusal(null, 403), 'Nie możesz zmienić tej lekcji.'],
  [refusal(null, 404), 'Tej lekcji już nie ma. Odśwież listę lekcji.'],
  [refusal(null, 429), 'Za dużo żądań naraz. Spróbuj za chwilę.'],
  [refusal(null, 503), 'Serwer chwilowo nie odpowiada. Spróbuj za chwilę.'],
  [refusal(null, 422), 'zapas'],
])('%s reads "%s"', (failure, text) => {
  expect(requestErrorMessage(failure, 'zapas')).toBe(text);
});

test('what is no error is no lost connection', () => {
  expect(isNetworkError('failed to fetch')).toBe(false);
});

const clash = { startsAt: new Date(2027, 2, 1, 16).toISOString(), endsAt: new Date(2027, 2, 1, 17, 30).toISOString() };

test.each([
  [{ code: 'time_conflict', conflicts: [clash, null, { startsAt: 1 }] }, 409, [clash]],
  [{ detail: 'time_conflict', code: 'other' }, 409, []],
  [{ code: 'time_conflict' }, 422, null],
  [{ code: 'slot_taken', conflicts: [clash] }, 409, null],
  [null, 409, null],
])('%j with %i is a clash with %j', (body, status, conflicts) => {
  expect(timeConflictsOf(refusal(body, status))).toEqual(conflicts);
});

test('clashing lessons in words', () => {
  expect(conflictLine({ ...clash, studentName: ' Ola Lis ' })).toBe('Ola Lis · pon 1 mar, 16:00–17:30');
  expect(conflictLine({ ...clash, studentName: ' ', groupId: 'g' })).toMatch(/^Zajęcia grupowe · /);
  expect([0, 1, 2].map(conflictTitle)).toEqual([
    'Ten termin koliduje z inną lekcją.',
    'Ten termin koliduje z lekcją:',
    'Ten termin koliduje z 2 lekcjami:',
  ]);
});
