/*
 * Pins exact column widths for given headers and rows, without options and then with `min` and
 * `perChar`.
 */
import { expect, test } from 'vitest';
import { columnWidths } from './NoteTable';

test('columns are as wide as their words, within limits', () => {
  expect(columnWidths(['Nazwa', 'a'.repeat(30), 'a'], [['', '', '`int` **liczba** całkowita']])).toEqual([
    84, 200, 181,
  ]);
  expect(columnWidths(['Nazwa'], [], { min: 20, perChar: 10 })).toEqual([89]);
});
