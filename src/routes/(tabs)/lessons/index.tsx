import { CalendarScreen } from '../../../scheduling/calendar/CalendarScreen';
import { StudentLessonsScreen } from '../../../scheduling/student-lessons/StudentLessonsScreen';
import { useCurrentUser } from '../../../session/auth';

export default function LessonsTab() {
  return useCurrentUser().isStaff ? <CalendarScreen /> : <StudentLessonsScreen />;
}
