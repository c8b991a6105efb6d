const MAX_LENGTH = 150;
const MAX_EXTENSION = 10;

// Control characters, and what some file system gives a meaning to.
const FORBIDDEN = /(?:[^ -~\u0080-\uffff]|[/\\:*?"<>|])+/g;

/** Cuts without leaving half of a character behind. */
const cut = (text: string, length: number) =>
  text
    .slice(0, length)
    .replace(/[\ud800-\udbff]$/, '')
    .trimEnd();

/** The name under which a file can be stored on any device and sent. */
export function safeFileName(name: string): string {
  const safe =
    name
      .replace(FORBIDDEN, '_')
      .trim()
      .replace(/^[.\s]+|[.\s]+$/g, '') || 'plik';
  if (safe.length <= MAX_LENGTH) return safe;
  const dot = safe.lastIndexOf('.');
  const extension = dot > 0 ? safe.slice(dot).toLowerCase() : '';
  if (extension.length < 2 || extension.length > MAX_EXTENSION + 1) return cut(safe, MAX_LENGTH);
  return cut(safe, MAX_LENGTH - extension.length) + extension;
}
