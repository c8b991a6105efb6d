import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { completion, course } from '#/learning/path/course-for-tests';
import type { useFinishLesson } from '#/learning/practice/queries';
import { ThemeProvider } from '#/ui/theme';
import { Completion } from './Completion';

const button = () => screen.getByRole('button', { name: 'Zakończ lekcję' });

test('a lesson that was not yet complete can be finished once the rest is done', () => {
  const quiz = { questionCount: 5, attempts: 1 };
  const refused = { data: completion({ quiz }), isPending: false } as ReturnType<typeof useFinishLesson>;
  const lessonAfter = (passed: boolean) => {
    const { path } = course([[{ completion: completion({ quiz: { ...quiz, passed } }) }]], { selfPaced: true });
    const [node] = path.modules[0]!.nodes;
    return (
      <ThemeProvider>
        <Completion node={node!} finish={refused} onQuiz={() => {}} />
      </ThemeProvider>
    );
  };
  const { rerender } = render(lessonAfter(false));
  expect(button()).toHaveProperty('disabled', true);
  expect(screen.queryByText(/Jeszcze nie wszystko/)).not.toBeNull();
  rerender(lessonAfter(true));
  expect(button()).toHaveProperty('disabled', false);
  expect(screen.queryByText(/Jeszcze nie wszystko/)).toBeNull();
});
