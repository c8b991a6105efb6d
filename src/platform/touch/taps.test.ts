import { expect, test } from 'vitest';
import { isStrayPress, noteTouch } from './taps';

type Tap = [control: string, at: number, x?: number];

// Each case begins long after the one before.
let start = 0;
const pressed = (taps: Tap[]) => {
  start += 10_000;
  return taps.flatMap(([control, at, x = 0]) => {
    // The engine hears of the touch late; the finger's own time counts.
    const nativeEvent = { timestamp: start + at, changedTouches: [{ pageX: x, pageY: 0 }] };
    noteTouch(control, { timeStamp: start + 2 * at, nativeEvent });
    noteTouch('the card around it', { timeStamp: start + 2 * at, nativeEvent });
    return isStrayPress(control, {}) ? [] : control;
  });
};

test.each<[string, Tap[], string[]]>([
  [
    'a double tap on one control',
    [
      ['a', 0],
      ['a', 200],
    ],
    ['a', 'a'],
  ],
  [
    'another control has come there',
    [
      ['a', 0],
      ['b', 300],
    ],
    ['a'],
  ],
  [
    'an impatient finger',
    [
      ['a', 0],
      ['b', 300],
      ['b', 600],
      ['c', 900],
    ],
    ['a'],
  ],
  [
    'after a pause',
    [
      ['a', 0],
      ['b', 450],
    ],
    ['a', 'b'],
  ],
  [
    'two controls side by side',
    [
      ['a', 0],
      ['b', 200, 44],
    ],
    ['a', 'b'],
  ],
])('%s', (_, taps, controls) => {
  expect(pressed(taps)).toEqual(controls);
});

test('a press without a finger is never stray', () => {
  pressed([
    ['a', 0],
    ['b', 200],
  ]);
  expect(isStrayPress('c', {})).toBe(false);
});

test('a mouse clicks one control after the other as fast as it likes, but a double click is for one', () => {
  const clicks = [
    ['a', 1],
    ['b', 1],
    ['b', 2],
    ['c', 3],
  ] as const;
  expect(clicks.map(([control, detail]) => isStrayPress(control, { pointerType: 'mouse', detail }))).toEqual([
    false,
    false,
    false,
    true,
  ]);
});
