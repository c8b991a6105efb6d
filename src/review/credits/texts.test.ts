import { expect, test } from 'vitest';
import { fmtNumber } from '#/ui/numbers';
import { balanceParts, chargeLine, dayLabel, kr, partCaption } from './texts';
import type { CreditCharge, CreditLot } from './types';

const nbsp = '\u00a0';
const now = new Date(2027, 2, 1, 12);
const at = (month: number, day: number) => new Date(2027, month - 1, day, 12).toISOString();

test('amounts are written as in Poland', () => {
  expect([0, 2.5, 1234, 12345].map(kr)).toEqual([`0${nbsp}kr`, `3${nbsp}kr`, `1234${nbsp}kr`, `12${nbsp}345${nbsp}kr`]);
  expect([1, 2.5, 10, 100].map(fmtNumber)).toEqual(['1', '2,5', '10', '100']);
  expect([dayLabel(null, now), dayLabel(at(3, 5), now), dayLabel('2026-03-05T12:00', now)]).toEqual([
    '—',
    '5 marca',
    '5 marca 2026',
  ]);
});

test('what is left is told by where it came from', () => {
  const lot = (source: string, granted: number, remaining: number, expiresAt: string | null): CreditLot => ({
    id: source,
    source,
    granted,
    remaining,
    grantedAt: at(2, 1),
    expiresAt,
  });
  const parts = balanceParts(
    [
      lot('REFUND', 5, 5, null),
      lot('PLAN', 50, 50, at(6, 1)),
      lot('PLAN', 100, 30, at(5, 1)),
      lot('PACKAGE', 10, 0, null),
      lot('WELCOME', 10, 10, now.toISOString()),
    ],
    now.getTime(),
  );
  expect(parts.map(({ name, remaining, granted }) => [name, remaining, granted])).toEqual([
    ['Pula planu', 80, 150],
    ['Zwroty i korekty', 5, null],
  ]);
  expect(parts.map((part) => partCaption(part, now).replaceAll(nbsp, ' '))).toEqual([
    '80 kr z 150 kr · odnowi się 1 maja',
    'bez terminu',
  ]);
});

test.each<[Partial<CreditCharge>, string]>([
  [{ action: 'LESSON_AI', quantity: 45, creditsCharged: 12 }, 'Lekcja z AI|45 min|12 kr'],
  [{ action: 'STUDENT_DIGEST', quantity: 3, creditsCharged: 3 }, 'Krótkie podsumowanie dla kursanta|× 3|3 kr'],
  [{ action: 'toString', status: 'INSUFFICIENT', credits: 5 }, 'Inna akcja AI||nie pobrano — brak kredytów'],
  [{ status: 'PARTIAL', credits: 5, creditsCharged: 3, refunded: 1 }, 'Inna akcja AI||3 kr z 5 kr · zwrot 1 kr'],
])('the charge %o reads "%s"', (fields, expected) => {
  const charge = { id: '', occurredAt: '', action: '', quantity: 1, status: 'CHARGED', credits: 0 };
  const { title, detail, amount } = chargeLine({ ...charge, creditsCharged: 0, refunded: 0, ...fields });
  expect([title, detail, amount].join('|').replaceAll(nbsp, ' ')).toBe(expected);
});
