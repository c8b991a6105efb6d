import { useQueries, type UseQueryResult } from '@tanstack/react-query';
import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { coverageEntriesQuery, coverageTreeQuery } from '#/courses/coverage/queries';
import { curriculumQuery } from '#/courses/curriculum/queries';
import { useAuth } from '#/session/auth';
import { useCourses } from '#/session/people/directory';
import { addDays, mondayOf, startOfDay } from '#/ui/dates';
import { useLessons } from '../lessons/queries';
import type { LessonQuery, ScheduledLesson } from '../lessons/types';
import { distinctPairs, guessTopics, hasNoTopic, nextLessons, pairKey, topicLabel, type TopicInfo } from './rules';

const FORECAST_DAYS = 59;

const dataOf = <T>(results: UseQueryResult<T>[]) => results.map(({ data }) => data);

/** Everything planned from today to the end of the week of the last lesson: which of them is a student's next one? */
function upcomingQuery(ahead: readonly ScheduledLesson[], now: Date, instructorId?: string): LessonQuery | null {
  if (ahead.length === 0) return null;
  const last = ahead.reduce((latest, { startsAt }) => (startsAt > latest ? startsAt : latest), '');
  const from = startOfDay(now).toISOString();
  return { from, to: addDays(mondayOf(last), 7).toISOString(), status: ['PLANNED'], instructorId };
}

/** The lessons without a topic of their own, by where one can be found. */
function useUntitled(lessons: readonly ScheduledLesson[]) {
  const [now] = useState(() => new Date());
  const untitled = lessons.filter(hasNoTopic);
  // One that was held since the screen was opened is past too.
  const past = untitled.filter(({ status, startsAt }) => status !== 'PLANNED' || new Date(startsAt) < now);
  const horizon = addDays(startOfDay(now), FORECAST_DAYS);
  return {
    now,
    past,
    pastPairs: distinctPairs(past),
    ahead: untitled.filter(({ startsAt }) => new Date(startsAt) >= now && new Date(startsAt) < horizon),
    linked: lessons.filter(({ curriculumLessonId, courseId }) => curriculumLessonId && courseId),
  };
}

/** Of the lessons ahead, those that are a student's next one in their course. */
function useNextLessons({ ahead, now }: ReturnType<typeof useUntitled>, enabled: boolean, instructorId?: string) {
  const upcoming = useLessons(upcomingQuery(ahead, now, instructorId), enabled, 0);
  const firsts = nextLessons(upcoming.data ?? [], now);
  const next = ahead.filter((lesson) => firsts.get(pairKey(lesson)) === lesson.id);
  return { next, nextPairs: distinctPairs(next) };
}

/**
 * Topics for lessons that have none. Each student costs a request, so pass what is on display and no more. With an
 * instructor, only that teacher's lessons get a forecast.
 */
export function useLessonTopics(lessons: readonly ScheduledLesson[], enabled = true, instructorId?: string) {
  const untitled = useUntitled(lessons);
  const { past, pastPairs, linked } = untitled;
  const { next, nextPairs } = useNextLessons(untitled, enabled, instructorId);
  const trees = useQueries({
    queries: nextPairs.map(({ studentId, courseId }) => coverageTreeQuery(studentId, courseId, enabled)),
    combine: dataOf,
  });
  const entries = useQueries({
    queries: pastPairs.map(({ studentId, courseId }) => coverageEntriesQuery(studentId, courseId, enabled)),
    combine: dataOf,
  });
  const courses = new Set([
    ...nextPairs.filter((_, index) => trees[index]?.nodes.length).map(({ courseId }) => courseId),
    ...pastPairs.filter((_, index) => entries[index]?.length).map(({ courseId }) => courseId),
    ...linked.map(({ courseId }) => courseId ?? ''),
  ]);
  const curricula = useQueries({
    queries: [...courses].map((courseId) => curriculumQuery(courseId, enabled)),
    combine: dataOf,
  });

  const guesses = guessTopics({
    linked,
    past,
    next,
    trees: new Map(nextPairs.map((pair, index) => [pairKey(pair), trees[index]])),
    entries: entries.flatMap((some) => some ?? []),
    curricula,
  });
  return { topicOf: ({ id }: Pick<ScheduledLesson, 'id'>): TopicInfo | undefined => guesses.get(id) };
}

/**
 * The topic to show for each lesson, its own or a likely one; pass the lessons that show one. It is looked up only while
 * the screen shows.
 */
export function useTopicLabels(lessons: readonly ScheduledLesson[]) {
  const { user } = useAuth();
  const { title } = useCourses();
  const isShown = useIsFocused();
  const { topicOf } = useLessonTopics(lessons, isShown && Boolean(user), user?.isAdmin ? undefined : user?.uid);
  return (lesson: ScheduledLesson) => topicLabel(lesson, topicOf(lesson), title(lesson.courseId));
}
