import { StyleSheet, View } from 'react-native';
import { DAY_LABELS, merge, minutesOpen, fit, type MinuteRange } from '#/scheduling/availability/duty-hours';
import { Button, Labeled, Text, IconButton } from '#/ui';
import { hhmm, plural } from '#/ui/dates';
import { useIsSending } from '#/ui/form';
import { height, space } from '#/ui/theme';
import { DayPicker } from './DayPicker';
import type { Duty } from './duty';
import { HoursFields } from './HoursFields';
import type { PreferenceValues } from './preferences';
import { dutyHint, nextBlock } from './rules';

type Props = {
  duty: Duty;
  /** How long lessons and breaks are. */
  lessons: PreferenceValues;
};

export function DutyTab({ duty: { pattern, day, setDay, edit }, lessons }: Props) {
  const blocks = pattern.get(day) ?? [];
  const next = nextBlock(blocks);
  const isSending = useIsSending();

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
        disabled={next === null || isSending}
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

type DutyBlockProps = {
  block: MinuteRange;
  lessonMinutes: number;
  breakMinutes: number;
  onChange: (block: MinuteRange) => void;
  onRemove: () => void;
};

function DutyBlock({ block, lessonMinutes, breakMinutes, onChange, onRemove }: DutyBlockProps) {
  const { fits, extendTo } = fit(block, lessonMinutes, breakMinutes);
  const isSending = useIsSending();
  return (
    <View style={{ gap: space.xs }}>
      <HoursFields hours={block} onChange={onChange}>
        <IconButton
          icon="trash"
          label={`Usuń blok ${hhmm(block.from)}–${hhmm(block.to)}`}
          ghost
          disabled={isSending}
          onPress={onRemove}
        />
      </HoursFields>
      <View style={styles.fit}>
        <Text variant="caption" tone="muted">
          {`mieści ${plural(fits, 'lekcję', 'lekcje', 'lekcji')} po ${lessonMinutes} min`}
        </Text>
        {extendTo !== null && (
          <Button
            label={`Wydłuż do ${hhmm(extendTo)}`}
            variant="ghost"
            size="sm"
            disabled={isSending}
            flush
            onPress={() => onChange({ ...block, to: extendTo })}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // As high with the button as without it.
  fit: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    columnGap: space.xl,
    rowGap: space.xs,
    minHeight: height.btnSm,
  },
});
