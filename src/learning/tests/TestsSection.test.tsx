import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ThemeProvider } from '#/ui/theme';
import type { TestItem } from './queries';
import { TestsSection } from './TestsSection';

const item = (id: string, my: object) =>
  ({
    test: { id, lessonId: id, questionCount: 10, maxAttempts: 3 },
    my: { attempts: 0, maxAttempts: 3, ...my },
    failed: false,
  }) as TestItem;
const passed = { best: { scorePct: 80, correct: 8, total: 10, passed: true } };
const done = item('done', passed);
const toDo = item('to do', { canStart: true });
const running = item('running', { inProgressSessionId: 's' });

const show = (items: TestItem[]) => {
  const titles = new Map(items.map(({ test: { id } }) => [id, `<${id}>`]));
  render(<TestsSection items={items} titles={titles} onStart={() => {}} onResume={() => {}} />, {
    wrapper: ThemeProvider,
  });
};
const cards = () => screen.getAllByText(/^<.*>$/).map((title) => title.textContent?.replace(/\s/g, ' '));

test('tests that wait come first, and the others once they are asked for', () => {
  show([done, toDo, running]);
  expect(cards()).toEqual(['<running>', '<to do>']);
  fireEvent.click(screen.getByText('Pokaż wyniki i pozostałe (1)'));
  expect(cards()).toEqual(['<running>', '<to do>', '<done>']);
  fireEvent.click(screen.getByText('Pokaż mniej'));
  expect(cards()).toHaveLength(2);
});

test('where none waits, all show', () => {
  show([done, item('closed', {})]);
  expect(cards()).toEqual(['<closed>', '<done>']);
  expect(screen.queryByText(/^Pokaż/)).toBeNull();
});
