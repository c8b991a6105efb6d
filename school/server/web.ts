// Serves the browser build as a good web server does: compressed, hashed files kept for good, one page for all routes.

import { readFile, stat } from 'node:fs/promises';
import { extname, join, normalize } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import { Hono } from 'hono';

const TYPES: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.map': 'application/json',
  '.mp3': 'audio/mpeg',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};
const COMPRESSED = new Set(['.css', '.html', '.ico', '.js', '.json', '.map', '.svg', '.ttf', '.wasm']);

const BROTLI_QUALITY = 5; // 3 MB in a tenth of a second
const pack = {
  br: (content: Buffer) =>
    promisify(brotliCompress)(content, { params: { [constants.BROTLI_PARAM_QUALITY]: BROTLI_QUALITY } }),
  gzip: promisify(gzip),
};
type Encoding = keyof typeof pack;
const packed = new Map<string, Promise<Buffer>>();

async function contentOf(file: string, modified: number, encoding: Encoding | undefined): Promise<Buffer> {
  if (!encoding) return readFile(file);
  const key = `${encoding} ${modified} ${file}`;
  const content = packed.get(key) ?? readFile(file).then(pack[encoding]);
  packed.set(key, content);
  return content;
}

const modifiedAt = (file: string) =>
  stat(file).then(
    (found) => (found.isFile() ? found.mtimeMs : null),
    () => null,
  );

/** Null for what no browser would ask for, such as "/%". */
function pathOf(encoded: string): string | null {
  try {
    return normalize(decodeURIComponent(encoded));
  } catch {
    return null;
  }
}

export const webBuild = (folder: string) =>
  new Hono().get('*', async (c) => {
    const path = pathOf(c.req.path);
    if (path === null) return c.notFound();
    let file = join(folder, path);
    let modified = await modifiedAt(file);
    if (modified === null && extname(path) === '') {
      file = join(folder, 'index.html');
      modified = await modifiedAt(file);
    }
    if (modified === null) return c.notFound();

    const extension = extname(file);
    const accepted = c.req.header('Accept-Encoding') ?? '';
    const encoding = COMPRESSED.has(extension)
      ? (['br', 'gzip'] as const).find((one) => accepted.includes(one))
      : undefined;
    const hashed = /[-.][0-9a-f]{32}\./.test(file);
    return c.body(new Uint8Array(await contentOf(file, modified, encoding)), 200, {
      'Content-Type': TYPES[extension] ?? 'application/octet-stream',
      'Cache-Control': hashed ? 'public, max-age=31536000, immutable' : 'no-cache',
      Vary: 'Accept-Encoding',
      ...(encoding && { 'Content-Encoding': encoding }),
    });
  });
