import { useLocalSearchParams } from 'expo-router';
import { isId } from '#/api/ids';
import { ToTab } from '#/platform/window/go-back';
import { useCurrentUser } from '#/session/auth';
import { LessonDetailScreen, StaffLessonScreen } from '#/shell/role-views';

export default function LessonDetailRoute() {
  const { id } = useLocalSearchParams();
  const { isStaff } = useCurrentUser();
  if (!isId(id)) return <ToTab href="/lessons" />;
  return isStaff ? <StaffLessonScreen id={id} /> : <LessonDetailScreen />;
}
