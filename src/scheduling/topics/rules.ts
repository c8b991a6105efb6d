// A lesson without a topic of its own: what it was about by the student's progress, or what comes next.

import type { CoverageEntry, CoverageTree } from '#/courses/coverage/types';
import type { Curriculum } from '#/courses/curriculum/types';
import type { ScheduledLesson } from '../lessons/types';
import { byStart } from '../terms/rules';

export type TopicInfo = {
  topic: string;
  /** The module of the course that the topic belongs to. */
  module?: string;
  /** Not held yet: the next topic that the student has not finished. */
  forecast?: true;
};

/** A student in a course. */
type TopicPair = { studentId: string; courseId: string };

export const pairKey = ({ studentId, courseId }: TopicPair) => `${studentId}|${courseId}`;

type Untitled = ScheduledLesson & TopicPair;

export const hasNoTopic = (lesson: ScheduledLesson): lesson is Untitled =>
  !lesson.topic?.trim() && lesson.status !== 'CANCELLED' && Boolean(lesson.studentId && lesson.courseId);

/** The next lesson of every student in every course, by pair: the only one whose topic can be forecast. */
export function nextLessons(upcoming: readonly ScheduledLesson[], now: Date): Map<string, string> {
  const next = new Map<string, string>();
  const ahead = upcoming
    .filter(hasNoTopic)
    .filter(({ awaiting, startsAt }) => !awaiting && Date.parse(startsAt) >= now.getTime());
  for (const lesson of ahead.sort(byStart)) {
    const key = pairKey(lesson);
    if (!next.has(key)) next.set(key, lesson.id);
  }
  return next;
}

export const distinctPairs = (lessons: readonly Untitled[]): TopicPair[] => [
  ...new Map(
    lessons.map(({ studentId, courseId }) => [pairKey({ studentId, courseId }), { studentId, courseId }]),
  ).values(),
];

type Known = {
  /** Lessons that refer to a curriculum lesson. */
  linked: readonly ScheduledLesson[];
  past: readonly Untitled[];
  next: readonly Untitled[];
  trees: ReadonlyMap<string, CoverageTree | undefined>;
  entries: readonly CoverageEntry[];
  curricula: readonly (Curriculum | null | undefined)[];
};

/** By lesson id. Where several sources know of a lesson, the last one here counts: it is the most reliable. */
export function guessTopics({ linked, past, next, trees, entries, curricula }: Known): Map<string, TopicInfo> {
  const titles = new Map(
    curricula.flatMap((curriculum) =>
      (curriculum?.modules ?? []).flatMap((module) =>
        module.lessons.map(({ id, title }): [string, TopicInfo] => [id, { topic: title, module: module.title }]),
      ),
    ),
  );
  const taught = new Map<string, string>();
  for (const { curriculumLessonId, sessionIds } of entries)
    for (const id of sessionIds) if (curriculumLessonId && !taught.has(id)) taught.set(id, curriculumLessonId);

  const guesses = new Map<string, TopicInfo>();
  const guess = (lesson: ScheduledLesson, info: TopicInfo | undefined) => info && guesses.set(lesson.id, info);
  for (const lesson of linked) guess(lesson, titles.get(lesson.curriculumLessonId ?? ''));
  for (const lesson of past) guess(lesson, titles.get(taught.get(lesson.id) ?? ''));
  for (const lesson of next) {
    const node = trees.get(pairKey(lesson))?.nodes.find(({ state, archived }) => state !== 'DONE' && !archived);
    if (node) guess(lesson, { topic: node.title, module: titles.get(node.lessonId ?? '')?.module, forecast: true });
  }
  return guesses;
}

/** The topic to show for a lesson, its own or a likely one; a forecast is marked by a tilde. */
export function topicLabel(
  { topic }: Pick<ScheduledLesson, 'topic'>,
  guess?: TopicInfo | null,
  fallback?: string | null,
): string | null {
  const own = topic?.trim();
  if (own) return own;
  if (!guess) return fallback ?? null;
  return guess.forecast ? `~ ${guess.topic}` : guess.topic;
}
