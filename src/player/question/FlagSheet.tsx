import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { unsent } from '#/api/unsent';
import { problemDetail } from '#/learning/sessions/failures';
import { useFlagQuestion } from '#/learning/sessions/queries';
import { FormButtons, FormError, Input, Sheet, Text, useOpened } from '#/ui';
import { useDraft } from '#/ui/draft';
import { useSheetWrite } from '#/ui/sheet-write';
import { MAX_TEXT } from './rules';

const PLACE = 'flag/';
const FAILED_TEXT = 'Nie udało się wysłać zgłoszenia. Spróbuj ponownie.';

type FlagSheetProps = {
  /** The question to report; null closes the sheet. */
  questionId: string | null;
  onClose: () => void;
  /** The report is stored, be the sheet open or not. */
  onFlagged: (questionId: string) => void;
};

/** Tells the teacher that something is wrong with a question. */
export function FlagSheet({ questionId, ...host }: FlagSheetProps) {
  const { value: reported, opening } = useOpened(questionId, questionId);
  // Without the question there is nothing left to report.
  useEffect(() => () => unsent.close((id) => id.startsWith(PLACE)), []);
  return reported && <FlagForm key={opening} {...host} questionId={reported} open={questionId !== null} />;
}

type FlagFormProps = Omit<FlagSheetProps, 'questionId'> & {
  questionId: string;
  open: boolean;
};

function FlagForm({ questionId, open, onClose, onFlagged }: FlagFormProps) {
  const { mutateAsync } = useFlagQuestion();
  const write = useSheetWrite(open, FAILED_TEXT);
  const { run, busy, error } = write;
  const [comment, setComment] = useDraft(PLACE + questionId, '', write);

  const send = () =>
    run({
      send: async () => {
        await mutateAsync({ questionId, comment });
        onFlagged(questionId);
      },
      lost: 'Nie udało się wysłać zgłoszenia.',
      failed: (failure) => problemDetail(failure) ?? FAILED_TEXT,
      notice: () => ({ title: 'Zgłoszenie wysłane', body: 'Nauczyciel zobaczy je przy statystykach pytania.' }),
      done: onClose,
    });

  return (
    <Sheet
      open={open}
      onClose={onClose}
      wide="dialog"
      title="Zgłoś pytanie"
      subtitle="Błąd w treści, w kluczu albo niejasne polecenie — nauczyciel to sprawdzi."
      notice={<FormError>{error}</FormError>}
      footer={
        <FormButtons
          label="Wyślij zgłoszenie"
          busyLabel="Wysyłanie…"
          isBusy={busy !== null}
          onCancel={onClose}
          onSend={() => void send()}
        />
      }
    >
      <Input
        multiline
        value={comment}
        onChangeText={setComment}
        maxLength={MAX_TEXT}
        placeholder="Co jest nie tak? (opcjonalnie)"
        accessibilityLabel="Uwaga do pytania"
        style={styles.comment}
      />
      <Text variant="caption" tone="muted3" align="right">
        {comment.length} / {MAX_TEXT}
      </Text>
    </Sheet>
  );
}

const styles = StyleSheet.create({ comment: { minHeight: 110 } });
