import { fileExtension } from './extension';

const MAX_KEPT_EXTENSION = 8;
/** What stays readable before the extension. */
const KEPT_BEFORE = 5;

/** Takes the middle out of a long name, so that its beginning and its extension can be read. */
export function middleEllipsis(text: string, max: number): string {
  const letters = Array.from(text);
  if (max < 1) return '';
  if (letters.length <= max) return text;
  if (max < 3) return `${letters.slice(0, max - 1).join('')}…`;
  const { length } = Array.from(fileExtension(text));
  const extension = length > 0 && length <= MAX_KEPT_EXTENSION ? length + 1 : 0;
  const wanted = Math.min(extension + KEPT_BEFORE, Math.floor((max - 1) / 2));
  const tail = Math.max(wanted, Math.min(extension, max - 2));
  return `${letters.slice(0, max - 1 - tail).join('')}…${letters.slice(letters.length - tail).join('')}`;
}
