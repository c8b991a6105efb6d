import { expect, test } from 'vitest';
import { withEnd, withStart, dutyHint, nextBlock } from './rules';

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

test.each([
  ['an empty day begins at nine', [], { from: 540, to: 660 }],
  ['an hour after the last block', [block, { from: 780, to: 1020 }], { from: 1080, to: 1200 }],
  ['up to midnight', [{ from: 900, to: 1320 }], { from: 1380, to: 1440 }],
  ['a quarter of an hour at least', [{ from: 900, to: 1365 }], { from: 1425, to: 1440 }],
  ['no room', [{ from: 900, to: 1370 }], null],
])('a new block: %s', (_, blocks, expected) => {
  expect(nextBlock(blocks)).toEqual(expected);
});

test.each([
  [0, 'Brak dyżuru w tym dniu'],
  [450, '7.5 h dyżuru'],
  [480, '8 h dyżuru'],
])('%i minutes: %s', (minutes, hint) => {
  expect(dutyHint(minutes)).toBe(hint);
});
