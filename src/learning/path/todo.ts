// What a lesson of a self-paced course still asks for, in words.

import type { GlyphName } from '#/ui';
import { plural } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';
import { questionsLabel } from '../plurals';
import type { LessonCompletion } from '../practice/types';
import type { QuizSummary } from '../sessions/types';
import { isQuizOpen, isTestOpen, openAssignments } from './next';

export function todoLabel(completion: LessonCompletion | null): string | null {
  if (!completion || completion.completed) return null;
  const tasks = openAssignments(completion);
  const parts = [
    isQuizOpen(completion) && 'quiz',
    tasks > 0 && plural(tasks, 'zadanie', 'zadania', 'zadań'),
    isTestOpen(completion) && 'sprawdzian',
  ].filter(Boolean);
  return parts.length > 0 ? `Do zaliczenia: ${parts.join(', ')}` : null;
}

export type CompletionRow = {
  key: 'quiz' | 'assignments' | 'test';
  icon: GlyphName;
  ok: boolean;
  title: string;
  meta: string;
  /** The row offers to start the quiz. */
  action: 'quiz' | null;
};

const quizRow = ({ quiz }: LessonCompletion): CompletionRow => ({
  key: 'quiz',
  icon: 'bolt',
  ok: quiz.passed,
  title: `Quiz · ${questionsLabel(quiz.questionCount)}`,
  meta: dotted(
    `zalicza ${quiz.passPercent}%`,
    quiz.bestPct !== null && `najlepszy wynik ${quiz.bestPct}%`,
    quiz.attempts > 0 && plural(quiz.attempts, 'podejście', 'podejścia', 'podejść'),
  ),
  action: quiz.passed ? null : 'quiz',
});

const assignmentsRow = ({ assignments: { done, total } }: LessonCompletion): CompletionRow => ({
  key: 'assignments',
  icon: 'pencil',
  ok: done >= total,
  title: `Zadania domowe · ${done} z ${total}`,
  meta: 'oddaj je w sekcji „Zadania z tej lekcji” niżej',
  action: null,
});

const testRow = (passed: boolean): CompletionRow => ({
  key: 'test',
  icon: 'clipboard',
  ok: passed,
  title: 'Sprawdzian',
  meta: passed ? 'zdany' : 'zalicz go, żeby iść dalej',
  action: null,
});

/** The checklist of a lesson; once every row is met, the student may finish it. */
export function completionRows(completion: LessonCompletion | null): { rows: CompletionRow[]; ready: boolean } {
  if (!completion) return { rows: [], ready: false };
  const rows = [
    completion.quiz.questionCount > 0 && quizRow(completion),
    completion.assignments.total > 0 && assignmentsRow(completion),
    completion.test && testRow(completion.test.passed),
  ].filter((row) => row !== false && row !== null);
  return { rows, ready: rows.every((row) => row.ok) };
}

/** What a finished lesson quiz means for the lesson. After the last one nothing is unlocked: null. */
export function quizOutcome(quiz: QuizSummary | null | undefined, unlockedTitle: string | null | undefined) {
  if (!quiz) return null;
  const { scorePct, passed, passPercent, lessonCompleted } = quiz;
  if (lessonCompleted)
    return {
      tone: 'ok' as const,
      title: unlockedTitle
        ? `Lekcja zaliczona — odblokowano: ${unlockedTitle}`
        : `Lekcja zaliczona${unlockedTitle === null ? ' — to była ostatnia lekcja kursu' : ''}`,
      text: `Wynik quizu ${scorePct}%.`,
    };
  if (passed)
    return {
      tone: 'ok' as const,
      title: `Quiz zaliczony: ${scorePct}%`,
      text: 'Do zaliczenia lekcji zostały jeszcze zadania albo sprawdzian — sprawdź na ekranie lekcji.',
    };
  return {
    tone: 'bad' as const,
    title: `Wynik ${scorePct}% — potrzebujesz ${passPercent}%`,
    text: 'Spróbuj jeszcze raz — pytania wylosujemy na nowo.',
  };
}
