import { StyleSheet, View } from 'react-native';
import { SubmissionFiles } from '#/files/student/SubmissionFiles';
import { dueLabel } from '#/learning/dates';
import { useNow } from '#/platform/clock';
import { Chip, Text } from '#/ui';
import { dotted } from '#/ui/text/dotted';
import { space } from '#/ui/theme';
import { awaitsReview } from '../rules';
import { homeworkStatusChip } from '../texts';
import type { HomeworkItem } from '../types';
import { Callout } from './Callout';

/** Where the task stands: its state, its terms, and the teacher's word on it. */
export function Standing({ item }: { item: HomeworkItem }) {
  const { assignment, submission, state } = item;
  const { dueAt, points, allowLateSubmission } = assignment;
  const now = useNow();
  const chip = homeworkStatusChip(item);
  const grade = state === 'graded' ? submission?.grade : null;
  const fromTeacher = state === 'returned' || grade ? submission?.attachments.filter(({ feedback }) => feedback) : [];
  const terms = dotted(
    dueAt && state !== 'overdue' && `termin ${dueLabel(dueAt, now)}`,
    `${points} pkt`,
    allowLateSubmission && dueAt && 'spóźnione przyjmowane',
  );
  return (
    <>
      <View style={styles.row}>
        {chip && <Chip {...chip} />}
        <Text variant="caption" tone="muted" numberOfLines={1} style={styles.terms}>
          {terms}
        </Text>
      </View>
      {state === 'returned' && submission?.returnedFeedback && (
        <Callout tone="warn" icon="pencil" title="Do poprawy" text={submission.returnedFeedback} />
      )}
      {grade && <Callout tone="ok" icon="check" title={`Ocena: ${grade.points}/${points} pkt`} text={grade.feedback} />}
      {submission && fromTeacher && fromTeacher.length > 0 && (
        <SubmissionFiles submissionId={submission.id} files={fromTeacher} />
      )}
      {state === 'submitted' &&
        (awaitsReview(submission) ? (
          <Callout tone="info" icon="clock" title="Czeka na ocenę" />
        ) : (
          <Callout tone="ok" icon="check" title="Oddane" />
        ))}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
  terms: { flexShrink: 1 },
});
