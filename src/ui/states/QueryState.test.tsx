import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import { toApiError } from '#/api/error-text';
import { ThemeProvider } from '../theme';
import { QueryState, type QueryStateProps } from './QueryState';

const failed = new Error('boom');

test.each<[string, Partial<QueryStateProps>, string]>([
  ['loading goes before a failure', { isLoading: true, error: failed }, ''],
  ['a failure goes before the content', { error: failed, isEmpty: true }, 'Nie udało się pobrać danych.'],
  ['a request without a reply', { error: toApiError(0, null) }, 'Brak połączenia. Spróbuj ponownie.'],
  ['nothing there', { isEmpty: true, emptyText: 'Napisz pierwszą.' }, 'Nic tu jeszcze nie ma.Napisz pierwszą.'],
  ['content', {}, 'Treść'],
])('%s', (_name, state, shown) => {
  const { container } = render(
    <ThemeProvider>
      <QueryState isLoading={false} {...state}>
        Treść
      </QueryState>
    </ThemeProvider>,
  );
  expect(container.textContent).toBe(shown);
});
