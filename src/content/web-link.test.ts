import { beforeEach, expect, test, vi } from 'vitest';
import { openWebLink } from './web-link';

const links = vi.hoisted(() => ({ openWebPage: vi.fn(), openLink: vi.fn() }));
vi.mock('#/platform/links', () => links);

beforeEach(() => {
  links.openWebPage.mockReset().mockResolvedValue(true);
  links.openLink.mockReset().mockResolvedValue(true);
});

test('opens web addresses only', async () => {
  const others = ['mailto:a@b.pl', 'ftp://b.pl', 'https://', 'https://b.pl/a b', 'javascript:a//', null, 5];
  for (const other of others) expect(await openWebLink(other)).toBe(false);
  expect(await openWebLink(' HTTPS://b.pl ')).toBe(true);
  expect(links.openWebPage.mock.calls).toEqual([['HTTPS://b.pl']]);
  expect(links.openLink).not.toHaveBeenCalled();
});

test('where the app can show no page, another one may', async () => {
  links.openWebPage.mockResolvedValue(false);
  expect(await openWebLink('https://b.pl')).toBe(true);
  links.openLink.mockResolvedValue(false);
  expect(await openWebLink('https://b.pl')).toBe(false);
});
