import { expect, test } from 'vitest';
import { withEnd, withStart } from './hours';

const block = { from: 540, to: 660 };

test.each([
  ['an earlier start', withStart(block, 480), { from: 480, to: 660 }],
  ['a start after the end', withStart(block, 700), { from: 645, to: 660 }],
  ['a later end', withEnd(block, 720), { from: 540, to: 720 }],
  ['an end before the start', withEnd(block, 480), { from: 540, to: 555 }],
  ['midnight as the end', withEnd(block, 0), { from: 540, to: 1440 }],
])('%s', (_, hours, expected) => {
  expect(hours).toEqual(expected);
});
