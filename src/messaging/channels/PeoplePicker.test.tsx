/*
 * Renders the picker with no people and a failed read, and checks that the error is shown in place
 * of the text for an empty list.
 */
import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import { toApiError } from '#/api/error-text';
import { ThemeProvider } from '#/ui/theme';
import { PeoplePicker } from './PeoplePicker';
import type { useCandidates } from './queries';

test('people who could not be read are not called nobody', () => {
  // A partial query result, hence the cast. TanStack Query sets `isLoadingError` when the first
  // fetch fails, so there is no earlier data to show.
  const read = { isPending: false, isLoadingError: true, error: toApiError(500, null) } as unknown;
  const { container } = render(
    <ThemeProvider>
      <PeoplePicker
        people={[]}
        selected={[]}
        onToggle={() => {}}
        read={read as ReturnType<typeof useCandidates>}
        height={400}
        emptyText="Wszyscy dostępni są już w kanale."
      />
    </ThemeProvider>,
  );
  expect(container.textContent).toContain('Nie udało się pobrać osób.');
  // The first word of `emptyText`.
  expect(container.textContent).not.toContain('Wszyscy');
});
