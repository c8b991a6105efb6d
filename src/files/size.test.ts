import { expect, test } from 'vitest';
import { formatBytes } from './size';

test.each([
  [0, '0 B'],
  [-5, '0 B'],
  [Infinity, '0 B'],
  [1023, '1023 B'],
  [1025, '1 KB'],
  [1536, '1,5 KB'],
  [5000, '4,88 KB'],
  [150_000, '146 KB'],
  [1_047_552, '1023 KB'],
  // Rounds to 1024 KB.
  [1_048_575, '1 MB'],
  [26_214_400, '25 MB'],
  [2048 * 1024 ** 4, '2048 TB'],
])('%i bytes are %s', (bytes, text) => expect(formatBytes(bytes)).toBe(text));
