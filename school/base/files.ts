// Uploaded files, in memory until the next reset.
import type { Context } from 'hono';
import { newId } from './ids.ts';
import { found, Problem } from './problem.ts';
import type { Env } from './request.ts';
import { perSchool } from './state.ts';

const MAX_FILE_BYTES = 25 * 1024 * 1024;

export type StoredFile = { id: string; fileName: string; contentType: string; sizeBytes: number };

const files = perSchool<(StoredFile & { content: ArrayBuffer })[]>(() => []);

/** Keeps the file of a multipart request. */
export async function receiveFile(c: Context<Env>): Promise<StoredFile> {
  const file = (await c.req.formData()).get('file');
  if (!(file instanceof File)) throw new Problem(400, 'file_missing');
  if (file.size > MAX_FILE_BYTES) throw new Problem(413, 'payload_too_large', { limit: MAX_FILE_BYTES });
  const stored = { id: newId(), fileName: file.name, contentType: file.type, sizeBytes: file.size };
  files(c.var.me.school).push({ ...stored, content: await file.arrayBuffer() });
  return stored;
}

export function sendFile(c: Context<Env>, id: string): Response {
  const { content, contentType } = found(files(c.var.me.school), id);
  return c.body(content, 200, { 'Content-Type': contentType || 'application/octet-stream' });
}

export const storedBytes = (c: Context<Env>): number =>
  files(c.var.me.school).reduce((sum, { sizeBytes }) => sum + sizeBytes, 0);
