import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, test, vi } from 'vitest';
import { ThemeProvider } from '#/ui/theme';
import { listTermProposalsPage } from '../proposals/api';
import { DecisionsSheet } from './DecisionsSheet';

vi.mock('../proposals/api');
vi.mock('#/platform/uuid', () => ({ uuid: () => 'key' }));
vi.mock('#/session/auth', () => ({ useAuth: () => ({ user: { uid: 'zofia', isStaff: false } }) }));
vi.mock('#/session/people/directory', () => ({ useUserDirectory: () => ({ name: () => undefined }) }));

const SCREEN = { frame: { x: 0, y: 0, width: 400, height: 800 }, insets: { top: 0, right: 0, bottom: 0, left: 0 } };

test('a student who is sent to the summaries sees the proposals, and no tabs', async () => {
  vi.mocked(listTermProposalsPage).mockResolvedValue({ items: [], awaitingMe: 0 });
  render(
    <QueryClientProvider client={new QueryClient()}>
      <SafeAreaProvider initialMetrics={SCREEN}>
        <ThemeProvider>
          <DecisionsSheet open onClose={() => {}} tab="summaries" />
        </ThemeProvider>
      </SafeAreaProvider>
    </QueryClientProvider>,
  );
  const empty = await screen.findByText('Nic nie czeka na Twoją decyzję.');
  expect(empty.checkVisibility()).toBe(true);
  expect(screen.queryByRole('radiogroup')).toBeNull();
  screen.getByText('Nic nie czeka');
});
