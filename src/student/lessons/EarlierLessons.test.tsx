import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { LessonQuery, ScheduledLesson } from '#/scheduling/lessons/types';
import { addDays } from '#/ui/dates';
import { ThemeProvider } from '#/ui/theme';
import { EarlierLessons } from './EarlierLessons';
import { useLessonWindow } from './window';

const now = new Date();
const daysAgo = (days: number) => addDays(now, -days).toISOString();
const held: Partial<ScheduledLesson>[] = [];

vi.mock('#/scheduling/lessons/api', () => ({
  listLessons: async ({ from = '' }: LessonQuery) => held.filter(({ startsAt = '' }) => startsAt > from),
}));
vi.mock('../summary/queries', () => ({ useSummaries: () => ({ of: () => ({ tasks: [] }) }) }));
vi.mock('../lesson/queries', () => ({ useLessonTitle: () => (lesson: ScheduledLesson) => lesson.topic }));

const Screen = () => <EarlierLessons {...useLessonWindow()} now={now} />;
const show = () =>
  render(
    <QueryClientProvider client={new QueryClient()}>
      <ThemeProvider>
        <Screen />
      </ThemeProvider>
    </QueryClientProvider>,
  );

test('after a long break the lessons before it are there', async () => {
  const at = daysAgo(200);
  held.push({ id: 'a', topic: 'Ułamki', status: 'COMPLETED', startsAt: at, endsAt: at });
  show();
  expect(await screen.findByText('Ułamki')).toBeTruthy();
});

test('a lesson that was marked before its planned end is over', async () => {
  held.splice(0, 1, { id: 'b', topic: 'Procenty', status: 'COMPLETED', startsAt: daysAgo(0), endsAt: daysAgo(-1) });
  show();
  expect(await screen.findByText('Procenty')).toBeTruthy();
});

test('none are said to be there only once the whole year has been looked through', async () => {
  held.length = 0;
  show();
  expect(screen.queryByText('Brak wcześniejszych lekcji.')).toBeNull();
  expect(await screen.findByText('Brak wcześniejszych lekcji.')).toBeTruthy();
});
