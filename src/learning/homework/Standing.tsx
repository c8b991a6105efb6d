import { StyleSheet, View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import { SubmissionFiles } from '#/files/student/SubmissionFiles';
import { useNow } from '#/platform/clock';
import { Chip, Text, Icon, ErrorState, Skeleton, type GlyphName } from '#/ui';
import { dotted } from '#/ui/text/dotted';
import { space, radius, useTheme, type ColorKey } from '#/ui/theme';
import { dueLabel } from '../dates';
import { Panel } from '../ui/Panel';
import { useMyCodeTask } from './queries';
import { awaitsReview } from './rules';
import { homeworkStatusChip } from './texts';
import type { HomeworkItem } from './types';

/** Where the task stands: its state, its terms, and the teacher's word on it. */
export function Standing({ item }: { item: HomeworkItem }) {
  const { assignment, submission, state } = item;
  const { dueAt, points, allowLateSubmission } = assignment;
  const now = useNow();
  const chip = homeworkStatusChip(item);
  const grade = state === 'graded' ? submission?.grade : null;
  const fromTeacher =
    submission?.status === 'SUBMITTED' ? [] : submission?.attachments.filter(({ feedback }) => feedback);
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
      {submission?.status === 'RETURNED' && submission.returnedFeedback && (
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

/** How the student stands in a task that is solved in the code editor. */
export function CodeTaskBox({ assignmentId }: { assignmentId: string }) {
  const task = useMyCodeTask(assignmentId);
  const last = task.data?.lastSubmission;
  const isOpen = task.data && task.data.status !== 'PASSED' && task.data.status !== 'EXCUSED';
  return (
    <Panel>
      {isOpen && (
        <Text variant="caption" tone="muted">
          Start we wtyczce
        </Text>
      )}
      {isWaiting(task) && <Skeleton rows={1} height={32} />}
      {hasFailed(task) && (
        <ErrorState compact message="Nie udało się wczytać stanu zadania." onRetry={() => void task.refetch()} />
      )}
      {task.data && (
        <>
          <Text>{`Próby: ${task.data.attempts}`}</Text>
          <Text>
            {last
              ? `Ostatni wynik: ${last.score}/100 · ${last.points} pkt · testy ${last.tests.passed}/${last.tests.total}`
              : 'Brak oddań.'}
          </Text>
        </>
      )}
    </Panel>
  );
}

const LOOKS = {
  warn: ['moveBg', 'warnBd', 'warnFg'],
  ok: ['okBg', 'okBd', 'okFg'],
  info: ['infoBg', 'infoBd', 'infoFg'],
} satisfies Record<string, [bg: ColorKey, border: ColorKey, ink: ColorKey]>;

type CalloutProps = { tone: keyof typeof LOOKS; icon: GlyphName; title: string; text?: string | null };

/** How a task stands, and what the teacher says of it. */
function Callout({ tone, icon, title, text }: CalloutProps) {
  const { c } = useTheme();
  const [bg, border, ink] = LOOKS[tone];
  return (
    <View style={[styles.box, { backgroundColor: c[bg], borderColor: c[border] }]}>
      <View style={styles.icon}>
        <Icon name={icon} size={16} strokeWidth={2.2} color={c[ink]} />
      </View>
      <View style={styles.texts}>
        <Text weight={600} tone="inherit" style={{ color: c[ink] }}>
          {title}
        </Text>
        {text && <Text tone="text2">{text}</Text>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
  terms: { flexShrink: 1 },
  box: { flexDirection: 'row', gap: space.sm, padding: space.md, borderWidth: 1, borderRadius: radius.panel },
  // Level with the title.
  icon: { height: 21, justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
});
