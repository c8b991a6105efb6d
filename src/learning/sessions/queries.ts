import { queryOptions } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { getInteractiveLesson } from './api';

/** The parts of an interactive lesson: played one by one, or read as one note. */
export const interactiveContentQuery = (courseId: string | null | undefined, lessonId: string) =>
  queryOptions({
    queryKey: [ROOT.interactiveContent, courseId, lessonId],
    queryFn: () => getInteractiveLesson(courseId ?? '', lessonId),
    enabled: Boolean(courseId),
  });
