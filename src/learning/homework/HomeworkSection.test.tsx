import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ThemeProvider } from '#/ui/theme';
import { HomeworkSection } from './HomeworkSection';
import type { HomeworkItem, HomeworkState } from './types';

const items = (...states: HomeworkState[]) =>
  states.map((state, index) => ({
    assignment: { id: String(index), title: `Zadanie ${index}`, submissionForm: 'TEXT', points: 5, dueAt: null },
    submission: null,
    state,
  })) as HomeworkItem[];

test.each<[HomeworkItem[], rows: number, toggle: string]>([
  [items('todo', 'todo', 'todo', 'todo', 'todo', 'closed', 'closed'), 3, 'Pokaż wszystkie zadania (7)'],
  [items('todo', 'todo', 'closed', 'closed'), 2, 'Pokaż oddane i zamknięte (2)'],
])('what is done stays folded away', (all, rows, toggle) => {
  render(<HomeworkSection items={all} onOpen={() => {}} />, { wrapper: ThemeProvider });
  expect(screen.getAllByLabelText(/^Zadanie:/)).toHaveLength(rows);
  fireEvent.click(screen.getByText(toggle));
  expect(screen.getAllByLabelText(/^Zadanie:/)).toHaveLength(all.length);
});
