import { useLocalSearchParams } from 'expo-router';
import { isId } from '../../../api/ids';
import { StaffLessonScreen } from '../../../scheduling/lesson-sheet/StaffLessonScreen';
import { LessonDetailScreen } from '../../../scheduling/student-lessons/LessonDetailScreen';
import { useCurrentUser } from '../../../session/auth';

export default function LessonRoute() {
  const { id } = useLocalSearchParams();
  const { isStaff } = useCurrentUser();
  return isStaff && isId(id) ? <StaffLessonScreen id={id} /> : <LessonDetailScreen />;
}
