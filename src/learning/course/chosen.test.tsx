import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

const KEY = 'pelvan.practice.course';
const kept = new Map<string, string>();
let finishReading = () => {};
vi.mock('#/platform/storage/storage', () => ({
  storage: {
    get: async (key: string) => {
      const stored = kept.get(key);
      await new Promise<void>((done) => {
        finishReading = done;
      });
      return stored ?? null;
    },
    set: async (key: string, value: string) => void kept.set(key, value),
    remove: async (key: string) => void kept.delete(key),
  },
}));
afterEach(() => vi.resetModules());

test.each([
  ['the choice of an earlier run', 'old', [], 'old'],
  ['a choice made while the old one is being read', 'old', ['new'], 'new'],
  ['no choice once the school has changed', 'old', ['new', null], null],
  ['no empty choice', '', [], null],
])('%s counts', async (_, stored, changes, expected) => {
  kept.set(KEY, stored);
  const { chooseCourse, resetChosenCourse, useChosenCourse } = await import('./chosen');
  const { result } = renderHook(useChosenCourse);
  act(() => changes.forEach((courseId) => (courseId ? chooseCourse(courseId) : resetChosenCourse())));
  await act(async () => finishReading());
  expect(result.current).toBe(expected);
  if (changes.length > 0) expect(kept.get(KEY) ?? null).toBe(expected);
});
