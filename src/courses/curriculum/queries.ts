import { queryOptions, useQuery } from '@tanstack/react-query';
import { appClient, call } from '#/api/client';
import { ROOT } from '#/api/keys';
import { nullOn404 } from '#/api/problems';
import { type Sent, withDefaults } from '#/api/requests/http';
import type { ContentAsset, Curriculum, CurriculumLesson, CurriculumModule, LessonMaterial } from './types';

export type SentCurriculumLesson = Sent<Omit<CurriculumLesson, 'type' | 'materials' | 'topics'>> & {
  type?: string;
  materials?: Sent<LessonMaterial>[];
  topicItems?: CurriculumLesson['topics'];
  /** Titles only. */
  topics?: string[];
};
export type SentCurriculum = {
  version?: number | null;
  modules?: (Omit<CurriculumModule, 'lessons'> & { lessons?: SentCurriculumLesson[] })[];
};

const toMaterial = (sent: Sent<LessonMaterial>): LessonMaterial => ({
  id: sent.id,
  title: sent.title ?? '',
  position: sent.position,
  kind: sent.kind,
  url: sent.url ?? null,
  assetId: sent.assetId ?? null,
  body: sent.body ?? null,
  visibility: sent.visibility,
  origin: sent.origin,
  aiLabel: sent.aiLabel,
});

const toLesson = ({ topicItems, topics = [], materials, ...sent }: SentCurriculumLesson): CurriculumLesson => ({
  id: sent.id,
  title: sent.title ?? '',
  type: sent.type ?? 'LESSON',
  position: sent.position,
  description: sent.description ?? null,
  archived: sent.archived,
  unlocked: sent.unlocked,
  origin: sent.origin,
  aiLabel: sent.aiLabel,
  ...(materials && { materials: materials.map(toMaterial) }),
  topics: topicItems
    ? topicItems.map(({ id, title, position }) => ({ id, title: title ?? '', position }))
    : topics.map((title, index) => ({ id: `${sent.id}-t${index}`, title, position: index })),
  interactivePassed: sent.interactivePassed ?? null,
  recommended: sent.recommended ?? null,
});

export async function fetchCurriculumStructure(courseId: string): Promise<Curriculum | null> {
  const sent = await nullOn404(
    call<SentCurriculum>(
      appClient().GET('/courses/{courseId}/modules', {
        params: { path: { courseId }, query: { content: 'structure' } },
      }),
    ),
  );
  return (
    sent && {
      id: courseId,
      courseId,
      version: sent.version ?? null,
      modules: (sent.modules ?? []).map(({ id, title, position, lessons = [] }) => ({
        id,
        title: title ?? '',
        position,
        lessons: lessons.map(toLesson),
      })),
    }
  );
}

export async function fetchCurriculumLesson(courseId: string, lessonId: string): Promise<CurriculumLesson | null> {
  const sent = await nullOn404(
    call<SentCurriculumLesson>(
      appClient().GET('/courses/{courseId}/lessons/{lessonId}', {
        params: { path: { courseId, lessonId }, query: { content: 'full' } },
      }),
    ),
  );
  return sent && toLesson(sent);
}

export const fetchContentAsset = async (courseId: string, assetId: string) =>
  withDefaults(
    await call<ContentAsset>(
      appClient().GET('/courses/{courseId}/assets/{assetId}', { params: { path: { courseId, assetId } } }),
    ),
    { fileName: '', contentType: '' },
  );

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
