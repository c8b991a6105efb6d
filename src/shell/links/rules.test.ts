import { describe, expect, test } from 'vitest';
import type { Membership } from '#/session/user';
import { linkTenantDecision, mapIncomingLink, pushTenantDecision, resolveIncomingLink } from './rules';

const APEX = 'pelvan.example';

describe('an address under the apex domain opens', () => {
  test.each([
    ['/app', '/'],
    ['/app/pulpit/cokolwiek', '/'],
    ['/app/lekcje', '/lessons'],
    ['/app/lekcje/les_1-A', '/lessons/les_1-A'],
    ['/app/lekcje/les_1/edycja', '/'],
    ['/app/lekcje/..%2Fx', '/'],
    ['/app/lekcje/%E0%A4%A', '/'],
    ['/app/wiadomosci/c1', '/messages/c1'],
    ['/app/powiadomienia', '/notifications'],
    ['/app/powiadomienia/1', '/'],
    ['/app/live-sessions', '/'],
    ['/app/live-sessions/s1', '/live-sessions/s1'],
    ['/app/live-sessions/s1/room', '/live-sessions/s1'],
    ['/app/live-sessions/s1/notes', '/'],
    ['/app/live-sessions/s1/room/x', '/'],
    ['/app/nauka?kurs=k1', '/learn?course=k1'],
    ['/app/nauka?kurs=k%201&zadanie=z1', '/learn?assignment=z1'],
    ['/app/nauka/notatki', '/learn'],
    ['/app/nauka/lekcje/l1?kurs=k1', '/learn/lesson/l1?course=k1'],
    ['/app/nauka/lekcje/l1?zadanie=z1&kurs=k1#x', '/learn?assignment=z1&course=k1'],
    ['/app/nauka/lekcje/l1/x', '/learn'],
    ['/cennik', '/'],
    ['', '/'],
  ])('%s → %s', (address, href) => {
    expect(mapIncomingLink(`https://${APEX}${address}`, APEX)).toEqual({ href, tenantSub: null });
  });
});

describe('the school of a link', () => {
  test.each([
    ['https://mokotow.pelvan.example/app', 'mokotow'],
    [' HTTP://Mokotow.PELVAN.example.:8080/app', 'mokotow'],
    ['https://www.pelvan.example/app?szkola=Mokotow', 'mokotow'],
    ['https://mokotow.pelvan.example/app?szkola=wola', 'mokotow'],
    ['https://pelvan.example/app?szkola=api', null],
    ['https://pelvan.example/app?szkola=-wola', null],
    [`https://pelvan.example/app?szkola=${'a'.repeat(64)}`, null],
  ])('%s → %s', (url, tenantSub) => {
    expect(mapIncomingLink(url, 'Pelvan.example')?.tenantSub).toBe(tenantSub);
  });

  test.each([
    'app.pelvan://lessons/1',
    'https://a.b.pelvan.example/app',
    'https://notpelvan.example/app',
    'https://pelvan.example@zly.example/app',
    'https:///app',
  ])('%s is no link of the service', (url) => {
    expect(mapIncomingLink(url, APEX)).toBeNull();
  });
});

test('a link of another school waits, any other opens at once', () => {
  const link = { href: '/lessons', tenantSub: 'wola' };
  expect(resolveIncomingLink(link, 'wola', false)).toEqual({ navigate: '/lessons', pending: null });
  expect(resolveIncomingLink({ ...link, tenantSub: null }, undefined, true).navigate).toBe('/lessons');
  expect(resolveIncomingLink(link, 'mokotow', true)).toEqual({ navigate: '/', pending: link });
  expect(resolveIncomingLink(link, undefined, false)).toEqual({ navigate: null, pending: link });
});

test('a link belongs to the open school, to another one of the person, or to a foreign one', () => {
  const memberships: Membership[] = [
    { sub: 'wola', tid: 't1', roles: [] },
    { sub: 'Mokotow', tid: 't2', roles: [] },
  ];
  const decide = (sub: string | null, tid: string | null, schools = memberships) =>
    linkTenantDecision(sub, tid, schools);
  expect(decide(null, 't1')).toEqual({ kind: 'open' });
  expect(decide('wola', 't1')).toEqual({ kind: 'open' });
  expect(decide('mokotow', null)).toEqual({ kind: 'open' });
  expect(decide('mokotow', 't1')).toEqual({ kind: 'switch', membership: memberships[1] });
  expect(decide('praga', 't1')).toEqual({ kind: 'foreign' });
  expect(decide('praga', 't1', [])).toEqual({ kind: 'open' });
});

test('a push names its school by the tenant id', () => {
  const memberships: Membership[] = [{ sub: 'wola', tid: 't2', roles: [] }];
  const decide = (tenantId: unknown, current: string | null) =>
    pushTenantDecision({ tenantId }, current, memberships).kind;
  expect([decide('t1', 't1'), decide('t2', null), decide('', 't1'), decide(2, 't1')]).toEqual(Array(4).fill('open'));
  expect([decide('t2', 't1'), decide('t3', 't1')]).toEqual(['switch', 'foreign']);
});
