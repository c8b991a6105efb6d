import { useReminderSummary } from '#/learning/reminder/reminder';
import { ActionLine } from '#/learning/ui/ActionLine';
import { useActiveEnrollment } from '#/learning/withdrawal/queries';
import { WithdrawalLine } from '#/learning/withdrawal/WithdrawalLine';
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
      <WithdrawalLine courseId={courseId} onOpen={onWithdrawal} last />
    </Card>
  );
}
