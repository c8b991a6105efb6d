import { useCurriculumStructure } from '#/courses/curriculum/queries';
import { NAME_TO_COME } from '#/session/people/name-to-come';
import { lessonPlace } from '../copy/welcome';

/** Where the lesson stands in its course. Its title is a grey bar until it is known, and empty where it has none. */
export function useLessonPlace(courseId: string, lessonId: string) {
  const structure = useCurriculumStructure(courseId);
  const place = lessonPlace(structure.data?.modules, lessonId);
  const title = place?.title ?? (structure.isLoading ? NAME_TO_COME : '');
  return { title, moduleTitle: place?.moduleTitle ?? null, number: place?.number ?? null, count: place?.count ?? null };
}
