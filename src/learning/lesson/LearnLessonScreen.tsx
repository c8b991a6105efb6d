/*
 * Opens a lesson from the route and shows its page, or whatever stands in the way of it. The outer
 * component settles who is looking and whether the id can be used; the inner one loads the data
 * and picks one state to draw.
 */
import { useLocalSearchParams } from 'expo-router';
import { View } from 'react-native';
import { hasFailed } from '#/api/read';
import { useCoverageRefresh } from '#/courses/coverage/refresh';
import { curriculumErrorText } from '#/courses/curriculum/rules';
import { ToTab, useGoBack } from '#/platform/window/go-back';
import { useCurrentUser } from '#/session/auth';
import { EmptyState, ErrorState, Screen, Skeleton } from '#/ui';
import { space } from '#/ui/theme';
import { NO_COURSE, NO_LESSON } from '../course/rules';
import { routeId } from '../links';
import { StaffLearnNotice } from '../StaffLearnNotice';
import { LessonPage } from './LessonPage';
import { lessonKicker } from './location';
import { useLessonPage } from './queries';

export function LearnLessonScreen() {
  const { id, course } = useLocalSearchParams();
  const lessonId = routeId(id);
  // These checks come before LessonScreen is mounted, so its queries don't start for staff or
  // without a lesson id.
  if (useCurrentUser().isStaff) return <StaffLearnNotice />;
  if (!lessonId) return <ToTab />;
  // The key mounts the screen anew for another lesson, so local state, such as a remembered
  // refusal, doesn't carry over.
  return <LessonScreen key={lessonId} lessonId={lessonId} requestedId={routeId(course)} />;
}

function LessonScreen({ lessonId, requestedId }: { lessonId: string; requestedId: string | null }) {
  const page = useLessonPage(lessonId, requestedId);
  const { mine, courseId, curriculum, location } = page;
  useCoverageRefresh(courseId);
  const back = useGoBack('/learn');
  return (
    <Screen
      subtitle={location ? lessonKicker(location) : 'Lekcja'}
      onBack={back}
      onRefresh={location ? page.refresh : undefined}
      maxWidth={720}
    >
      {stateOf()}
    </Screen>
  );

  // The order matters. A failed course query counts only when there are no courses to go on with.
  // Then courseId null means that there is no course, while undefined means that it isn't known
  // yet, so the two must not be merged.
  function stateOf() {
    if (mine.isError && mine.courses.length === 0)
      return <ErrorState message="Nie udało się pobrać Twoich kursów." onRetry={() => void mine.refetch()} />;
    if (hasFailed(curriculum))
      return <ErrorState message={curriculumErrorText(curriculum.error)} onRetry={() => void curriculum.refetch()} />;
    if (courseId === null) return <EmptyState {...NO_COURSE} />;
    if (courseId === undefined || curriculum.data === undefined)
      return (
        <View style={{ gap: space.sm }}>
          <Skeleton rows={1} height={140} />
          <Skeleton rows={4} height={52} />
        </View>
      );
    // Reached only with the curriculum loaded, so a missing location means that the lesson isn't
    // in it, not that it is still coming.
    if (!location) return <EmptyState {...NO_LESSON} />;
    return <LessonPage page={page} courseId={courseId} lesson={location.lesson} />;
  }
}
