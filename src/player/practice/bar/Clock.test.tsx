/*
 * Runs the clock through whole tests with fake timers and collects what it announces. The three
 * cases start before both warnings, between them and after both. Each must also report the end
 * exactly once.
 */
import { act, render } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ThemeProvider } from '#/ui/theme';
import { Clock } from './Clock';

/**
 * `vi.mock` is lifted above the imports, so the spy has to be hoisted too, to exist when the
 * factory runs.
 */
const { announce } = vi.hoisted(() => ({ announce: vi.fn() }));
vi.mock('#/platform/reading/announce', () => ({ announce }));

const MINUTE = 60_000;
beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  announce.mockReset();
});

test.each([
  ['twenty minutes', 20, ['Zostało 5 minut', 'Została minuta']],
  ['three minutes', 3, ['Została minuta']],
  ['half a minute', 0.5, []],
])('a test that is opened with %s left warns of what is still to come, and of its end', (_, minutes, warnings) => {
  const deadlineAt = new Date(Date.now() + minutes * MINUTE).toISOString();
  const end = vi.fn();
  render(
    <ThemeProvider>
      <Clock deadlineAt={deadlineAt} onTimeUp={end} />
    </ThemeProvider>,
  );
  // Goes past the deadline: 20 minutes take 22 steps. Each step has its own `act`, so effects run
  // between the minutes.
  for (let minute = 0; minute <= minutes + 1; minute++) act(() => void vi.advanceTimersByTime(MINUTE));
  expect(announce.mock.calls.flat()).toEqual(warnings);
  expect(end).toHaveBeenCalledTimes(1);
});
