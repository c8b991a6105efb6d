import { useNow } from '#/platform/clock';
import { draftPlace } from '#/scheduling/lessons/drafts';
import { useOpenLesson } from '#/scheduling/lessons/queries';
import { MARKED_TEXT, settledText } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useStoredAbsence, useTodoActions } from '#/scheduling/todo/queries';
import { isSameChoice, takingPart, toggleId } from '#/scheduling/todo/rules';
import { UnknownAbsence } from '#/scheduling/todo/UnknownAbsence';
import { useScheduleWrite } from '#/scheduling/writing/write';
import type { NameOf } from '#/session/people/directory';
import { Button, FormError, OptionRow, Sheet, Text, useOpened } from '#/ui';
import { fmtDayShort, fmtRange } from '#/ui/dates';
import { useDraft } from '#/ui/draft';
import { capabilitiesOf } from './lesson-sheet/rules';

type Props = {
  /** The group lesson to record; null closes the sheet. */
  lesson: ScheduledLesson | null;
  nameOf?: NameOf;
  onClose: () => void;
};

/** Who was absent from a group's lesson. */
export function AttendanceSheet({ lesson, ...host }: Props) {
  const { value: shown, opening } = useOpened(lesson, lesson && lesson.id);
  return shown && <AttendanceList key={opening} {...host} lesson={shown} open={lesson !== null} />;
}

const NOBODY: ReadonlySet<string> = new Set();

/** Why there is no list: nobody is or was there. A planned lesson may have been moved to a later time meanwhile. */
function unheldText(lesson: ScheduledLesson, isGone: boolean, canRecord: boolean): string | null {
  if (isGone || lesson.status === 'CANCELLED') return settledText(lesson, isGone);
  return lesson.status === 'PLANNED' && !canRecord ? 'Obecności na tej lekcji nie można teraz zapisać.' : null;
}

function AttendanceList({ lesson: shown, open, nameOf, onClose }: Props & { lesson: ScheduledLesson; open: boolean }) {
  const { lesson, isGone } = useOpenLesson(shown, open);
  const { attendance } = useTodoActions();
  const write = useScheduleWrite(open);
  const { run, busy, errorWhile } = write;
  const { id, startsAt, endsAt, participants = [] } = lesson;
  const isAllowed = capabilitiesOf(lesson, useNow()).recordAttendance;
  const unheld = unheldText(lesson, isGone, isAllowed);
  const canRecord = isAllowed && unheld === null;
  const stored = useStoredAbsence(lesson, open);
  // Until the first tap the list follows the record; from then on a refresh takes nothing back.
  const [tapped, setTapped, isNew] = useDraft<readonly string[] | null>(draftPlace('attendance', id), null, write);
  const chosen = tapped ? takingPart(new Set(tapped), lesson) : (stored.absent ?? NOBODY);
  const absent = canRecord ? chosen : stored.absent;
  const error = errorWhile(canRecord);

  const save = () =>
    run({
      send: () => attendance.mutateAsync({ id, version: lesson.version, absent: [...(absent ?? [])] }),
      lost: 'Nie udało się zapisać obecności.',
      notice: () => ({ title: 'Obecność zapisana' }),
      done: onClose,
    });

  return (
    <Sheet
      open={open}
      onClose={onClose}
      dirty={canRecord && isNew && !isSameChoice(chosen, stored.absent ?? NOBODY)}
      title="Obecność w grupie"
      subtitle={`${fmtDayShort(startsAt)} · ${fmtRange(startsAt, endsAt)}`}
      notice={<FormError>{error}</FormError>}
      footer={
        // Without a footer the kit shows no notice.
        (canRecord || busy !== null || error) && (
          <Button
            // A new button takes over the focus, which one that stays disabled would lose.
            key={String(canRecord)}
            label="Zapisz obecność"
            variant="primary"
            disabled={!canRecord}
            loading={busy !== null}
            onPress={() => void save()}
          />
        )
      }
    >
      {unheld ? (
        <Text>{unheld}</Text>
      ) : (
        <>
          <Text variant="caption" tone="muted">
            {canRecord ? 'Zaznacz osoby, których nie było.' : MARKED_TEXT}
          </Text>
          {absent ? (
            participants.map(({ studentId }) => (
              <OptionRow
                key={studentId}
                multiple
                disabled={!canRecord}
                selected={absent.has(studentId)}
                title={nameOf?.(studentId) ?? 'Uczeń'}
                meta={absent.has(studentId) ? 'nieobecny' : 'obecny'}
                onPress={() => setTapped([...toggleId(absent, studentId)])}
              />
            ))
          ) : (
            <UnknownAbsence stored={stored} rows={participants.length} />
          )}
        </>
      )}
    </Sheet>
  );
}
