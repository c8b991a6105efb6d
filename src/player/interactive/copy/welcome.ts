// What a student reads before an interactive lesson and before its final questions.

import { orderedModules } from '#/courses/curriculum/rules';
import type { CurriculumModule } from '#/courses/curriculum/types';
import { questionsLabel } from '#/learning/plurals';
import { plural, pluralForm } from '#/ui/dates';

const SCREEN_SECONDS = 25;
const QUESTION_SECONDS = 35;

export const lessonMinutes = (screens: number, questions: number) =>
  Math.max(2, Math.round((SCREEN_SECONDS * screens + QUESTION_SECONDS * questions) / 60));

type LessonLength = { minutes: number; screens: number; questions: number };

export function welcomeLead({ minutes, screens, questions }: LessonLength): string {
  const time = plural(minutes, 'minutę', 'minuty', 'minut');
  if (screens === 0)
    return `Krótki trening na około ${time}. Odpowiesz na ${questionsLabel(questions)} i sprawdzisz, co już wiesz.`;
  const lesson = minutes <= 10 ? 'Krótka lekcja' : 'Lekcja';
  const course =
    questions > 0
      ? 'Najpierw poznasz temat, a na koniec sprawdzisz się w kilku pytaniach.'
      : 'Przeczytasz ją w swoim tempie, bez pytań na koniec.';
  return `${lesson} na około ${time}. ${course}`;
}

export const resumeLine = (passed: number, total: number) =>
  `Wracasz tam, gdzie skończyłeś. ${
    passed > 0 ? `Masz już za sobą ${passed} z ${total} części lekcji.` : 'Reszta lekcji czeka.'
  }`;

export const checkIntroText = (questions: number) =>
  `Na koniec przed Tobą ${questionsLabel(questions)}. Odpowiadasz bez zaglądania do lekcji, a wynik zdecyduje o jej zaliczeniu.`;

/** The word alone. */
export const partsWord = (count: number) => pluralForm(count, 'część lekcji', 'części lekcji', 'części lekcji');

/** "Lekcja 3 z 12" and the module that it stands in; null for one that is no longer in the course. */
export function lessonPlace(modules: readonly CurriculumModule[] | undefined, lessonId: string) {
  const lessons = orderedModules(modules).flatMap((module) => module.lessons.map((lesson) => ({ lesson, module })));
  const index = lessons.findIndex(({ lesson }) => lesson.id === lessonId);
  const found = lessons[index];
  if (!found) return null;
  const { lesson, module } = found;
  return { title: lesson.title, moduleTitle: module.title.trim() || null, number: index + 1, count: lessons.length };
}
