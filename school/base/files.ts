// Uploaded files, in memory until the next reset.

import type { Context } from 'hono';
import type { School } from '../people/schools.ts';
import { newId } from './ids.ts';
import { found, Problem } from './problem.ts';
import type { Env } from './request.ts';
import { perSchool } from './state.ts';

const MEGABYTE = 1024 ** 2;
const MAX_IMAGE_BYTES = 10 * MEGABYTE;
const MAX_FILE_BYTES = 25 * MEGABYTE;
const IMAGES = ['jpg', 'jpeg', 'png', 'webp', 'heic', 'heif', 'gif'];

type StoredFile = { id: string; fileName: string; contentType: string; sizeBytes: number };

/** Which files a place takes, by the ending of their names, and the codes of its refusals. */
export type FileRules = { endings: string; wrongType: string; empty: string; tooLarge: string };

const files = perSchool<(StoredFile & { content: ArrayBuffer })[]>(() => []);
const room = perSchool(() => ({ limitBytes: 5 * 1024 * MEGABYTE }));

export const storageOf = (school: School) => ({
  limitBytes: room(school).limitBytes,
  usedBytes: files(school).reduce((sum, { sizeBytes }) => sum + sizeBytes, 0),
});

export const setStorageLimit = (school: School, limitBytes: number) => {
  room(school).limitBytes = limitBytes;
};

/** Keeps the file of a multipart request. */
export async function receiveFile(c: Context<Env>, rules: FileRules): Promise<StoredFile> {
  const file = (await c.req.formData()).get('file');
  if (!(file instanceof File)) throw new Problem(400, 'file_required');
  const ending = /\.(\w+)$/.exec(file.name)?.[1]?.toLowerCase() ?? '';
  if (!rules.endings.split(' ').includes(ending)) throw new Problem(415, rules.wrongType);
  if (file.size === 0) throw new Problem(400, rules.empty);
  const limit = IMAGES.includes(ending) ? MAX_IMAGE_BYTES : MAX_FILE_BYTES;
  if (file.size > limit) throw new Problem(413, rules.tooLarge, { limit });
  const { limitBytes, usedBytes } = storageOf(c.var.me.school);
  if (usedBytes + file.size > limitBytes)
    throw new Problem(402, 'storage_limit_exceeded', { limit: limitBytes, used: usedBytes });

  const stored = { id: newId(), fileName: file.name, contentType: file.type, sizeBytes: file.size };
  files(c.var.me.school).push({ ...stored, content: await file.arrayBuffer() });
  return stored;
}

/** Whoever calls this has made sure that the person may read the file. */
export function sendFile(c: Context<Env>, id: string): Response {
  const { content, contentType } = found(files(c.var.me.school), id);
  return c.body(content, 200, { 'Content-Type': contentType || 'application/octet-stream' });
}
