import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { ThemeProvider } from '#/ui/theme';
import { ReportsTab } from './ReportsTab';

const waiting = vi.hoisted(() => ({ items: [{ id: 'a' }, { id: 'b' }] }));
vi.mock('./queries', () => ({ useReportQueue: () => waiting, useBulkReview: () => ({}) }));
vi.mock('./QueueList', () => ({ QueueList: () => null }));
vi.mock('./ReportSheet', () => ({ ReportSheet: () => null }));
vi.mock('#/session/people/directory', () => ({
  useUserDirectory: () => ({ name: () => 'Zofia' }),
  useCourses: () => ({ title: () => 'Matematyka' }),
}));

const tab = () => (
  <ThemeProvider>
    <ReportsTab scope="all" />
  </ThemeProvider>
);

test('whoever picks reports can stop that, also when a colleague has reviewed all but one', () => {
  const { rerender } = render(tab());
  fireEvent.click(screen.getByRole('button', { name: 'Zaznacz kilka' }));
  waiting.items = [{ id: 'a' }];
  rerender(tab());
  fireEvent.click(screen.getByRole('button', { name: 'Anuluj' }));
  expect(screen.queryByRole('button')).toBeNull();
});
