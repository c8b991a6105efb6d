import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { hasFailed, isWaiting, readNow } from '#/api/read';
import { useNow } from '#/platform/clock';
import { CANCEL_NOTE_MAX } from '#/scheduling/lessons/api';
import { draftPlace } from '#/scheduling/lessons/drafts';
import { lessonKeys, useLessonActions } from '#/scheduling/lessons/queries';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { requestErrorMessage } from '#/scheduling/writing/failures';
import { useScheduleWrite } from '#/scheduling/writing/write';
import { useCurrentUser } from '#/session/auth';
import {
  Banner,
  Button,
  ErrorState,
  FormError,
  Input,
  Labeled,
  Sheet,
  Skeleton,
  Text,
  useOpened,
  useSettled,
} from '#/ui';
import { fmtDayTime } from '#/ui/dates';
import { useDraft } from '#/ui/draft';
import { cancellationPreviewQuery, useCancellationPreview, useChargeQuote } from './queries';
import { cancelledNotice, freeCancelText, isLateCancel, lateCancelText, overText, quoteAmount } from './rules';

type Props = {
  /** The lesson to cancel; null closes the sheet. */
  lesson: ScheduledLesson | null;
  /** It was deleted. */
  isGone: boolean;
  title?: string;
  onClose: () => void;
};

/** Cancels a lesson once the student knows what that costs. */
export function CancelLessonSheet({ lesson, ...rest }: Props) {
  const { value: shown, opening } = useOpened(lesson, lesson?.id ?? null);
  return shown && <CancelForm key={opening} {...rest} lesson={shown} open={lesson !== null} />;
}

/** Nothing was sent: the student had read that it is free. */
const COSTS_NOW = 'Odwołanie jest teraz płatne. Sprawdź koszt i odwołaj lekcję jeszcze raz.';

function CancelForm({ lesson, isGone, title, open, onClose }: Props & { lesson: ScheduledLesson; open: boolean }) {
  const client = useQueryClient();
  const ticked = useNow();
  const [pressedAt, setPressedAt] = useState(ticked);
  const now = pressedAt > ticked ? pressedAt : ticked;
  const { uid } = useCurrentUser();
  const { cancel } = useLessonActions();
  const write = useScheduleWrite(open);
  const { id, startsAt, studentId, courseId, topic } = lesson;
  const [note, setNote] = useDraft(draftPlace('cancel', id), '', write);
  const preview = useCancellationPreview(id, open);
  const isLate = preview.data ? isLateCancel(preview.data, now) : false;
  const quote = useChargeQuote(studentId ?? uid, 'LATE_CANCEL', courseId, open && isLate);
  const over = overText(lesson, isGone);
  const hasStarted = Date.parse(startsAt) <= now.getTime();
  const isPriceKnown = !isLate || !isWaiting(quote);
  const isSettled = useSettled(String(isLate));
  const when = fmtDayTime(startsAt);

  /** The free time may have ended since, or the teacher have moved the lesson to today. */
  const checkIsFree = async () => {
    const cost = await readNow(client, cancellationPreviewQuery(id)).catch(() => preview.data);
    const at = new Date();
    if (!cost || !isLateCancel(cost, at)) return;
    setPressedAt(at);
    void client.invalidateQueries({ queryKey: lessonKeys.detail(id) });
    throw new Error(COSTS_NOW);
  };

  const send = () =>
    write.run({
      send: async () => {
        if (!isLate) await checkIsFree();
        return cancel.mutateAsync({ id, version: lesson.version, note: note.trim() || undefined });
      },
      lost: 'Nie udało się odwołać lekcji.',
      failed: (failure) =>
        failure instanceof Error && failure.message === COSTS_NOW
          ? COSTS_NOW
          : requestErrorMessage(failure, 'Nie udało się odwołać lekcji. Spróbuj ponownie.'),
      notice: ({ billable }) => cancelledNotice(billable ?? isLate),
      done: onClose,
    });

  return (
    <Sheet
      open={open}
      onClose={onClose}
      full
      title="Odwołaj lekcję"
      subtitle={`${title || topic?.trim() || 'Lekcja'} · ${when}`}
      notice={<FormError>{write.errorWhile(over === null)}</FormError>}
      footer={
        <>
          <Button label="Wróć" variant="ghost" onPress={onClose} />
          <Button
            label={write.busy ? 'Odwoływanie…' : 'Odwołaj lekcję'}
            variant="danger"
            loading={write.busy !== null}
            disabled={!preview.data || !isPriceKnown || !isSettled || hasStarted || over !== null}
            onPress={() => void send()}
          />
        </>
      }
    >
      {over || hasStarted ? (
        <Text tone="muted">{over ?? 'Lekcja już się zaczęła — odwołać ją może nauczyciel. Napisz do niego.'}</Text>
      ) : (
        <>
          {/* As high as what will be said of the cost. */}
          {isWaiting(preview) && <Skeleton rows={1} height={64} />}
          {/* The last known cost stays: the button goes by it. */}
          {hasFailed(preview) && (
            <ErrorState
              compact
              message="Nie udało się sprawdzić, czy odwołanie jest płatne."
              onRetry={() => void preview.refetch()}
            />
          )}
          {preview.data && isLate && (
            <Banner tone="warn">
              {isPriceKnown
                ? lateCancelText(preview.data.lateCancelWindowHours, quoteAmount(quote.data))
                : 'Sprawdzanie kwoty…'}
            </Banner>
          )}
          {preview.data && !isLate && <Text>{freeCancelText(when)}</Text>}
          <Labeled label="Wiadomość do nauczyciela (opcjonalnie)">
            <Input
              multiline
              value={note}
              onChangeText={setNote}
              maxLength={CANCEL_NOTE_MAX}
              placeholder="Np. powód odwołania"
              aria-label="Wiadomość do nauczyciela"
              style={{ minHeight: 80 }}
            />
          </Labeled>
        </>
      )}
    </Sheet>
  );
}
