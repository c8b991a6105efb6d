import { expect, test } from 'vitest';
import {
  formatAmount,
  hoursLeftPhrase,
  isLateCancel,
  lateCancelText,
  lateRequestIntroText,
  moveSentNotice,
  quoteAmount,
} from './rules';

const now = new Date('2027-03-04T10:00:00Z');

test.each([
  [true, { billable: true }],
  [true, { billable: false, lateCancelFrom: '2027-03-04T10:00:00Z' }],
  [false, { billable: false, lateCancelFrom: '2027-03-04T10:00:01Z' }],
  [false, { billable: false, lateCancelFrom: 'kiedyś' }],
  [false, { billable: false }],
])('late: %s for %j', (late, preview) => expect(isLateCancel(preview, now)).toBe(late));

test.each([
  [1234.5, undefined, '1234,50 zł'],
  ['12345', 'PLN', '12 345,00 zł'],
  ['12,5', null, '12,50 zł'],
  [-80, 'EUR', '-80,00 EUR'],
  [0, 'PLN', '0,00 zł'],
  ['dużo', 'PLN', null],
  ['', 'PLN', null],
])('%s %s reads %s', (amount, currency, text) => {
  expect(formatAmount(amount, currency)?.replaceAll('\u00a0', ' ') ?? null).toBe(text);
});

test('a quote shows what is to be paid, with tax where it is known', () => {
  expect([quoteAmount({ net: 65, currency: 'PLN' }), quoteAmount({ currency: 'PLN' }), quoteAmount(null)]).toEqual([
    '65,00\u00a0zł',
    null,
    null,
  ]);
});

test.each([
  [24, 'zostały niecałe 24 godziny'],
  [12, 'zostało niecałe 12 godzin'],
  [0.3, 'została niecała godzina'],
  [undefined, null],
])('a window of %s hours: %s', (hours, phrase) => expect(hoursLeftPhrase(hours)).toBe(phrase));

test.each([
  [{ status: 'ACCEPTED', autoApplied: true }, 'Nowy termin: wt 5 sty, 13:00. Nauczyciel dostanie powiadomienie.'],
  [{ status: 'PENDING' }, 'Nauczyciel dostanie powiadomienie. Do jego decyzji cykl zostaje bez zmian.'],
])('a series to be moved, answered with %j', (reply, body) => {
  expect(moveSentNotice('series', reply, 'wt 5 sty, 13:00').body).toBe(body);
});

test('where the school does not say how long its window is, nothing is said of hours', () => {
  expect(lateCancelText(null, null)).toBe('Ta lekcja przepada i jest płatna. Do zapłaty pozostaje.');
  expect(lateRequestIntroText(null)).toMatch(/^Przełożenie jest teraz prośbą po terminie\./);
});
