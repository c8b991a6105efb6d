import { useCurriculumStructure } from '#/courses/curriculum/queries';
import { orderedModules } from '#/courses/curriculum/rules';
import type { CurriculumModule } from '#/courses/curriculum/types';
import { NAME_TO_COME } from '#/session/people/name-to-come';

/** "Lekcja 3 z 12" and the module that it stands in; null for one that is no longer in the course. */
export function lessonPlace(modules: readonly CurriculumModule[] | undefined, lessonId: string) {
  const lessons = orderedModules(modules).flatMap((module) => module.lessons.map((lesson) => ({ lesson, module })));
  const index = lessons.findIndex(({ lesson }) => lesson.id === lessonId);
  const found = lessons[index];
  if (!found) return null;
  const { lesson, module } = found;
  return { title: lesson.title, moduleTitle: module.title.trim() || null, number: index + 1, count: lessons.length };
}

/** Where the lesson stands in its course. Its title is a grey bar until it is known, and empty where it has none. */
export function useLessonPlace(courseId: string, lessonId: string) {
  const structure = useCurriculumStructure(courseId);
  const place = lessonPlace(structure.data?.modules, lessonId);
  const title = place?.title ?? (structure.isLoading ? NAME_TO_COME : '');
  return { title, moduleTitle: place?.moduleTitle ?? null, number: place?.number ?? null, count: place?.count ?? null };
}
