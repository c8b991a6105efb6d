import { StyleSheet } from 'react-native';
import { requestErrorMessage } from '#/scheduling/writing/failures';
import { ChipField, FormButtons, FormError, Input, Labeled, Sheet, Text, useOpened } from '#/ui';
import { useDraft } from '#/ui/draft';
import { useSheetWrite } from '#/ui/sheet-write';
import { useActiveEnrollment, useRequestWithdrawal } from './queries';
import { CHURN_REASONS, WITHDRAWAL_REASON_MAX, withdrawalValid } from './rules';

type WithdrawalSheetProps = { open: boolean; onClose: () => void; courseId: string; courseTitle: string };

/** Asks the school to end a student's place in a course. Each opening is a new form. */
export function WithdrawalSheet({ courseId, ...props }: WithdrawalSheetProps) {
  const enrollment = useActiveEnrollment(courseId);
  const { opening } = useOpened(null, props.open ? courseId : null);
  const { mutateAsync } = useRequestWithdrawal();
  return enrollment && <WithdrawalForm key={opening} {...props} enrollmentId={enrollment.id} onSend={mutateAsync} />;
}

type FormProps = Omit<WithdrawalSheetProps, 'courseId'> & {
  enrollmentId: string;
  onSend: ReturnType<typeof useRequestWithdrawal>['mutateAsync'];
};

const EMPTY: { reasonCode: string | null; reason: string } = { reasonCode: null, reason: '' };

function WithdrawalForm({ open, onClose, enrollmentId, courseTitle, onSend }: FormProps) {
  const write = useSheetWrite(open);
  const { run, busy, error, clearError } = write;
  const [draft, setDraft] = useDraft(`withdrawal/${enrollmentId}`, EMPTY, write);
  const { reasonCode, reason } = draft;

  const send = () => {
    if (!reasonCode) return;
    void run({
      send: () => onSend({ enrollmentId, reason: reason.trim(), reasonCode }),
      lost: 'Nie udało się wysłać prośby o rezygnację z kursu.',
      failed: (failure) => requestErrorMessage(failure),
      notice: () => ({ title: 'Prośba wysłana', body: 'Szkoła odpowie powiadomieniem.' }),
      done: onClose,
    });
  };

  return (
    <Sheet
      open={open}
      onClose={onClose}
      wide="dialog"
      title="Rezygnacja z kursu"
      subtitle={courseTitle}
      notice={<FormError>{error}</FormError>}
      footer={
        <FormButtons
          label="Wyślij prośbę"
          busyLabel="Wysyłanie…"
          variant="danger"
          isBusy={busy !== null}
          disabled={!withdrawalValid(reason, reasonCode)}
          onCancel={onClose}
          onSend={send}
        />
      }
    >
      <ChipField
        label="Powód rezygnacji"
        items={CHURN_REASONS}
        value={reasonCode}
        onChange={(code) => {
          setDraft({ ...draft, reasonCode: code });
          clearError();
        }}
      />
      <Labeled label="Opisz powód">
        <Input
          multiline
          numberOfLines={4}
          maxLength={WITHDRAWAL_REASON_MAX}
          value={reason}
          onChangeText={(text) => setDraft({ ...draft, reason: text })}
          placeholder="np. brak czasu w tym semestrze"
          aria-label="Opisz powód rezygnacji"
          style={styles.field}
        />
      </Labeled>
      <Text variant="caption" tone="muted">
        Po akceptacji szkoły stracisz dostęp do kursu.
      </Text>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  field: { minHeight: 90 },
});
