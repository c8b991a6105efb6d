// What a teacher knows and decides about a lesson's topic.

import { useQuery } from '@tanstack/react-query';
import { appClient, call, idem } from '#/api/client';
import { ROOT } from '#/api/keys';
import { withDefaults } from '#/api/requests/http';
import { useScheduleMutation } from '../writing/write';

/** What to know before a planned lesson. */
export type LessonBrief = {
  /**
   * Null or absent when there is no topic. The title is required here, which getLessonBrief sees
   * to by passing the topic through withDefaults.
   */
  topic?: { title: string; ordinal?: number | null; stuck: boolean; pinned: boolean } | null;
  /**
   * Shown as completed/total, so 1 of 8 reads "1/8 w grupie", and only beside a topic.
   */
  groupProgress?: { completed: number; total: number } | null;
  lastSummary?: { text?: string | null } | null;
  weakAreas: { curriculumLessonId: string; title: string }[];
  /**
   * The studentId lets briefParts put a name before the missed title.
   */
  absentMissedTopics: { studentId: string; curriculumLessonId: string; title: string }[];
  homework?: { toGrade: number; missing: number; submitted: number } | null;
};

/** Whose progress through the course a decision changes. */
export type TopicSubject = { subjectType: 'GROUP' | 'STUDENT'; subjectId: string; courseId: string };
export type TopicDecision = 'COMPLETED' | 'SKIPPED' | 'CONTINUED' | 'UNDO';

/**
 * The default for the topic and for each entry of the two lists, so that readers can take title as
 * a string.
 */
const UNTITLED = { title: '' };

async function getLessonBrief(lessonId: string): Promise<LessonBrief> {
  const sent = await call<LessonBrief>(
    appClient().GET('/lessons/{lessonId}/brief', { params: { path: { lessonId } } }),
  );
  const { topic, weakAreas, absentMissedTopics } = withDefaults(sent, { weakAreas: [], absentMissedTopics: [] });
  // The spread comes first so that the three filled-in fields replace those that were sent. A null
  // or absent topic passes through the && as it is.
  return {
    ...sent,
    topic: topic && withDefaults(topic, UNTITLED),
    weakAreas: weakAreas.map((area) => withDefaults(area, UNTITLED)),
    absentMissedTopics: absentMissedTopics.map((missed) => withDefaults(missed, UNTITLED)),
  };
}

/**
 * The subject's three fields are spread into the body beside the decision. The key only feeds the
 * header that idem makes.
 */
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

/**
 * The id is part of the cache key, so lessons do not share a brief. Within 30 seconds a remount
 * reads the cache without a new request, and a failed request shows as an error at once because
 * nothing retries it.
 */
export const useLessonBrief = (lessonId: string | null | undefined, enabled = true) =>
  useQuery({
    queryKey: [ROOT.lessons, 'brief', lessonId],
    // Without a lessonId the query is disabled and does not start by itself. The fallback is there
    // for the parameter's type, which takes no null.
    queryFn: () => getLessonBrief(lessonId ?? ''),
    enabled: enabled && Boolean(lessonId),
    staleTime: 30_000,
    retry: false,
  });

/**
 * A mutation takes one variable beside the key, so the three arguments of decideTopic travel as
 * one object.
 */
type Decision = { subject: TopicSubject; decision: TopicDecision; lessonId: string };

/**
 * Calls two hooks, so it must itself be called as a hook. unpinLessonTopic already takes one value
 * and a key and is passed as it stands, while decide has to unpack its object first.
 */
export const useTopicActions = () => ({
  decide: useScheduleMutation(({ subject, decision, lessonId }: Decision, key) =>
    decideTopic(subject, decision, lessonId, key),
  ),
  unpin: useScheduleMutation(unpinLessonTopic),
});
