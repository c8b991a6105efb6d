import { useState } from 'react';
import { hasFailed, isWaiting } from '#/api/read';
import { messagingErrorMessage } from '#/api/refusals';
import { useUserDirectory } from '#/session/people/directory';
import { EmptyState, ErrorState, FormError, ListRow, SearchField, Sheet, Skeleton } from '#/ui';
import { useCandidates } from '../channels/queries';
import { useConversationWith } from '../conversations/opening';
import { useCounterparts } from '../conversations/queries';
import { typeOf } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import { matchesQuery } from '../match';
import { NameAvatar } from './leads';

const SHOWN = 30;

const TEXTS = {
  staff: {
    subtitle: 'Wybierz kursanta',
    search: 'Szukaj kursanta',
    failed: 'Nie udało się pobrać kursantów.',
    empty: 'Brak kursantów do wyboru',
  },
  student: {
    subtitle: 'Wybierz nauczyciela',
    search: 'Szukaj nauczyciela',
    failed: 'Nie udało się pobrać nauczycieli.',
    empty: 'Brak nauczycieli do wyboru',
  },
};

/** The people to whom there is no conversation yet. */
function useChoices(conversations: readonly Conversation[], isStaff: boolean, enabled: boolean) {
  const students = useCandidates('STUDENTS', enabled && isStaff);
  const teachers = useCounterparts(enabled && !isStaff);
  const teacherIds = (teachers.data ?? []).map(({ userId }) => userId);
  const { name } = useUserDirectory(teacherIds);
  const direct = conversations.filter((one) => typeOf(one) === 'DIRECT');
  const known = new Set(direct.map(({ studentId, instructorId }) => (isStaff ? studentId : instructorId)));
  const all = isStaff
    ? (students.data?.people ?? []).map(({ userId, displayName }) => ({ id: userId, name: displayName ?? 'Kursant' }))
    : teacherIds.map((id) => ({ id, name: name(id) ?? 'Nauczyciel' }));
  const choices = all.filter(({ id }) => !known.has(id));
  return { choices, allKnown: all.length > 0 && choices.length === 0, read: isStaff ? students : teachers };
}

type Props = { open: boolean; conversations: readonly Conversation[]; isStaff: boolean; onClose: () => void };

export function NewConversationSheet({ open, conversations, isStaff, onClose }: Props) {
  const [text, setText] = useState('');
  const { choices, allKnown, read } = useChoices(conversations, isStaff, open);
  const conversation = useConversationWith({ isOpen: open, onOpened: onClose });
  const texts = isStaff ? TEXTS.staff : TEXTS.student;
  const shown = choices.filter(({ name }) => matchesQuery(name, text)).slice(0, SHOWN);
  return (
    <Sheet open={open} onClose={onClose} title="Nowa rozmowa" subtitle={texts.subtitle}>
      <FormError>{conversation.error}</FormError>
      <SearchField value={text} onChangeText={setText} placeholder={texts.search} />
      {isWaiting(read) && <Skeleton rows={4} height={44} />}
      {hasFailed(read) && <ErrorState compact message={messagingErrorMessage(read.error, texts.failed)} />}
      {read.data && shown.length === 0 && (
        <EmptyState title={texts.empty} text={allKnown ? 'Rozmowy ze wszystkimi masz już na liście.' : undefined} />
      )}
      {shown.map(({ id, name }, place) => (
        <ListRow
          key={id}
          title={name}
          label={`Napisz do: ${name}`}
          left={<NameAvatar name={name} size={32} />}
          chevron
          last={place === shown.length - 1}
          onPress={() => conversation.start(id)}
        />
      ))}
    </Sheet>
  );
}
