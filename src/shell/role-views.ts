// Staff and students find different screens in the same tabs. A browser fetches only those of the person there.
import { lazyView } from '../platform/lazy-view';
import type { CurrentUser } from '../session/auth';

export const BillingDashboard = lazyView(() => import('../review/credits/BillingDashboard'), 'BillingDashboard');

export const StaffDashboard = lazyView(() => import('../scheduling/home/StaffDashboard'), 'StaffDashboard');
export const CalendarScreen = lazyView(() => import('../scheduling/calendar/CalendarScreen'), 'CalendarScreen');
export const StaffLessonScreen = lazyView(
  () => import('../scheduling/lesson-sheet/StaffLessonScreen'),
  'StaffLessonScreen',
);

export const StudentDashboard = lazyView(
  () => import('../scheduling/student-home/StudentDashboard'),
  'StudentDashboard',
);
export const StudentLessonsScreen = lazyView(
  () => import('../scheduling/student-lessons/StudentLessonsScreen'),
  'StudentLessonsScreen',
);
export const LessonDetailScreen = lazyView(
  () => import('../scheduling/student-lessons/LessonDetailScreen'),
  'LessonDetailScreen',
);

/** What a person's tabs begin with, the home first. */
export function viewsOf({ isStaff, isBilling }: Pick<CurrentUser, 'isStaff' | 'isBilling'>) {
  if (isStaff) return [StaffDashboard, CalendarScreen, StaffLessonScreen];
  return isBilling ? [BillingDashboard] : [StudentDashboard, StudentLessonsScreen, LessonDetailScreen];
}
