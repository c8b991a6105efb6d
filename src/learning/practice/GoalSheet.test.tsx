import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, test, vi } from 'vitest';
import { ThemeProvider } from '#/ui/theme';
import { setDailyGoal } from './api';
import { GoalSheet } from './GoalSheet';

vi.mock('./api');

const client = new QueryClient();
const sheet = (open: boolean) => (
  <QueryClientProvider client={client}>
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <ThemeProvider>
        <GoalSheet open={open} onClose={() => {}} courseId="c" goal={1} />
      </ThemeProvider>
    </SafeAreaInsetsContext>
  </QueryClientProvider>
);
const checked = () => screen.getByRole('radio', { checked: true }).getAttribute('aria-label');

test('a goal that was not saved stays chosen for another try, but not in the next opening', async () => {
  vi.mocked(setDailyGoal).mockRejectedValue(new Error('x'));
  const { rerender } = render(sheet(true));
  expect(checked()).toMatch(/^1 sesja/);
  fireEvent.click(screen.getByRole('radio', { name: /^3 sesje/ }));
  await screen.findByText(/^Nie udało się zmienić celu/);
  expect(checked()).toMatch(/^3 sesje/);
  rerender(sheet(false));
  rerender(sheet(true));
  expect(checked()).toMatch(/^1 sesja/);
  expect(screen.queryByText(/^Nie udało się zmienić celu/)).toBeNull();
});

test('a goal that is still being saved when the sheet opens again is the one that another choice replaces', async () => {
  const { promise, resolve } = Promise.withResolvers<void>();
  vi.mocked(setDailyGoal).mockReset().mockReturnValue(promise);
  const { rerender } = render(sheet(true));
  fireEvent.click(screen.getByRole('radio', { name: /^3 sesje/ }));
  rerender(sheet(false));
  rerender(sheet(true));
  expect(checked()).toMatch(/^3 sesje/);
  fireEvent.click(screen.getByRole('radio', { name: /^1 sesja/ }));
  resolve();
  await vi.waitFor(() => expect(vi.mocked(setDailyGoal).mock.calls.map(([goal]) => goal)).toEqual([3, 1]));
});
