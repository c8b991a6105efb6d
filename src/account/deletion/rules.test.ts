import { expect, test, vi } from 'vitest';
import { ApiError } from '#/api/problems';
import { buildDeletionBody, deletionErrorOutcome, deletionOutcomeText } from './rules';

vi.mock('#/session/env', () => ({ env: { site: 'https://pelvan.example' } }));

test('a reason is sent without the space around it, and no longer than the school takes it', () => {
  expect(buildDeletionBody('  ')).toEqual({});
  expect(buildDeletionBody(` ${'a'.repeat(600)} `)).toEqual({ reason: 'a'.repeat(500) });
});

const code = 'deletion_already_requested';
const earlier = 'Wniosek o usunięcie konta złożono 3\u00a0marca\u00a02027 i czeka na rozpatrzenie.';
const undated = 'Wniosek o usunięcie konta już złożono i czeka na rozpatrzenie.';

test.each([
  [409, { code, createdAt: 'wczoraj', requestedAt: '2027-03-03T12:00:00Z' }, earlier],
  [409, { code }, undated],
  [409, {}, undated],
  [409, { code: 'blank' }, 'Nie udało się wysłać wniosku. Spróbuj ponownie.'],
  [429, { code: 'rate_limited' }, 'Za dużo prób w krótkim czasie. Spróbuj za chwilę.'],
  [0, { code: 'network' }, 'Brak połączenia. Spróbuj ponownie.'],
])('a refusal with %i and %j reads: %s', (status, body, text) => {
  expect(deletionOutcomeText(deletionErrorOutcome(new ApiError('Conflict', status, body)))).toBe(text);
});
