import { ApiError } from '#/api/problems';
import type { Curriculum, CurriculumLesson, CurriculumModule } from './types';

const inOrder = <T extends { position: number }>(all: readonly T[]) => [...all].sort((a, b) => a.position - b.position);

/** The modules as students meet them, each with the lessons that are still part of it. */
export const orderedModules = (modules: readonly CurriculumModule[] = []): CurriculumModule[] =>
  inOrder(modules).map((module) => ({
    ...module,
    lessons: inOrder(module.lessons.filter((lesson) => !lesson.archived)),
  }));

/** Every lesson of a course, first to last: the one source for "next lesson" and "lesson 3 of 12". */
export const orderedLessons = (modules?: readonly CurriculumModule[]): CurriculumLesson[] =>
  orderedModules(modules).flatMap((module) => module.lessons);

export const hasLesson = (curriculum: Curriculum | null, lessonId: string) =>
  curriculum?.modules.some(({ lessons }) => lessons.some(({ id }) => id === lessonId)) ?? false;

const ENROLLMENT_CODES = ['enrollment_unavailable', 'course_access_unavailable'];

/** Why a programme or a part of it didn't load. `subject` is what is missing, in the genitive. */
export function curriculumErrorText(failure: unknown, subject = 'lekcji'): string {
  const { status, code = '' } = failure instanceof ApiError ? failure : { status: 0 };
  if (status === 503 && ENROLLMENT_CODES.includes(code))
    return 'Nie udało się sprawdzić Twojego zapisu na kurs. Spróbuj za chwilę.';
  if (status === 403) return 'Nie masz dostępu do tego kursu.';
  if (status >= 500) return `Serwer nie odpowiada — nie udało się pobrać ${subject}. Spróbuj za chwilę.`;
  return `Nie udało się pobrać ${subject}. Sprawdź internet i spróbuj ponownie.`;
}
