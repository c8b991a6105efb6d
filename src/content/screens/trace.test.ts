/*
 * Tests that any start and any move end at a step that exists, and that a trace without steps
 * stays at index 0.
 */
import { expect, test } from 'vitest';
import { createTrace } from './trace';

const five = { steps: ['a', 'b', 'c', 'd', 'e'].map((note) => ({ note })) };

// Fractions are cut off, NaN becomes 0, and Infinity is limited to the last index, 4.
test.each([
  [undefined, 0],
  [2.7, 2],
  [-1, 0],
  [99, 4],
  [Infinity, 4],
  [Number.NaN, 0],
])('a trace of five steps started at %s stands at %i', (start, index) => {
  expect(createTrace(five, start)).toMatchObject({
    index,
    note: 'abcde'[index],
    isFirst: index === 0,
    isLast: index === 4,
  });
});

test('moves stay within the steps and leave the old place as it was', () => {
  const first = createTrace(five);
  expect(first.next().next()).toMatchObject({ index: 2, lines: [], state: [] });
  expect(first.prev()).toMatchObject({ index: 0, isFirst: true });
  expect(first.goTo(7).next()).toMatchObject({ index: 4, isLast: true });
  expect(first.index).toBe(0);
});

test('a trace without steps has one place', () => {
  // With no steps the last index is 0 rather than -1, so the place is first and last at once.
  const empty = { count: 0, index: 0, step: undefined, lines: [], note: '', state: [], isFirst: true, isLast: true };
  expect(createTrace({}).next()).toMatchObject(empty);
});
