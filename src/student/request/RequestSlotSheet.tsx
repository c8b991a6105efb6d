import { StyleSheet, View } from 'react-native';
import { useTermProposalActions } from '#/scheduling/proposals/queries';
import { CHOOSE_SLOT_TEXT } from '#/scheduling/terms/rules';
import { requestErrorMessage } from '#/scheduling/writing/failures';
import { useScheduleWrite } from '#/scheduling/writing/write';
import { FormButtons, FormError, Sheet, useOpened, Chip, Text } from '#/ui';
import { useStillSent } from '#/ui/draft';
import { useRequestChoice, useRequestTerm, type RequestChoice, type RequestTerm } from './choice';
import { RequestFields } from './RequestFields';
import { newLessonSentNotice, NO_ENROLLMENT_TEACHER_TEXT, outcomeState } from './rules';

type Props = { open: boolean; onClose: () => void };

/** Asks a teacher for a new lesson, or for one every week. */
export function RequestSlotSheet({ open, onClose }: Props) {
  const { opening } = useOpened(null, open ? 'open' : null);
  const choice = useRequestChoice(open, opening);
  return opening > 0 && <RequestForm key={opening} open={open} onClose={onClose} choice={choice} />;
}

function RequestForm({ open, onClose, choice }: Props & { choice: RequestChoice }) {
  // A request for a new lesson is a proposal of its term.
  const { mutateAsync } = useTermProposalActions().create;
  const request = useRequestTerm(choice, open);
  const write = useScheduleWrite(open);
  useStillSent('new-request', write);
  const { courses, isPaused, courseState } = choice;
  const { body, isWeekly, isOverLimit } = request;
  const hasNoCourse = !courseState.isLoading && !courseState.isError && courses.length === 0;

  const check = () => {
    const missing = missingChoice(choice, request);
    if (missing || body) return missing;
    request.prepare();
    return 'Przygotowywanie cyklu. Spróbuj za chwilę.';
  };
  const send = () =>
    write.run({
      check,
      send: () => (body ? mutateAsync(body) : Promise.reject(new Error('No request'))),
      lost: 'Nie udało się wysłać prośby.',
      failed: (failure) => requestErrorMessage(failure),
      onTermTaken: () => request.setTerm(null),
      notice: (reply) => newLessonSentNotice(reply, isWeekly, choice.nameOf(reply.earlier?.newLesson?.instructorId)),
      done: onClose,
    });

  return (
    <Sheet
      open={open}
      onClose={onClose}
      wide="dialog"
      full
      title="Poproś o termin"
      subtitle={courses.length === 1 ? courses[0]?.title : undefined}
      notice={
        <>
          <Forecast {...request} />
          <FormError>{write.error}</FormError>
        </>
      }
      footer={
        <FormButtons
          label="Wyślij prośbę"
          busyLabel="Wysyłanie…"
          isBusy={write.busy !== null}
          disabled={hasNoCourse || isPaused || isOverLimit}
          onCancel={onClose}
          onSend={() => void send()}
        />
      }
    >
      <RequestFields choice={choice} request={request} onChange={write.clearProblem} />
    </Sheet>
  );
}

function missingChoice({ courseState, problem, teacherId }: RequestChoice, { term }: RequestTerm): string | null {
  if (courseState.isLoading) return 'Wczytywanie kursów. Spróbuj za chwilę.';
  if (courseState.isError) return 'Nie udało się pobrać Twoich kursów. Spróbuj ponownie.';
  if (problem) return problem;
  if (!teacherId) return NO_ENROLLMENT_TEACHER_TEXT;
  return term ? null : CHOOSE_SLOT_TEXT;
}

/** What would come of the request, before it is sent. */
function Forecast({ term, isWeekly, body, outcome, count, clashes, isOverLimit }: RequestTerm) {
  if (!term) return null;
  const state = outcomeState(outcome, isWeekly);
  if (!state) {
    if (!isWeekly || body) return null;
    return (
      <Text variant="caption" tone="muted">
        Liczenie cyklu…
      </Text>
    );
  }
  return (
    <View style={styles.chips}>
      <Chip {...state} />
      {count > 0 && <Chip label={`${count} lekcji`} tone="muted" />}
      {clashes > 0 && <Chip label={`Zajęte terminy: ${clashes}`} tone="warn" />}
      {isOverLimit && <Chip label="Ponad limit szkoły" tone="danger" />}
    </View>
  );
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 } });
