import { beforeEach, expect, test, vi } from 'vitest';
import { loadCachedMe, saveCachedMe, sessionUserOf } from './user';

const entries = vi.hoisted(() => new Map<string, string>());
vi.mock('#/platform/storage/storage', () => ({
  storage: {
    get: async (key: string) => entries.get(key) ?? null,
    set: async (key: string, value: string) => void entries.set(key, value),
    remove: async (key: string) => void entries.delete(key),
  },
}));
beforeEach(() => entries.clear());

const USER = {
  userId: 'u',
  tenantId: 't',
  subdomain: 'sowa',
  roles: ['STUDENT'],
  email: 'z@sowa.test',
  fullName: 'Zofia',
};

test('keeps unknown fields, and fills in what nobody needs to be let in', () => {
  expect(sessionUserOf({ user: { ...USER, email: null, fullName: 7, memberships: null, theme: 'owl' } })).toEqual({
    ...USER,
    email: '',
    fullName: '',
    memberships: [],
    theme: 'owl',
  });
});

test.each([
  [null, 'GET /me: brak pola user w odpowiedzi (null)'],
  [undefined, 'GET /me: brak pola user w odpowiedzi (undefined)'],
  [{}, 'GET /me: brak pola user w odpowiedzi (pusty obiekt)'],
  [{ user: null, trace: 1 }, 'GET /me: brak pola user w odpowiedzi (user,trace)'],
  [{ user: { ...USER, userId: undefined, tenantId: 5 } }, 'GET /me: brak pola user.userId'],
  [{ user: { ...USER, tenantId: 5 } }, 'GET /me: brak pola user.tenantId'],
  [{ user: { ...USER, roles: 'STUDENT' } }, 'GET /me: brak pola user.roles'],
])('refuses %j', (reply, message) => expect(() => sessionUserOf(reply)).toThrow(message));

test('the copy on the device comes back as it was kept; a damaged one counts as none', async () => {
  const user = sessionUserOf({ user: USER });
  await saveCachedMe(user);
  expect(await loadCachedMe()).toEqual(user);
  const damaged = [{ ...USER, roles: undefined }, { ...USER, memberships: [null] }, null].map((one) =>
    JSON.stringify(one),
  );
  for (const text of [...damaged, '{"userId":']) {
    entries.set('pelvan.session', text);
    expect(await loadCachedMe()).toBeNull();
  }
  await saveCachedMe(null);
  expect(entries.size).toBe(0);
});
