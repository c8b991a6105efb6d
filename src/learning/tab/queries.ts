import { useQueryClient, type Query } from '@tanstack/react-query';
import { useFocusEffect } from 'expo-router';
import { ROOT } from '#/api/keys';
import { hasFailed, isWaiting } from '#/api/read';
import { useCoverageRefresh } from '#/courses/coverage/refresh';
import { useFirstLoad } from '#/ui/first-load';
import { useCourseClasses } from '../classes';
import type { MyPracticeCourses } from '../course/queries';
import { interactiveNodeMeta, isInteractiveCourse } from '../course/rules';
import { useClosedTasks } from '../homework/drafts';
import { useHomework, useHomeworkSummary, useOpenHomeworkByCourse } from '../homework/queries';
import { mainAction, nextLessonId } from '../path/next';
import { useLearningPath } from '../path/queries';
import { pathRows } from '../path/rows';
import type { PathNode } from '../path/types';
import { useReportSettings } from '../report/queries';
import { useMyTests, type TestItem } from '../tests/queries';
import { testNodeLabel } from '../tests/texts';

/** All that the learn tab shows of one course. */
export function useLearnCourse({ courses, courseId, course, selfPaced }: MyPracticeCourses) {
  const isInteractive = isInteractiveCourse(course);
  const { overview, curriculum, coverage, path, ready } = useLearningPath(courseId, true, selfPaced, !isInteractive);
  const classes = useCourseClasses(courseId, !selfPaced);
  const { byLesson, next } = classes;
  const tests = useMyTests(courseId);
  const homework = useHomework(courseId);
  useClosedTasks(courseId, homework);
  const homeworkSummary = useHomeworkSummary(courseId);
  const openHomework = useOpenHomeworkByCourse(courses.map(({ id }) => id));
  const report = useReportSettings(courseId ?? '');

  const main = mainAction(overview.data, path);
  /** There is too little yet to say what comes next. */
  const isStepUnknown = isWaiting(overview) || (!ready && !hasFailed(curriculum));
  // A running test stands above the next step, and the date of the next class may take its text another line.
  const mayMove = tests.isUnsure || (main.kind === 'CLASS' && classes.isLoading);
  const isMoving = useFirstLoad(isStepUnknown || mayMove, courseId ?? '');
  const isHeroWaiting = !hasFailed(overview) && (isStepUnknown || isMoving);

  // The path opens at the current lesson, and the footer stands below it.
  const isPathLoading = useFirstLoad(!ready && !hasFailed(curriculum), courseId ?? '');

  const lessons = new Map(
    curriculum.data?.modules.flatMap((module) => module.lessons.map((lesson) => [lesson.id, lesson])),
  );
  const testOf = (lessonId: string): TestItem | undefined => tests.items.find(({ test }) => test.lessonId === lessonId);
  const metaOf = ({ state, lessonId }: PathNode): string | undefined => {
    const lesson = lessons.get(lessonId);
    if (state !== 'test')
      return isInteractive && lesson ? interactiveNodeMeta(lesson, course?.unlockEnforcement) : undefined;
    const item = testOf(lessonId);
    return testNodeLabel(item?.test, item?.my ?? null);
  };

  return {
    title: course?.title ?? 'Twój kurs',
    homework,
    homeworkSummary,
    openHomework,
    overview,
    curriculum,
    path,
    main,
    rows: isPathLoading ? [] : pathRows(path, nextLessonId(path)),
    isPathLoading,
    isHeroWaiting,
    /** What stands below the hero would be pushed away. */
    isFirstLoad: useFirstLoad(isHeroWaiting || isWaiting(report), courseId ?? ''),
    /** Points and streak count in this course. */
    isGamified: isInteractive && overview.data?.gamification !== false,
    classDates: {
      lastClassAt: byLesson.get(path.currentLessonId ?? '')?.[0]?.startsAt ?? null,
      nextClassAt: next?.startsAt ?? null,
    },
    titles: new Map([...lessons].map(([id, { title }]) => [id, title])),
    tests,
    testOf,
    metaOf,
    refetch: () => Promise.all([curriculum.refetch(), coverage.refetch(), classes.refetch()]),
  };
}

export type LearnCourse = ReturnType<typeof useLearnCourse>;

/** Practice, and whether the school has answered a request to leave the course. */
const shown = {
  type: 'active',
  predicate: ({ queryKey: [root] }: Query) => root === ROOT.practice || root === ROOT.withdrawalRequests,
} as const;

/** Keeps the tab true: what is old is read again when the student comes back. Gives the way to read all of it now. */
export function useLearnRefresh(mine: MyPracticeCourses, learn: LearnCourse) {
  const client = useQueryClient();
  useFocusEffect(() => void client.refetchQueries({ ...shown, stale: true }, { cancelRefetch: false }));
  useCoverageRefresh(mine.courseId);
  return () => Promise.all([client.refetchQueries(shown), mine.refetch(), learn.refetch()]);
}
