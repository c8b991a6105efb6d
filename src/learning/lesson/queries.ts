// All that the page of a lesson reads, put together.

import { isWaiting, readState } from '#/api/read';
import { useCurriculumLesson } from '#/courses/curriculum/queries';
import { useNow } from '#/platform/clock';
import { contentAiLabel } from '#/ui/marks/ai-label';
import { useClassSummaries, useCourseClasses, classesOfLesson } from '../classes';
import { useLessonCourse } from '../course/queries';
import { isInteractiveCourse, isEnded, isSelfPaced } from '../course/rules';
import { useHomework } from '../homework/queries';
import { tasksOfLesson } from '../homework/rules';
import { TEST_TYPES } from '../path/build';
import { lessonStatus, practiceLines } from '../path/labels';
import { moduleTestAfter, findNode, roadTo } from '../path/next';
import { useLearningPath } from '../path/queries';
import { useMyTests } from '../tests/queries';
import { locateLesson } from './location';

const SHOWN_CLASSES = 5;

export function useLessonPage(lessonId: string, requestedId: string | null) {
  const { mine, courseId } = useLessonCourse(lessonId, requestedId);
  const course = mine.courses.find(({ id }) => id === courseId) ?? null;
  const selfPaced = isSelfPaced(course);
  const isInteractive = isInteractiveCourse(course);

  const { overview, curriculum, coverage, path, ready } = useLearningPath(courseId, true, selfPaced, !isInteractive);
  const location = locateLesson(curriculum.data, lessonId);
  const isUnlocked = location !== null && location.lesson.unlocked !== false;
  const node = findNode(path, lessonId);

  const classes = useCourseClasses(courseId, !selfPaced);
  const held = classesOfLesson(lessonId, classes.classes, coverage.entries);
  const summaries = useClassSummaries(held.slice(0, SHOWN_CLASSES), location !== null);
  const homework = useHomework(courseId);
  const tests = useMyTests(courseId);
  const lesson = useCurriculumLesson(courseId, curriculum.data?.id, lessonId, isUnlocked);

  const testOf = (id: string | undefined) => tests.items.find(({ test }) => test.lessonId === id) ?? null;
  const moduleTest = moduleTestAfter(path, lessonId);
  const practice = overview.data?.lessons.find((one) => one.lessonId === lessonId);
  const now = useNow();
  const dates = { now, lastClassAt: held[0]?.startsAt, nextClassAt: classes.next?.startsAt };
  const isCurrent = path.currentLessonId === lessonId;

  return {
    mine,
    courseId,
    selfPaced,
    isInteractive,
    /** A test of such a course has questions only. */
    isPlayed: isInteractive && isUnlocked && !isEnded(course) && !TEST_TYPES.includes(location.lesson.type),
    isEnded: isEnded(course),
    curriculum,
    location,
    isUnlocked,
    node,
    progress: readState(overview),
    /** Nobody knows yet how the student stands in it. */
    isStandingLoading: !ready || isWaiting(overview),
    /** Without the practice every lesson seems to have no questions. */
    practised: overview.data ? node : null,
    practice,
    road: isEnded(course) && !selfPaced ? [] : roadTo(path, lessonId),
    status:
      node && ready && (path.isKnown || !selfPaced)
        ? lessonStatus(node, isCurrent, path.byClasses, dates, selfPaced)
        : null,
    aiLabel: contentAiLabel(location?.lesson),
    lines: isInteractive ? practiceLines(node, practice, now) : [],
    classes,
    held,
    summaries,
    homework,
    tasks: tasksOfLesson(homework.items, lessonId),
    tests,
    test: testOf(lessonId),
    moduleTest: moduleTest && { title: moduleTest.title, item: testOf(moduleTest.lessonId) },
    lesson,
    refresh: () =>
      Promise.all([
        curriculum.refetch(),
        overview.refetch(),
        coverage.refetch(),
        classes.refetch(),
        homework.refetch(),
        tests.refetch(),
        ...(isUnlocked ? [lesson.refetch()] : []),
      ]),
  };
}

export type LessonPageData = ReturnType<typeof useLessonPage>;
