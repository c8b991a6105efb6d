import { createHash, randomUUID } from 'node:crypto';

/** The same id for the same name at every start, in the form that the service gives its ids. */
export function idOf(name: string): string {
  const hash = createHash('sha256').update(name).digest('hex');
  return [
    hash.slice(0, 8),
    hash.slice(8, 12),
    `4${hash.slice(13, 16)}`,
    `8${hash.slice(17, 20)}`,
    hash.slice(20, 32),
  ].join('-');
}

export const newId = (): string => randomUUID();
