import { expect, test, vi } from 'vitest';
import { isLeftFor } from './open';

vi.mock('#/platform/window/ModalWindow', () => ({ leaveWindows: () => {} }));

const work = ['(tabs)', 'work', '[id]'];
const homework = ['(tabs)', 'learn'];

test.each([
  ['a sheet in sight', homework, true, '/messages', true],
  ['a form on a screen above the tabs', ['(top)/people/[id]'], false, '/messages', true],
  ['a grade in another tab', work, false, '/messages', false],
  ['a grade, on the way to its own list', work, false, '/work', true],
  ['homework in another tab', homework, false, '/', false],
  ['homework behind its own tab', homework, false, '/learn', false],
  ['homework, on the way to another task', homework, false, '/learn?assignment=a', true],
  ['the end of a lesson', [], false, '/work', false],
])('%s is left: %j %s %s', (_, path, isOnTop, href, isLeft) => {
  expect(isLeftFor(href)({ path, isOnTop })).toBe(isLeft);
});
