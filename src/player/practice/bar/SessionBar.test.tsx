/*
 * Checks which of two displays a test gets: the clock when its deadline can be read, otherwise the
 * question count. Exactly one of them may appear.
 */
import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { PracticeSession } from '#/learning/sessions/types';
import { ThemeProvider } from '#/ui/theme';
import { initialPlayer, playerReducer } from '../reducer';
import { SessionBar } from './SessionBar';

/**
 * A single unanswered question, which is why the count reads "1 / 1".
 */
const item = { position: 0, questionId: 'q', type: 'TEXT', prompt: '', view: {} };

test.each([
  ['in an hour', new Date(Date.now() + 3_600_000).toISOString(), true],
  ['at a time that nobody can read', 'jutro', false],
  ['whenever the student likes', undefined, false],
])('the clock of a test that ends %s', (_, deadlineAt, hasClock) => {
  // Only the fields that this test needs are given, hence the cast through `unknown`.
  const session = { id: 's', kind: 'TEST', status: 'OPEN', deadlineAt, items: [item] } as unknown as PracticeSession;
  const bar = render(
    <ThemeProvider>
      <SessionBar state={playerReducer(initialPlayer, { type: 'loaded', session })} streak={null} onTimeUp={() => {}} />
    </ThemeProvider>,
  );
  expect(bar.queryByRole('timer') !== null).toBe(hasClock);
  expect(bar.queryByText('1 / 1') !== null).toBe(!hasClock);
  bar.unmount();
});
