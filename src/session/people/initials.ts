import { NAME_TO_COME } from './name-to-come';

const first = (word: string, count = 1) => Array.from(word).slice(0, count).join('');

/**
 * "Anna Maria Nowak" gives AN, "Anna" gives AN too, nothing gives a question mark, and a name to come gives nothing.
 */
export function initialsOf(name: string): string {
  if (name === NAME_TO_COME) return '';
  const words = name.split(/\s+/).filter(Boolean);
  const [start, end] = [words[0], words.at(-1)];
  if (!start || !end) return '?';
  return (words.length === 1 ? first(start, 2) : first(start) + first(end)).toUpperCase();
}
