/** The folder for copies that bear the name under which a file is sent. */
export const STAGED_FILES = 'pelvan-upload';

const MAX_LENGTH = 150;
/** A phone takes 255 bytes. This leaves room for what is written before and after a name: an id, ".part". */
const MAX_BYTES = 200;
const MAX_EXTENSION = 10;

// Control characters, and what some file system gives a meaning to.
const FORBIDDEN = /(?:[^ -~\u0080-\uffff]|[/\\:*?"<>|])+/g;

function bytesOf(text: string): number {
  let bytes = 0;
  for (const letter of text) {
    const code = letter.codePointAt(0) ?? 0;
    bytes += code < 0x80 ? 1 : code < 0x800 ? 2 : code < 0x10000 ? 3 : 4;
  }
  return bytes;
}

/** As much of a text as can stand before an ending, without half a character. */
function cut(text: string, ending = ''): string {
  let { length } = ending;
  let bytes = bytesOf(ending);
  let kept = '';
  for (const letter of text) {
    length += letter.length;
    bytes += bytesOf(letter);
    if (length > MAX_LENGTH || bytes > MAX_BYTES) return kept.replace(/[.\s]+$/, '');
    kept += letter;
  }
  return text;
}

/** The name under which a file can be stored on any device and sent. */
export function safeFileName(name: string): string {
  const safe =
    name
      .replace(FORBIDDEN, '_')
      .trim()
      .replace(/^[.\s]+|[.\s]+$/g, '') || 'plik';
  if (cut(safe) === safe) return safe;
  const dot = safe.lastIndexOf('.');
  const extension = dot > 0 ? safe.slice(dot).toLowerCase() : '';
  if (extension.length < 2 || extension.length > MAX_EXTENSION + 1) return cut(safe);
  return cut(safe.slice(0, dot), extension) + extension;
}

/**
 * A place on the device below a folder. expo-file-system joins names too, but leaves "[" as it is, and Android takes no
 * such address.
 */
export const addressIn = (folderUri: string, names: readonly string[]): string =>
  [folderUri.replace(/\/$/, ''), ...names.map(encodeURIComponent)].join('/');
