import { queryOptions, useQuery } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { fetchCurriculumLesson, fetchCurriculumStructure } from './api';

const CURRICULUM_STALE_MS = 300_000;
export const CURRICULUM_KEY = [ROOT.curriculum] as const;
const curriculumKey = (courseId: string) => [ROOT.curriculum, courseId, 'structure'] as const;
const curriculumLessonKey = (courseId: string, lessonId: string) =>
  [ROOT.curriculum, courseId, 'lesson', lessonId] as const;

/** For those who read the curricula of several courses at once. */
export const curriculumQuery = (courseId: string, enabled = true) =>
  queryOptions({
    queryKey: curriculumKey(courseId),
    queryFn: () => fetchCurriculumStructure(courseId),
    staleTime: CURRICULUM_STALE_MS,
    enabled,
  });

/** Null for a course without a curriculum. */
export const useCurriculumStructure = (courseId: string | null | undefined, enabled = true) =>
  useQuery(curriculumQuery(courseId ?? '', enabled && Boolean(courseId)));

/** One lesson with its materials; null for one that is gone. Waits for the course's structure, whose id it takes. */
export const useCurriculumLesson = (
  courseId: string | null | undefined,
  curriculumId: string | null | undefined,
  lessonId: string | null | undefined,
  enabled = true,
) =>
  useQuery({
    queryKey: curriculumLessonKey(courseId ?? '', lessonId ?? ''),
    queryFn: () => fetchCurriculumLesson(courseId ?? '', lessonId ?? ''),
    staleTime: CURRICULUM_STALE_MS,
    enabled: enabled && Boolean(courseId && curriculumId && lessonId),
  });
