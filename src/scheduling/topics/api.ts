// What a teacher knows and decides about a lesson's topic.

import { appClient, call, idem } from '#/api/client';

/** What to know before a planned lesson. */
export type LessonBrief = {
  topic?: { title: string; ordinal?: number | null; stuck: boolean; pinned: boolean } | null;
  groupProgress?: { completed: number; total: number } | null;
  lastSummary?: { text?: string | null } | null;
  weakAreas: { curriculumLessonId: string; title: string }[];
  absentMissedTopics: { studentId: string; curriculumLessonId: string; title: string }[];
  homework?: { toGrade: number; missing: number; submitted: number } | null;
};

/** Whose progress through the course a decision changes. */
export type TopicSubject = { subjectType: 'GROUP' | 'STUDENT'; subjectId: string; courseId: string };
export type TopicDecision = 'COMPLETED' | 'SKIPPED' | 'CONTINUED' | 'UNDO';

export const getLessonBrief = (lessonId: string) =>
  call<LessonBrief>(appClient().GET('/lessons/{lessonId}/brief', { params: { path: { lessonId } } }));

export const decideTopic = (subject: TopicSubject, decision: TopicDecision, scheduledLessonId: string, key?: string) =>
  call<void>(
    appClient().POST('/topic-coverage/decisions', {
      params: { header: idem(key) },
      body: { ...subject, decision, scheduledLessonId },
    }),
  );

export const unpinLessonTopic = (lessonId: string, key?: string) =>
  call<void>(
    appClient().DELETE('/lessons/{lessonId}/topic/pin', { params: { path: { lessonId }, header: idem(key) } }),
  );
