import { useLocalSearchParams } from 'expo-router';
import { routeId, type RouteParam } from '#/learning/links';
import { StaffLearnNotice } from '#/learning/StaffLearnNotice';
import { ToTab } from '#/platform/window/go-back';
import { useCurrentUser } from '#/session/auth';
import { InteractivePlayer } from './InteractivePlayer';

export function InteractiveLessonRoute() {
  const params = useLocalSearchParams<Partial<Record<'lessonId' | 'course', RouteParam>>>();
  const { isStaff } = useCurrentUser();
  const [lessonId, courseId] = [params.lessonId, params.course].map(routeId);
  if (isStaff) return <StaffLearnNotice />;
  if (!lessonId || !courseId) return <ToTab />;
  return <InteractivePlayer key={lessonId} courseId={courseId} lessonId={lessonId} />;
}
