import { useRef, type ComponentRef } from 'react';
import type { TextInput } from 'react-native';
import { StudentFilesField } from '#/files/student/StudentFilesField';
import { ChipField, ErrorText, Input, Labeled } from '#/ui';
import { sentences } from '#/ui/text/sentences';
import { ReportFiles } from './ReportFiles';
import {
  DIFFICULTY_LABEL,
  minutesLabel,
  REPORT_DIFFICULTY,
  REPORT_MINUTES,
  REPORT_NOTE_MAX,
  REPORT_QUESTION_MAX,
  toggleChip,
} from './rules';
import type { ReportChips } from './types';
import type { ReportWriting } from './writing';

/** Several fields offer the same two words: a screen reader also says which field they belong to. */
const yesNo = (field: string) =>
  [true, false].map((id) => {
    const label = id ? 'Tak' : 'Nie';
    return { id, label, accessibilityLabel: sentences(field, label) };
  });
const PLAN_DONE = yesNo('Plan zrobiony');
const STUCK = yesNo('Utknąłem?');
const MINUTES = REPORT_MINUTES.map((id) => ({ id, label: minutesLabel(id) }));
const DIFFICULTY = REPORT_DIFFICULTY.map((id) => ({ id, label: DIFFICULTY_LABEL[id] }));

/** Half a minute's work: four choices, a note, a question, files. */
export function ReportFields({ writing }: { writing: ReportWriting }) {
  const { form, edit, files, today, existing, check } = writing;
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
      <ChipField
        label="Plan zrobiony"
        value={chips.planDone}
        items={PLAN_DONE}
        onChange={(value) => toggle('planDone', value)}
      />
      <ChipField
        label="Czas nauki"
        value={chips.minutes}
        items={MINUTES}
        onChange={(value) => toggle('minutes', value)}
      />
      <ChipField
        label="Jak poszło"
        value={chips.difficulty}
        items={DIFFICULTY}
        onChange={(value) => toggle('difficulty', value)}
      />
      <ChipField label="Utknąłem?" value={chips.stuck} items={STUCK} onChange={(value) => toggle('stuck', value)} />
      <Labeled label="Notatka">
        <Input
          isKept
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
          isKept
          multiline
          value={question}
          onChangeText={(text) => edit({ question: text.slice(0, REPORT_QUESTION_MAX) })}
          aria-label="Pytanie do nauczyciela"
          style={{ minHeight: 64, maxHeight: 160 }}
        />
      </Labeled>
      <Labeled label="Zdjęcie, nagranie, plik">
        {today && <ReportFiles reportId={today.id} attachmentIds={existing} />}
        <StudentFilesField controller={files} />
      </Labeled>
      <ErrorText live>{check.text}</ErrorText>
    </>
  );
}
