import { useMyPracticeCourses } from '../course/queries';
import { useOpenHomeworkByCourse } from './queries';
import { learnTabBadge } from './rules';

/** The count on the learn tab: open homework of all the student's courses. */
export function useLearnTabBadge(enabled: boolean): number | '99+' | undefined {
  const { courses } = useMyPracticeCourses(enabled);
  const open = useOpenHomeworkByCourse(enabled ? courses.map(({ id }) => id) : [], enabled);
  return learnTabBadge(open.values());
}
