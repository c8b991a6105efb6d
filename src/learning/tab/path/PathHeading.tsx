import { View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import { curriculumErrorText } from '#/courses/curriculum/failures';
import { ErrorState, SectionTitle, Skeleton, Text } from '#/ui';
import { space } from '#/ui/theme';
import type { LearnCourse } from '../course';

/** Begins the path, and says so where there is none. */
export function PathHeading({ curriculum, rows }: Pick<LearnCourse, 'curriculum' | 'rows'>) {
  return (
    <View style={{ gap: space.sm, paddingTop: space.xl, paddingBottom: space.sm }}>
      <SectionTitle title="Ścieżka lekcji" />
      {isWaiting(curriculum) && <Skeleton rows={4} height={64} />}
      {hasFailed(curriculum) && (
        <ErrorState
          compact
          message={curriculumErrorText(curriculum.error, 'programu')}
          onRetry={() => void curriculum.refetch()}
        />
      )}
      {curriculum.data && rows.length === 0 && <Text tone="muted">Nauczyciel nie ułożył jeszcze programu kursu.</Text>}
    </View>
  );
}
