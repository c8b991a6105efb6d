import { beforeEach, expect, test, vi } from 'vitest';
import { getLearnWebUrl } from '#/learning/links';
import { getPendingLink, redirectSystemPath, setPendingLink } from './intent';

const loadSelectedTenant = vi.hoisted(() => vi.fn());
const takeNewestLink = vi.hoisted(() => vi.fn<() => string | null>());
const hasUnsavedInput = vi.hoisted(() => vi.fn(() => false));
vi.mock('#/platform/window/unsaved', async (original) => ({ ...(await original<object>()), hasUnsavedInput }));
vi.mock('#/platform/links', () => ({ takeNewestLink }));
vi.mock('#/session/env', () => ({ env: { apex: 'pelvan.example' } }));
vi.mock('#/session/tenant', () => ({ loadSelectedTenant }));

beforeEach(() => {
  setPendingLink(null);
  loadSelectedTenant.mockResolvedValue({ sub: 'wola', tid: 't1' });
});

test('the stored school decides whether a link opens or waits', async () => {
  expect(await redirectSystemPath({ path: 'https://wola.pelvan.example/app/lekcje', initial: false })).toBe('/lessons');
  expect(getPendingLink()).toBeNull();

  const path = 'https://mokotow.pelvan.example/app/nauka?kurs=k1';
  expect(await redirectSystemPath({ path, initial: false })).toBeNull();
  expect(getPendingLink()).toEqual({ href: '/learn?course=k1', tenantSub: 'mokotow' });
  expect(getLearnWebUrl()).toBe(path);
});

test('leaves the app scheme and other hosts to the router', async () => {
  for (const path of ['app.pelvan://lessons/1', 'pelvan2://auth/callback?code=1']) {
    takeNewestLink.mockReturnValueOnce(path);
    expect(await redirectSystemPath({ path: 'pelvan2:///', initial: true })).toBe(path);
  }
});

test('the reply of the sign-in moves nobody from the screen that a link had asked for', async () => {
  expect(await redirectSystemPath({ path: 'pelvan2://auth/callback?code=1', initial: false })).toBeNull();
});

test('a failure opens the home at the start and changes nothing later', async () => {
  loadSelectedTenant.mockRejectedValue(new Error('storage'));
  const path = 'https://wola.pelvan.example/app/lekcje';
  takeNewestLink.mockReturnValueOnce(path);
  expect(await redirectSystemPath({ path, initial: true })).toBe('/');
  expect(await redirectSystemPath({ path, initial: false })).toBeNull();
});

test.each(['pelvan2://lessons/1', 'app.pelvan:///lessons/1', 'pelvan2:////lessons/1'])(
  'while a form holds something, %s waits as an address of the app',
  async (path) => {
    hasUnsavedInput.mockReturnValueOnce(true);
    expect(await redirectSystemPath({ path, initial: false })).toBeNull();
    expect(getPendingLink()?.href).toBe('/lessons/1');
  },
);
