import { ScrollView, View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import { messagingErrorMessage } from '#/api/refusals';
import { ErrorState, Skeleton, Text } from '#/ui';
import { space } from '#/ui/theme';
import type { ChannelCreation } from './creation';
import { RadioTile } from './RadioTile';

export function CourseStep({ creation, height }: { creation: ChannelCreation; height: number }) {
  const { courses, students, draft, isAdmin, chooseCourse } = creation;
  return (
    <ScrollView style={{ height }}>
      {isWaiting(students) && <Skeleton rows={3} height={60} />}
      {hasFailed(students) && (
        <ErrorState
          compact
          message={messagingErrorMessage(students.error, 'Nie udało się pobrać kursów.')}
          onRetry={() => void students.refetch()}
        />
      )}
      {students.data && courses.length === 0 && (
        <Text tone="muted" align="center">
          {isAdmin ? 'W szkole nie ma kursów z kursantami.' : 'Nie uczysz jeszcze w żadnym kursie.'}
        </Text>
      )}
      <View role="radiogroup" aria-label="Kurs" style={{ gap: space.sm }}>
        {courses.map((course) => (
          <RadioTile
            key={course.courseId}
            icon="book"
            title={course.title ?? 'Kurs bez nazwy'}
            meta="Kursanci dołączają sami"
            selected={course.courseId === draft.courseId}
            onPress={() => chooseCourse(course)}
          />
        ))}
      </View>
    </ScrollView>
  );
}
