import { CANCEL_NOTE_MAX } from '#/scheduling/lessons/api';
import { Input, OptionRow, Text } from '#/ui';
import { useHeld } from '#/ui/form';
import { stopsSeries, type CancelScope } from './rules';
import type { LessonSheetState } from './sheet';

const SCOPES: { id: CancelScope; title: string; meta: string }[] = [
  { id: 'one', title: 'Tylko tę lekcję', meta: 'Reszta cyklu zostaje.' },
  {
    id: 'following',
    title: 'Tę i następne',
    meta: 'Cykl kończy się przed tą lekcją — ta i dalsze zostaną odwołane.',
  },
  {
    id: 'series',
    title: 'Cały cykl',
    meta: 'Wszystkie przyszłe lekcje cyklu zostaną odwołane. Zaliczone zostają w historii.',
  },
];

export function CancelView({ sheet: { lesson, drafts, isNoteNew, edit } }: { sheet: LessonSheetState }) {
  // Its field goes while the rest of the series is chosen too.
  useHeld('text', isNoteNew && drafts.cancelNote.trim() !== '');
  const hasStudent = Boolean(lesson.studentId);
  const noteLabel = hasStudent ? 'Notatka dla ucznia (opcjonalnie)' : 'Notatka (opcjonalnie)';
  return (
    <>
      {lesson.seriesId ? (
        SCOPES.map(({ id, title, meta }) => (
          <OptionRow
            key={id}
            selected={id === drafts.cancelScope}
            title={title}
            meta={meta}
            onPress={() => edit({ cancelScope: id })}
          />
        ))
      ) : (
        <Text>
          {`Lekcja zostanie odwołana i zostanie w historii.${hasStudent ? ' Uczeń dostanie powiadomienie.' : ''}`}
        </Text>
      )}
      {!stopsSeries(lesson, drafts) && (
        <Input
          multiline
          maxLength={CANCEL_NOTE_MAX}
          placeholder={noteLabel}
          aria-label={noteLabel}
          value={drafts.cancelNote}
          onChangeText={(cancelNote) => edit({ cancelNote })}
        />
      )}
    </>
  );
}
