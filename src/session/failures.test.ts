import { expect, test } from 'vitest';
import { ApiError } from '#/api/problems';
import { choicesOf, classifySessionFailure, describeSessionFailure, sessionGate } from './failures';

const refusal = (code?: string, status = 403, extra = {}) => new ApiError('Odmowa', status, { code, ...extra });
const NOBODY = { hasTenant: false, holdsSession: false };
const IN_SCHOOL = { hasTenant: true, holdsSession: false };
const AT_WORK = { hasTenant: true, holdsSession: true };

test.each([
  ['ambiguous', refusal('tenant_ambiguous'), AT_WORK],
  ['none', refusal('tenant_context_missing'), AT_WORK],
  ['reselect', refusal('tenant_host_mismatch'), AT_WORK],
  ['reselect', refusal('tenant_select_mismatch'), IN_SCHOOL],
  ['error', refusal('tenant_host_mismatch'), NOBODY],
  ['error', refusal(), IN_SCHOOL],
  ['error', refusal('tenant_ambiguous', 409), IN_SCHOOL],
  ['ignore', refusal('fault', 500), AT_WORK],
  ['ignore', new TypeError('Network request failed'), AT_WORK],
  ['error', new TypeError('Network request failed'), IN_SCHOOL],
])('%s: %s', (expected, failure, facts) => expect(classifySessionFailure(failure, facts)).toBe(expected));

test('offers the schools that the server names, and only those that can be entered', () => {
  const memberships = [
    { subdomain: 'sowa', tenantId: 't1', tenantName: 'Sowa', roles: ['TEACHER'] },
    { subdomain: 'lis', tenantId: 't2' },
    { subdomain: 'bez-id' },
    null,
  ];
  expect(choicesOf(refusal('tenant_ambiguous', 403, { memberships }))).toEqual([
    { sub: 'sowa', tid: 't1', roles: ['TEACHER'], name: 'Sowa' },
    { sub: 'lis', tid: 't2', roles: [], name: undefined },
  ]);
  expect(choicesOf(refusal('tenant_ambiguous'))).toEqual([]);
});

test('says what went wrong, and keeps the details for support', () => {
  expect(describeSessionFailure(refusal('fault', 500))).toEqual({
    message: 'Serwer jest chwilowo niedostępny. Spróbuj za chwilę.',
    code: 'fault',
    status: 500,
  });
  expect(describeSessionFailure(new Error('GET /me: brak pola user.roles'))).toEqual({
    message: 'Nie udało się pobrać danych konta. Spróbuj ponownie.',
    detail: 'GET /me: brak pola user.roles',
  });
});

test.each([
  ['picker', { needsTenantChoice: true, sessionError: false, hasUser: true }],
  ['error', { needsTenantChoice: false, sessionError: true, hasUser: false }],
  [null, { needsTenantChoice: false, sessionError: true, hasUser: true }],
  ['picker', { needsTenantChoice: false, sessionError: false, hasUser: false }],
])('the gate is %s for %j', (gate, facts) => expect(sessionGate(facts)).toBe(gate));
