// Staff and students find different screens in the same tabs. A browser fetches only those of the person there.

import { lazyView } from '#/platform/lazy-view';
import type { CurrentUser } from '#/session/auth';

export const BillingDashboard = lazyView(() => import('#/review/credits/BillingDashboard'), 'BillingDashboard');

export const StaffDashboard = lazyView(() => import('#/staff/home/StaffDashboard'), 'StaffDashboard');
export const CalendarScreen = lazyView(() => import('#/staff/calendar/CalendarScreen'), 'CalendarScreen');
export const StaffLessonScreen = lazyView(() => import('#/staff/lesson-sheet/StaffLessonScreen'), 'StaffLessonScreen');

export const StudentDashboard = lazyView(() => import('#/student/home/StudentDashboard'), 'StudentDashboard');
export const StudentLessonsScreen = lazyView(
  () => import('#/student/lessons/StudentLessonsScreen'),
  'StudentLessonsScreen',
);
export const LessonDetailScreen = lazyView(() => import('#/student/detail/LessonDetailScreen'), 'LessonDetailScreen');

/** What a person's tabs begin with, the home first. */
export function viewsOf({ isStaff, isBilling }: Pick<CurrentUser, 'isStaff' | 'isBilling'>) {
  if (isStaff) return [StaffDashboard, CalendarScreen, StaffLessonScreen];
  return isBilling ? [BillingDashboard] : [StudentDashboard, StudentLessonsScreen, LessonDetailScreen];
}
