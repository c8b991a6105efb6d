/*
 * Renders the decisions sheet over mocked API modules and checks which tabs a viewer gets, and
 * what happens when a decided card leaves and the next one takes its place. Proposals and
 * summaries run through the same parametrised test, because both lists have to hold back the
 * agreeing button for a moment. The signed-in person is one shared object that is changed in
 * place, so the order of the tests matters.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, test, vi } from 'vitest';
import { approveArtifact, fetchAiArtifacts } from '#/courses/artifacts/api';
import type { AiArtifact } from '#/courses/artifacts/types';
import { ThemeProvider } from '#/ui/theme';
import { acceptTermProposal, listTermProposalsPage } from '../proposals/api';
import type { TermProposal } from '../proposals/types';
import { DecisionsSheet, type DecisionsTab } from './DecisionsSheet';

vi.mock('../proposals/api');
vi.mock('#/courses/artifacts/api');
vi.mock('#/platform/uuid', () => ({ uuid: () => 'key' }));
/**
 * Mock factories are lifted above the imports, so the object they read has to be lifted too. It
 * starts as a student, which the first test relies on; the second makes it staff and nothing turns
 * it back.
 */
const viewer = vi.hoisted(() => ({ uid: 'zofia', isStaff: false }));
vi.mock('#/session/auth', () => ({ useAuth: () => ({ user: viewer }) }));
vi.mock('#/session/people/directory', () => ({ useUserDirectory: () => ({ name: (id: string) => id }) }));

/**
 * With no initial metrics the provider would wait for a measurement before drawing its children,
 * and the test environment has no native layout to measure.
 */
const SCREEN = { frame: { x: 0, y: 0, width: 400, height: 800 }, insets: { top: 0, right: 0, bottom: 0, left: 0 } };

/**
 * A new client for each render keeps one test's cached lists out of the next.
 */
const show = (tab: DecisionsTab) =>
  render(
    <QueryClientProvider client={new QueryClient()}>
      <SafeAreaProvider initialMetrics={SCREEN}>
        <ThemeProvider>
          <DecisionsSheet open onClose={() => {}} tab={tab} />
        </ThemeProvider>
      </SafeAreaProvider>
    </QueryClientProvider>,
  );

const button = (name: string) => screen.getByRole<HTMLButtonElement>('button', { name });

test('a student who is sent to the summaries sees the proposals, and no tabs', async () => {
  vi.mocked(listTermProposalsPage).mockResolvedValue({ items: [], awaitingMe: 0 });
  show('summaries');
  const empty = await screen.findByText('Nic nie czeka na Twoją decyzję.');
  // Hidden panes stay mounted with `display: none`, so finding the text in the document doesn't
  // yet prove that the student can see it.
  expect(empty.checkVisibility()).toBe(true);
  expect(screen.queryByRole('radiogroup')).toBeNull();
  screen.getByText('Nic nie czeka');
});

const proposal = (studentId: string) =>
  ({ id: studentId, studentId, canAnswer: true, awaitingSide: 'SCHOOL', createdAt: '', startsAt: '' }) as TermProposal;
const summary = (studentId: string) => ({ id: studentId, studentId, content: '', createdAt: '' }) as AiArtifact;

test.each([
  ['requests', 'Zaakceptuj', 'Odrzuć'],
  ['summaries', 'Zatwierdź i wyślij', 'Odrzuć z uwagą'],
] as const)('what moves to the place of decided %s can be read before a press agrees to it', async (tab, yes, no) => {
  Object.assign(viewer, { uid: 'kacper', isStaff: true });
  const [antek, hania] = [proposal('antek'), proposal('hania')];
  // The second page lacks antek, so reading the list again after the decision moves hania into the
  // first place.
  vi.mocked(listTermProposalsPage)
    .mockResolvedValueOnce({ items: [antek, hania], awaitingMe: 2 })
    .mockResolvedValue({ items: [hania], awaitingMe: 1 });
  vi.mocked(acceptTermProposal).mockResolvedValue({ ...antek, status: 'ACCEPTED' });
  vi.mocked(fetchAiArtifacts)
    .mockResolvedValueOnce([summary('antek'), summary('hania')])
    // What was decided leaves before the list has been read again.
    .mockReturnValue(new Promise(() => {}));
  vi.mocked(approveArtifact).mockResolvedValue(summary('antek'));
  show(tab);
  await screen.findByRole('button', { name: `${yes}: antek` });
  await userEvent.click(button(`${yes}: antek`));
  await waitFor(() => expect(screen.queryByRole('button', { name: `${yes}: antek` })).toBeNull());
  // Only agreeing is held back. Refusing stays enabled because its first press merely opens a
  // panel and sends nothing.
  expect([button(`${yes}: hania`).disabled, button(`${no}: hania`).disabled]).toEqual([true, false]);
  // The button comes back after a pause, and the longer timeout leaves more room for it than the
  // default of one second.
  await waitFor(() => expect(button(`${yes}: hania`).disabled).toBe(false), { timeout: 3000 });
});
