import { useCurrentUser } from '#/session/auth';
import { CalendarScreen, StudentLessonsScreen } from '#/shell/role-views';

export default function LessonsTab() {
  return useCurrentUser().isStaff ? <CalendarScreen /> : <StudentLessonsScreen />;
}
