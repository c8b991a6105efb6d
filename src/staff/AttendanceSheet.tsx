import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useTodoActions } from '#/scheduling/todo/queries';
import { absentIds, isSameChoice, toggleId } from '#/scheduling/todo/rules';
import { useScheduleWrite } from '#/scheduling/writing/write';
import type { NameOf } from '#/session/people/directory';
import { Button, FormError, OptionRow, Sheet, Text, useOpened } from '#/ui';
import { fmtDayShort, fmtRange } from '#/ui/dates';
import { useDraft } from '#/ui/draft';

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

function AttendanceList({ lesson, open, nameOf, onClose }: Props & { lesson: ScheduledLesson; open: boolean }) {
  const { attendance } = useTodoActions();
  const write = useScheduleWrite(open);
  const { run, busy, error } = write;
  const { id, startsAt, endsAt, participants = [] } = lesson;
  const stored = absentIds(lesson.attendance);
  // Until the first tap the list follows the record; from then on a refresh takes nothing back.
  const [tapped, setTapped] = useDraft<readonly string[] | null>(`attendance/${id}`, null, write);
  const absent = tapped ? new Set(tapped) : stored;

  const save = () =>
    run({
      send: () => attendance.mutateAsync({ id, absent: [...absent] }),
      lost: 'Nie udało się zapisać obecności.',
      notice: () => ({ title: 'Obecność zapisana' }),
      done: onClose,
    });

  return (
    <Sheet
      open={open}
      onClose={onClose}
      dirty={!isSameChoice(absent, stored)}
      title="Obecność w grupie"
      subtitle={`${fmtDayShort(startsAt)} · ${fmtRange(startsAt, endsAt)}`}
      notice={<FormError>{error}</FormError>}
      footer={<Button label="Zapisz obecność" variant="primary" loading={busy !== null} onPress={() => void save()} />}
    >
      <Text variant="caption" tone="muted">
        Zaznacz osoby, których nie było.
      </Text>
      {participants.map(({ studentId }) => (
        <OptionRow
          key={studentId}
          multiple
          selected={absent.has(studentId)}
          title={nameOf?.(studentId) ?? 'Uczeń'}
          meta={absent.has(studentId) ? 'nieobecny' : 'obecny'}
          onPress={() => setTapped([...toggleId(absent, studentId)])}
        />
      ))}
    </Sheet>
  );
}
