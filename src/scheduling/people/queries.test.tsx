import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, test, vi } from 'vitest';
import type { PeoplePage } from './api';
import { usePeopleSearch, type PeopleKind } from './queries';

const { searchStudents, searchTeam } = vi.hoisted(() => ({ searchStudents: vi.fn(), searchTeam: vi.fn() }));
vi.mock('./api', () => ({ searchStudents, searchTeam }));

type Search = { kind: PeopleKind; text: string };
const page = (...names: string[]): PeoplePage => ({ items: names.map((name) => ({ id: name, name })) });

test('until the next hits are there, the last ones show as what they are', async () => {
  searchStudents.mockResolvedValue(page());
  const client = new QueryClient();
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  );
  const { result, rerender } = renderHook(({ kind, text }: Search) => usePeopleSearch(kind, text), {
    wrapper,
    initialProps: { kind: 'students', text: 'x' },
  });
  const shown = () => [result.current.shownKind, result.current.isSearching, result.current.items.map(({ id }) => id)];

  await waitFor(() => expect(shown()).toEqual(['students', false, []]));
  searchStudents.mockResolvedValue(page('Zofia'));
  rerender({ kind: 'students', text: '' });
  expect(shown()).toEqual(['students', true, []]);
  await waitFor(() => expect(shown()).toEqual(['students', false, ['Zofia']]));

  const team = Promise.withResolvers<PeoplePage>();
  searchTeam.mockReturnValue(team.promise);
  rerender({ kind: 'team', text: '' });
  expect(shown()).toEqual(['students', true, ['Zofia']]);
  await act(async () => team.resolve(page('Kacper')));
  await waitFor(() => expect(shown()).toEqual(['team', false, ['Kacper']]));
});
