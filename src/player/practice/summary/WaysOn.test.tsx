import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, test, vi } from 'vitest';
import { getMyPractice } from '#/learning/practice/api';
import { PRACTICE_KEY, usePracticeOverview } from '#/learning/practice/queries';
import type { PracticeOverview } from '#/learning/practice/types';
import type { PracticeSession, SessionSummary } from '#/learning/sessions/types';
import { ThemeProvider } from '#/ui/theme';
import { WaysOn } from './WaysOn';

vi.mock('#/learning/practice/api');

const session = { courseId: 'c', kind: 'MISTAKES' } as PracticeSession;
const summary = { kind: 'MISTAKES', mistakes: [] as SessionSummary['mistakes'] } as SessionSummary;
const WINDOW = {
  frame: { x: 0, y: 0, width: 360, height: 640 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};
const Before = () => `Błędy: ${usePracticeOverview('c').data?.mistakes}`;

test.each([
  [0, false],
  [2, true],
])('with %i mistakes left after their correction, one may go on: %s', async (left, canGoOn) => {
  vi.mocked(getMyPractice).mockResolvedValue({ mistakes: 3 } as PracticeOverview);
  const client = new QueryClient();
  const show = (page: React.ReactNode) => (
    <QueryClientProvider client={client}>
      <SafeAreaProvider initialMetrics={WINDOW}>
        <ThemeProvider>{page}</ThemeProvider>
      </SafeAreaProvider>
    </QueryClientProvider>
  );
  const { rerender } = render(show(<Before />));
  await screen.findByText('Błędy: 3');

  vi.mocked(getMyPractice).mockResolvedValue({ mistakes: left } as PracticeOverview);
  void client.invalidateQueries({ queryKey: PRACTICE_KEY });
  rerender(show(<WaysOn session={session} summary={summary} onDone={() => {}} />));
  expect(screen.queryByText('Jeszcze raz')).toBeNull();
  await vi.waitFor(() => expect(client.isFetching()).toBe(0));
  await vi.waitFor(() => expect(screen.queryByText('Jeszcze raz') !== null).toBe(canGoOn));
});
