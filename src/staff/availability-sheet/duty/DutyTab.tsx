import { DAY_LABELS, merge, minutesOpen } from '#/scheduling/availability/duty-hours';
import { Button, Labeled, Text } from '#/ui';
import type { PreferenceValues } from '../preferences';
import { DayPicker } from './DayPicker';
import type { Duty } from './duty';
import { DutyBlock } from './DutyBlock';
import { dutyHint, nextBlock } from './rules';

type Props = {
  duty: Duty;
  /** How long lessons and breaks are. */
  lessons: PreferenceValues;
};

export function DutyTab({ duty: { pattern, day, setDay, edit }, lessons }: Props) {
  const blocks = pattern.get(day) ?? [];
  const next = nextBlock(blocks);

  return (
    <>
      <Text variant="caption" tone="muted">
        Dyżury to tygodniowy wzorzec: w tych godzinach uczniowie widzą wolne terminy. Wybierz dzień i ustaw bloki.
      </Text>
      <DayPicker pattern={pattern} day={day} onDay={setDay} />
      <Labeled label={DAY_LABELS[day] ?? ''} hint={dutyHint(minutesOpen(blocks))}>
        {blocks.map((block, index) => (
          <DutyBlock
            key={index}
            block={block}
            lessonMinutes={lessons.defaultLessonDurationMinutes}
            breakMinutes={lessons.breakMinutes}
            onChange={(changed) => edit(blocks.map((one) => (one === block ? changed : one)))}
            onRemove={() => edit(blocks.filter((one) => one !== block))}
          />
        ))}
      </Labeled>
      <Button
        label="Dodaj blok"
        icon="plus"
        size="sm"
        disabled={next === null}
        onPress={() => next && edit(merge([...blocks, next]))}
      />
    </>
  );
}

export function DutyFooter({ duty: { canSave, isSaving, discard, save } }: { duty: Duty }) {
  return (
    <>
      <Button label="Odrzuć zmiany" variant="ghost" disabled={!canSave || isSaving} onPress={discard} />
      <Button
        label={isSaving ? 'Zapisywanie…' : 'Zapisz dyżury'}
        variant="primary"
        disabled={!canSave}
        loading={isSaving}
        onPress={save}
      />
    </>
  );
}
