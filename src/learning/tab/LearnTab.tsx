import { View } from 'react-native';
import { useCurrentUser } from '#/session/auth';
import { EmptyState, ErrorState, Screen, Skeleton } from '#/ui';
import { space } from '#/ui/theme';
import { useMyPracticeCourses } from '../course/queries';
import { NO_COURSE } from '../course/rules';
import { StaffLearnNotice } from '../StaffLearnNotice';
import { CourseScreen } from './CourseScreen';
import { LearnHeroSkeleton } from './LearnHero';

export const LearnTab = () => (useCurrentUser().isStaff ? <StaffLearnNotice /> : <LearnScreen />);

const MAX_WIDTH = 720;

/** Where a student learns: the course at hand, or why there is none. */
function LearnScreen() {
  const mine = useMyPracticeCourses();
  const { courseId, isLoading, isError, refetch } = mine;
  if (courseId) return <CourseScreen mine={mine} courseId={courseId} />;
  if (isLoading) {
    return (
      <Screen maxWidth={MAX_WIDTH}>
        <View style={{ gap: space.lg, paddingTop: space.md }}>
          <Skeleton rows={1} height={48} />
          <LearnHeroSkeleton />
          <Skeleton rows={3} height={72} />
        </View>
      </Screen>
    );
  }
  return (
    <Screen title="Nauka" maxWidth={MAX_WIDTH} onRefresh={refetch}>
      {isError ? (
        <ErrorState message="Nie udało się pobrać Twoich kursów." onRetry={() => void refetch()} />
      ) : (
        <EmptyState {...NO_COURSE} />
      )}
    </Screen>
  );
}
