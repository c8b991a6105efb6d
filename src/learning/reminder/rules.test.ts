import { describe, expect, test } from 'vitest';
import { ApiError } from '#/api/problems';
import {
  clampReminderMinutes,
  deviceTimeZone,
  hmToMinutes,
  minutesToHm,
  reminderSaveError,
  reminderView,
} from './rules';

test('times', () => {
  expect(['7:05', '19:00:00', '24:00', '7:5', '19:60', '', undefined].map(hmToMinutes)).toEqual([
    425,
    1140,
    null,
    null,
    null,
    null,
    null,
  ]);
  expect([1440, -5, 1425, 64.6].map(minutesToHm)).toEqual(['00:00', '23:55', '23:45', '01:05']);
  expect([1438, -3, 600.4].map(clampReminderMinutes)).toEqual([1425, 0, 600]);
});

test.each([
  ['Europe/Warsaw', 'Europe/Warsaw'],
  ['America/Argentina/Buenos_Aires', 'America/Argentina/Buenos_Aires'],
  ['Etc/GMT+2', 'Etc/GMT+2'],
  ['Zulu', 'UTC'],
  ['CET', 'Europe/Warsaw'],
  ['', 'Europe/Warsaw'],
  [undefined, 'Europe/Warsaw'],
])('a device in "%s" asks for %s', (zone, sent) => expect(deviceTimeZone(() => zone)).toBe(sent));

const unknownZone = () => {
  throw new Error('no time zones');
};
test('a device that does not know its zone', () => expect(deviceTimeZone(unknownZone)).toBe('Europe/Warsaw'));

describe('a reminder', () => {
  const off = { enabled: false, time: '19:00', timeZone: 'UTC' };
  test.each([
    ['on its way', undefined, null, off, false, false],
    ['unknown to the service', undefined, new ApiError('', 404), off, true, false],
    ['that failed to load', undefined, new ApiError('', 500), off, false, true],
    [
      'with an odd time',
      { enabled: true, time: 'rano', timeZone: '' },
      null,
      { enabled: true, time: '19:00', timeZone: 'UTC' },
      false,
      false,
    ],
    [
      'known before a failure',
      { enabled: true, time: '7:05', timeZone: 'Asia/Tokyo' },
      new ApiError('', 404),
      { enabled: true, time: '07:05', timeZone: 'Asia/Tokyo' },
      false,
      false,
    ],
  ])('%s', (_, data, error, reminder, unsupported, failed) => {
    expect(reminderView(data, error, 'UTC')).toEqual({ reminder, unsupported, failed });
  });
});

test.each([
  [new ApiError('Network request failed', 0), 'Brak połączenia — przypomnienie nie zostało zapisane.'],
  [new TypeError('x'), 'Brak połączenia — przypomnienie nie zostało zapisane.'],
  [new ApiError('', 405, { detail: 'Nie.' }), 'Serwer nie obsługuje jeszcze przypomnień. Spróbuj później.'],
  [new ApiError('', 429), 'Za dużo zmian naraz. Spróbuj za chwilę.'],
  [new ApiError('', 422, { detail: ' O tej porze śpimy. ' }), 'O tej porze śpimy.'],
  [new ApiError('', 422, { detail: 'Invalid time' }), 'Nie udało się zapisać przypomnienia.'],
  [new ApiError('', 500, { detail: 'O tej porze śpimy.' }), 'Nie udało się zapisać przypomnienia.'],
])('%o reads "%s"', (failure, text) => expect(reminderSaveError(failure)).toBe(text));
