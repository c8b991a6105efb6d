import { safeFileName } from '#/platform/files/file-name';

/** In lower case, without its dot; empty for a name that has none. */
export function fileExtension(name: string): string {
  const dot = name.lastIndexOf('.');
  return dot > 0 ? name.slice(dot + 1).toLowerCase() : '';
}

/** The extension that the file will have once it is stored: "skrypt.sh." ends in a dot only until then. */
export const storedExtension = (name: string): string => fileExtension(safeFileName(name));

/** "12.05.2024" has none. */
export const hasEnding = (name: string): boolean => /^\d*[a-z][a-z\d]*$/.test(storedExtension(name));

/** "skan.heic" becomes "skan.jpg". */
export function replaceExtension(name: string, format: 'jpeg' | 'png' | 'webp'): string {
  const dot = name.lastIndexOf('.');
  const base = dot > 0 ? name.slice(0, dot) : name;
  return `${base || 'zdjecie'}.${format === 'jpeg' ? 'jpg' : format}`;
}
