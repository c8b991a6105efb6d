import { hasFailed, isWaiting } from '#/api/read';
import { useNow } from '#/platform/clock';
import { isInteractiveCourse } from '../course/interactive';
import { useMyPracticeCourses } from '../course/queries';
import { useOpenHomeworkByCourse } from '../homework/queries';
import { learnCardVisible, mainActionTarget, mainActionView, secondaryActions, secondaryView } from '../path/actions';
import { nodesOf } from '../path/build';
import { heroCopy } from '../path/hero';
import { mainAction } from '../path/next';
import { useLearningPath } from '../path/queries';
import { useMyTests } from '../tests/queries';
import { runningTest } from '../tests/state';

/** What the student's home says of learning; null if there is nothing to say, or not enough can be known. */
export function useLearnToday() {
  const now = useNow();
  const { courses, courseId, course, selfPaced, isLoading } = useMyPracticeCourses();
  const { overview, curriculum, path, ready } = useLearningPath(courseId, {
    selfPaced,
    classic: !isInteractiveCourse(course),
  });
  const running = runningTest(useMyTests(courseId).items);
  const openByCourse = useOpenHomeworkByCourse(courses.map(({ id }) => id));
  if (isLoading || isWaiting(overview)) return 'loading';
  if (!courseId || !overview.data) return null;
  if (!ready && !hasFailed(curriculum)) return 'loading';

  const main = mainAction(overview.data, path);
  const openHomework = [...openByCourse.values()].reduce((sum, count) => sum + count, 0);
  if (!learnCardVisible(main, openHomework) && !running) return null;
  const [offer] = main.kind === 'CLASS' ? secondaryActions(overview.data, path, main) : [];
  return {
    courseId,
    overview: overview.data,
    openHomework,
    title: heroCopy(overview.data, path, main, { now })?.title,
    action: mainActionView(main),
    target: mainActionTarget(main, courseId),
    offer: offer && { action: offer, view: secondaryView(offer, main) },
    running,
    titles: new Map(nodesOf(path).map((node) => [node.lessonId, node.title])),
  };
}
