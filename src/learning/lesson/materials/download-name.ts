import { extensionOf } from '#/files/mime';

// What courses hold besides the files that people send.
const EXTENSIONS = new Map([
  ['application/json', 'json'],
  ['application/msword', 'doc'],
  ['application/vnd.ms-excel', 'xls'],
  ['application/vnd.ms-powerpoint', 'ppt'],
  ['text/html', 'html'],
  ['text/x-java', 'java'],
  ['text/x-java-source', 'java'],
  ['image/svg+xml', 'svg'],
]);

// "Notatki 12.05.2024" has none: an ending needs a letter.
const HAS_ENDING = /\.(?=\d*[a-z])[a-z\d]{1,6}$/i;

type Named = { title: string; fileName?: string | null; mimeType?: string | null };

/** The name and type under which a course file is handed to another app. */
export function downloadName({ title, fileName, mimeType }: Named): { fileName: string; mimeType: string } {
  const type = (mimeType ?? '').split(';')[0]?.trim().toLowerCase() ?? '';
  const base = (fileName?.trim() || title.trim() || 'plik').replace(/[\\/:*?"<>|]+/g, ' ').trim();
  const ending = HAS_ENDING.test(base) ? null : (EXTENSIONS.get(type) ?? extensionOf(type));
  return { fileName: ending ? `${base}.${ending}` : base, mimeType: type || 'application/octet-stream' };
}
