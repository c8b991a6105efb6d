import { useReminderSummary } from '#/learning/reminder/queries';
import { ActionLine } from '#/learning/ui/ActionLine';
import { useActiveEnrollment, useWithdrawalRequests } from '#/learning/withdrawal/queries';
import { withdrawalState } from '#/learning/withdrawal/rules';
import { Card } from '#/ui';
import { space } from '#/ui/theme';

type PathFooterProps = { courseId: string; onReminder: () => void; onWithdrawal: () => void };

/** What stands at the end of the path. */
export function PathFooter({ courseId, onReminder, onWithdrawal }: PathFooterProps) {
  const summary = useReminderSummary();
  const canLeave = useActiveEnrollment(courseId) !== undefined;
  return (
    <Card kind="rows" style={{ marginTop: space.xxl }}>
      <ActionLine icon="bell" title="Przypomnienie o nauce" subtitle={summary} onPress={onReminder} last={!canLeave} />
      <WithdrawalLine courseId={courseId} onOpen={onWithdrawal} />
    </Card>
  );
}

const LOOKS = {
  REQUESTED: { subtitle: 'Prośba wysłana', tone: 'info' },
  REJECTED: { subtitle: 'Prośba odrzucona', tone: 'warn' },
} as const;

const isKnown = (state: string | null): state is keyof typeof LOOKS => state !== null && Object.hasOwn(LOOKS, state);

/** The way out of a course, and where a request for it stands. Only a running enrollment has one. */
function WithdrawalLine({ courseId, onOpen }: { courseId: string; onOpen: () => void }) {
  const enrollment = useActiveEnrollment(courseId);
  const requests = useWithdrawalRequests();
  if (!enrollment) return null;

  const state = withdrawalState(requests.data, enrollment.id);
  return (
    <ActionLine
      icon="logout"
      title="Zrezygnuj z kursu"
      {...(isKnown(state) && LOOKS[state])}
      onPress={() => state !== 'REQUESTED' && onOpen()}
      last
    />
  );
}
