import { StyleSheet, View } from 'react-native';
import { useOpenLesson } from '#/scheduling/lessons/queries';
import { settledText } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { FreeTerms, useFreeTerms } from '#/scheduling/terms/FreeTerms';
import { TERM_HORIZON_DAYS } from '#/scheduling/terms/rules';
import { WriteProblem } from '#/scheduling/writing/WriteProblem';
import { Chip, DateTimeField, FormButtons, Labeled, OptionRow, Segmented, Sheet, Text, useOpened } from '#/ui';
import { fmtDayLong, fmtDayShort, fmtRange, fmtTime } from '#/ui/dates';
import { space } from '#/ui/theme';
import { useMoveLesson, type Moving } from './moving';

type Props = {
  lesson: ScheduledLesson;
  /** The new start to begin with. */
  initialStart?: Date;
  open: boolean;
  onClose: () => void;
  /** Called after a success, before `onClose`. */
  onMoved?: () => void;
};

/** Gives a planned lesson another term of the same length, or proposes one to its student. */
export function MoveSheet(props: Props) {
  const { opening } = useOpened(null, props.open ? props.lesson.id : null);
  return <MoveForm key={opening} {...props} />;
}

const MODES = [
  { id: 'now', label: 'Przenieś teraz' },
  { id: 'proposal', label: 'Do akceptacji ucznia' },
] as const;

function MoveForm({ lesson: shown, initialStart, open, onClose, onMoved }: Props) {
  const { lesson, isGone } = useOpenLesson(shown, open);
  const settled = settledText(lesson, isGone);
  const moving = useMoveLesson({
    lesson,
    initialStart,
    open,
    onMoved: () => {
      onMoved?.();
      onClose();
    },
  });
  const { write, minutes, kind } = moving;
  const { startsAt, endsAt, instructorId } = lesson;
  const free = useFreeTerms({ instructorId, minutes, days: TERM_HORIZON_DAYS, replaced: startsAt }, open && !settled);

  return (
    <Sheet
      open={open}
      onClose={onClose}
      wide="dialog"
      full
      title="Przełóż lekcję"
      subtitle={`${fmtDayLong(startsAt)}, ${fmtRange(startsAt, endsAt)}`}
      notice={!settled && <WriteProblem write={write} />}
      footer={
        <FormButtons
          label={kind === 'PROPOSAL' ? 'Wyślij propozycję uczniowi' : 'Przenieś teraz'}
          busyLabel="Zapisywanie…"
          isBusy={write.busy !== null}
          disabled={!moving.canSave || write.clash !== null || settled !== null}
          onCancel={onClose}
          onSend={moving.save}
        />
      }
    >
      {settled ? <Text>{settled}</Text> : <MoveFields lesson={lesson} moving={moving} free={free} />}
    </Sheet>
  );
}

type FieldsProps = { lesson: ScheduledLesson; moving: Moving; free: ReturnType<typeof useFreeTerms> };

function MoveFields({ lesson: { startsAt, seriesId }, moving, free }: FieldsProps) {
  const { minutes, term, start, scope, isProposal, choose } = moving;
  return (
    <>
      <Labeled label="Nowy termin" hint={`Długość bez zmian: ${minutes} min · koniec ${fmtTime(term.endsAt)}`}>
        <DateTimeField value={start} minimumDate={free.opened} onChange={(next) => choose({ chosen: next })} />
      </Labeled>
      <FreeTerms free={free} chosen={start} onChoose={(next) => choose({ chosen: new Date(next.startsAt) })} />
      {seriesId && (
        <Labeled label="Zakres">
          <OptionRow
            selected={scope === 'OCCURRENCE'}
            title="Tylko tę lekcję"
            meta="Reszta cyklu zostaje na swoich godzinach."
            onPress={() => choose({ scope: 'OCCURRENCE' })}
          />
          <OptionRow
            selected={scope === 'FOLLOWING'}
            title="Tę i następne"
            meta="Cykl od tej lekcji przenosi się na nowy dzień i godzinę. Zaliczone lekcje zostają."
            onPress={() => choose({ scope: 'FOLLOWING' })}
          />
        </Labeled>
      )}
      {moving.canPropose && (
        <Labeled
          label="Tryb"
          hint={isProposal ? 'Lekcja zostaje w obecnym terminie, dopóki uczeń nie zaakceptuje.' : undefined}
        >
          <Segmented
            items={MODES}
            value={isProposal ? 'proposal' : 'now'}
            onChange={(mode) => choose({ isProposal: mode === 'proposal' })}
            accessibilityLabel="Tryb"
          />
        </Labeled>
      )}
      <Comparison from={startsAt} term={term} />
    </>
  );
}

function Comparison({ from, term }: { from: string; term: Moving['term'] }) {
  return (
    <View style={styles.comparison}>
      <Text variant="caption" tone="muted" style={styles.struck}>
        {`${fmtDayShort(from)} ${fmtTime(from)}`}
      </Text>
      <Text variant="caption" tone="muted">
        →
      </Text>
      <Chip label={`${fmtDayShort(term.startsAt)} ${fmtRange(term.startsAt, term.endsAt)}`} tone="lime" />
    </View>
  );
}

const styles = StyleSheet.create({
  comparison: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
  struck: { textDecorationLine: 'line-through' },
});
