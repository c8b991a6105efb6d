import type { MyPracticeCourses } from '../course/queries';
import type { useHomework } from '../homework/queries';
import { isReport } from '../homework/rules';
import type { learnLinkParams } from '../links';

type Link = ReturnType<typeof learnLinkParams>;
/** The student's courses, and the tasks of the one that shows. */
export type Courses = Pick<MyPracticeCourses, 'courses' | 'courseId' | 'isLoading' | 'isError'>;
export type Homework = Pick<ReturnType<typeof useHomework>, 'items' | 'isLoading' | 'isError' | 'isOutdated'>;

/** "failed": the task's list could not be loaded; the link waits for the next try. */
type LinkStep = 'wait' | 'failed' | 'done' | 'no-course' | 'no-task' | 'open' | 'report';

export function linkStep(
  { courseId, assignmentId }: Link,
  mine: Courses,
  homework: Homework,
  fetching: boolean,
): LinkStep {
  if (mine.isLoading || mine.isError) return 'wait';
  if (courseId && !mine.courses.some(({ id }) => id === courseId)) return 'no-course';
  if (courseId && courseId !== mine.courseId) return 'wait';
  if (!assignmentId) return 'done';
  if (homework.isLoading || fetching) return 'wait';
  const task = homework.items.find(({ assignment }) => assignment.id === assignmentId);
  if (task) return isReport(task) ? 'report' : 'open';
  return homework.isError || homework.isOutdated ? 'failed' : 'no-task';
}
