import { StyleSheet, View } from 'react-native';
import { refusedByServer } from '#/api/problems';
import { hasFailed, isWaiting } from '#/api/read';
import { Card, Chip, ErrorState, Skeleton, Text } from '#/ui';
import { plural } from '#/ui/dates';
import { space } from '#/ui/theme';
import { useCodeExams } from './queries';
import { examChip, examWindow } from './texts';
import type { CodeExam } from './types';

/** The programming exams of a lesson. A school without them refuses the list, and then nothing shows. */
export function CodeExamCard({ courseId, lessonId }: { courseId: string; lessonId: string }) {
  const exams = useCodeExams(courseId);
  if (isWaiting(exams)) return <Skeleton rows={1} height={64} />;
  if (hasFailed(exams)) {
    return refusedByServer(exams.error) ? null : (
      <ErrorState compact message="Nie udało się wczytać sprawdzianów." onRetry={() => void exams.refetch()} />
    );
  }
  const ofLesson = exams.data?.filter((exam) => exam.lessonId === lessonId) ?? [];
  return (
    ofLesson.length > 0 && (
      <View style={{ gap: space.sm }}>
        {ofLesson.map((exam) => (
          <Exam key={exam.examKey} exam={exam} />
        ))}
      </View>
    )
  );
}

function Exam({ exam }: { exam: CodeExam }) {
  const { title, result, timeLimitMinutes, attemptsLeft, startable } = exam;
  const chip = examChip(exam);
  const { closed, labels } = examWindow(exam);
  const facts = [
    result && `${result.points}/${result.maxPoints} pkt`,
    `${timeLimitMinutes} min`,
    plural(attemptsLeft, 'podejście', 'podejścia', 'podejść'),
    ...labels,
  ].filter(Boolean);
  return (
    <Card kind="panel" style={{ gap: space.sm }}>
      <Text variant="row" weight={600}>
        {title}
      </Text>
      <View style={styles.facts}>
        {chip && <Chip {...chip} />}
        {closed && <Chip label="Zamknięty" tone="muted" />}
        {facts.map((fact) => (
          <Text key={fact} variant="caption" tone="muted">
            {fact}
          </Text>
        ))}
      </View>
      {startable && (
        <Text variant="caption" tone="muted">
          Start we wtyczce
        </Text>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.md, rowGap: 6 },
});
