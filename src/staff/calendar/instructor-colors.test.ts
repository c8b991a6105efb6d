import { expect, test } from 'vitest';
import { instructorColors } from './instructor-colors';

test("gives a teacher the same colours every time, readable in the theme's light", () => {
  expect(instructorColors('abc', false)).toEqual({ bar: '#3947c6', monoBg: '#d0d3f1', monoFg: '#1f287a' });
  expect(instructorColors('abc', true)).toEqual({ bar: '#6973d3', monoBg: '#2e3360', monoFg: '#ced2f3' });
  expect(instructorColors('', true)).toBeNull();
});
