/*
 * Renders the tile with a made-up result of finishing and a lesson in a chosen state, then checks
 * which of three messages appears and whether the button can be pressed. The two are set
 * separately, since the lesson may have moved on after the reply.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ThemeProvider } from '#/ui/theme';
import { completion, course } from '../path/course-for-tests';
import type { useFinishLesson } from '../practice/queries';
import { CompletionTile } from './CompletionTile';

type Finish = ReturnType<typeof useFinishLesson>;
type Lesson = { quizPassed: boolean; completed?: boolean };

const lessonWith = ({ quizPassed, completed = false }: Lesson) =>
  course([[{ completion: completion({ completed, quiz: { questionCount: 5, attempts: 1, passed: quizPassed } }) }]], {
    selfPaced: true,
  }).path.modules[0]!.nodes[0]!;
/**
 * A refusal is a reply whose completed is false, the default of lessonWith. quizPassed is what the
 * school knew when it refused.
 */
const refusedWith = (quizPassed: boolean) =>
  ({ data: lessonWith({ quizPassed }).completion, isPending: false }) as unknown as Finish;
const failed = { isError: true, isPending: false } as Finish;

const MISSING = 'Jeszcze nie wszystko — sprawdź listę powyżej.';
const FAILED = 'Nie udało się zakończyć lekcji. Spróbuj ponownie.';
const PASSED = 'Lekcja zaliczona';

// In canFinish, null stands for no button at all and false for a disabled one.
test.each<[string, Finish, Lesson, said: string[], canFinish: boolean | null]>([
  ['refused for the quiz', refusedWith(false), { quizPassed: false }, [MISSING], false],
  ['refused for the quiz, which was passed since', refusedWith(false), { quizPassed: true }, [], true],
  ['refused although all is ticked', refusedWith(true), { quizPassed: true }, [MISSING], true],
  ['refused, and passed since', refusedWith(true), { quizPassed: true, completed: true }, [PASSED], null],
  ['without a reply', failed, { quizPassed: true }, [FAILED], true],
  ['without a reply, but stored', failed, { quizPassed: true, completed: true }, [PASSED], null],
])('a lesson whose end was %s', (_, finish, lesson, said, canFinish) => {
  const progress = { isLoading: false, refetch: async () => [] };
  render(<CompletionTile node={lessonWith(lesson)} progress={progress} finish={finish} onQuiz={() => {}} />, {
    wrapper: ThemeProvider,
  });
  // Compares the whole list, so a message that should be absent fails the test too.
  expect([MISSING, FAILED, PASSED].filter((text) => screen.queryByText(text))).toEqual(said);
  const button = screen.queryByRole<HTMLButtonElement>('button', { name: 'Zakończ lekcję' });
  // Without a button the expression is null, not false, which keeps the two cases apart.
  expect(button && !button.disabled).toBe(canFinish);
});
