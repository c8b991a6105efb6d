import { mkdirSync, mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { webBuild } from './web.ts';

const folder = mkdtempSync(join(tmpdir(), 'web-'));
const script = `/js/entry-${'0a'.repeat(16)}.js`;
mkdirSync(join(folder, 'js'));
writeFileSync(join(folder, 'index.html'), 'strona');
writeFileSync(join(folder, script), 'let a;');
writeFileSync(`${folder}.txt`, 'obok');

test.each([
  ['/', 200, 'strona', 'no-cache'],
  ['/lessons/5', 200, 'strona', 'no-cache'],
  [script, 200, 'let a;', 'public, max-age=31536000, immutable'],
  ['/js/entry-old.js', 404, '404 Not Found', null],
  ['/%', 404, '404 Not Found', null],
  [`/..%2f${folder.split('/').at(-1)}.txt`, 404, '404 Not Found', null],
])('%s gives %i %s', async (path, status, text, cached) => {
  const reply = await webBuild(folder).request(path);
  expect(reply.status).toBe(status);
  expect(await reply.text()).toBe(text);
  expect(reply.headers.get('Cache-Control')).toBe(cached);
});

test.each([
  ['gzip, deflate, br', 'br'],
  ['gzip', 'gzip'],
  ['', null],
])('to "%s" it answers with %s', async (accepted, encoding) => {
  const reply = await webBuild(folder).request('/', { headers: { 'Accept-Encoding': accepted } });
  expect(reply.headers.get('Content-Encoding')).toBe(encoding);
});
