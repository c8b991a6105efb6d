import { useRef, type ComponentRef } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';
import { StudentFilesField } from '../../../files/field/StudentFilesField';
import { ChoiceChip, Input, Labeled, Text } from '../../../ui';
import { ReportFiles } from '../files/ReportFiles';
import {
  DIFFICULTY_LABEL,
  minutesLabel,
  REPORT_DIFFICULTY,
  REPORT_MINUTES,
  REPORT_NOTE_MAX,
  REPORT_QUESTION_MAX,
  toggleChip,
} from '../rules';
import type { ReportChips } from '../types';
import type { ReportWriting } from './writing';

type ChoiceProps<Value> = {
  label: string;
  value: Value | undefined;
  options: readonly Value[];
  textOf: (value: Value) => string;
  onChange: (value: Value) => void;
};

function Choice<Value extends string | number | boolean>({
  label,
  value,
  options,
  textOf,
  onChange,
}: ChoiceProps<Value>) {
  return (
    <Labeled label={label}>
      <View role="radiogroup" aria-label={label} style={styles.chips}>
        {options.map((option) => (
          <ChoiceChip
            key={String(option)}
            label={textOf(option)}
            selected={option === value}
            onPress={() => onChange(option)}
          />
        ))}
      </View>
    </Labeled>
  );
}

const YES_NO = [true, false] as const;
const yesNo = (value: boolean) => (value ? 'Tak' : 'Nie');

/** Half a minute's work: four quick answers, a note, a question, files. */
export function ReportFields({ writing }: { writing: ReportWriting }) {
  const { form, edit, files, today, check, isBusy } = writing;
  const { chips, note, question } = form;
  const noteField = useRef<ComponentRef<typeof TextInput>>(null);
  const toggle = <Field extends keyof ReportChips>(field: Field, value: ReportChips[Field]) => {
    const next = toggleChip(chips, field, value);
    edit({ chips: next });
    // Once the press has let go of the focus.
    if (field === 'stuck' && next.stuck) setTimeout(() => noteField.current?.focus(), 50);
  };
  return (
    <>
      <Choice
        label="Plan zrobiony"
        value={chips.planDone}
        options={YES_NO}
        textOf={yesNo}
        onChange={(value) => toggle('planDone', value)}
      />
      <Choice
        label="Czas nauki"
        value={chips.minutes}
        options={REPORT_MINUTES}
        textOf={minutesLabel}
        onChange={(value) => toggle('minutes', value)}
      />
      <Choice
        label="Jak poszło"
        value={chips.difficulty}
        options={REPORT_DIFFICULTY}
        textOf={(value) => DIFFICULTY_LABEL[value]}
        onChange={(value) => toggle('difficulty', value)}
      />
      <Choice
        label="Utknąłem?"
        value={chips.stuck}
        options={YES_NO}
        textOf={yesNo}
        onChange={(value) => toggle('stuck', value)}
      />
      <Labeled label="Notatka">
        <Input
          ref={noteField}
          multiline
          value={note}
          onChangeText={(text) => edit({ note: text.slice(0, REPORT_NOTE_MAX) })}
          placeholder={chips.stuck ? 'W którym miejscu?' : undefined}
          aria-label="Notatka do raportu"
          style={{ minHeight: 84, maxHeight: 200 }}
        />
      </Labeled>
      <Labeled label="Pytanie do nauczyciela">
        <Input
          multiline
          value={question}
          onChangeText={(text) => edit({ question: text.slice(0, REPORT_QUESTION_MAX) })}
          aria-label="Pytanie do nauczyciela"
          style={{ minHeight: 64, maxHeight: 160 }}
        />
      </Labeled>
      <Labeled label="Zdjęcie, nagranie, plik">
        {today && <ReportFiles reportId={today.id} attachmentIds={today.attachmentIds} />}
        <StudentFilesField controller={files} disabled={isBusy} />
      </Labeled>
      {check.text && (
        <Text variant="caption" tone="danger">
          {check.text}
        </Text>
      )}
    </>
  );
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 } });
