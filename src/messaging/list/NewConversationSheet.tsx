/*
 * Lets a person pick somebody to start a direct conversation with: staff choose among students,
 * students among teachers. The choices are loaded while the sheet is open, narrowed by the search
 * and stripped of people who already have a conversation. A press on a person goes to the hook
 * that opens the conversation, and that closes the sheet when it is done.
 */
import { useState } from 'react';
import { hasFailed, isWaiting } from '#/api/read';
import { messagingErrorMessage } from '#/api/refusals';
import { useUserDirectory } from '#/session/people/directory';
import { EmptyState, ErrorState, FormError, SearchField, Sheet, Skeleton, useOpened } from '#/ui';
import { useCandidates } from '../channels/queries';
import { useConversationWith } from '../conversations/opening';
import { useCounterparts } from '../conversations/queries';
import { typeOf } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import { matchesQuery } from '../match';
import { PeopleToWriteTo } from './PeopleToWriteTo';

/**
 * The cut comes after the search, so somebody beyond the first 30 can still be found by typing.
 */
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

type Props = { open: boolean; conversations: readonly Conversation[]; isStaff: boolean; onClose: () => void };

/** Everybody to whom one may write, and which of them have no conversation yet. */
function useChoices({ open, conversations, isStaff }: Props) {
  // Both hooks run at every render, as React demands. The flags exclude each other, so at most one
  // of them is true.
  const students = useCandidates('STUDENTS', open && isStaff);
  const teachers = useCounterparts(open && !isStaff);
  const teacherIds = (teachers.data ?? []).map(({ userId }) => userId);
  // Teachers are taken by their ids alone, and their names come from the directory. Students bring
  // their own `displayName`.
  const { name } = useUserDirectory(teacherIds);
  const direct = conversations.filter((one) => typeOf(one) === 'DIRECT');
  // Holds the other side of each direct conversation: the student for staff, the instructor for a
  // student. Channels are left out, since sharing one doesn't mean having a conversation.
  const known = new Set(direct.map(({ studentId, instructorId }) => (isStaff ? studentId : instructorId)));
  const all = isStaff
    ? (students.data?.people ?? []).map(({ userId, displayName }) => ({ id: userId, name: displayName ?? 'Kursant' }))
    : teacherIds.map((id) => ({ id, name: name(id) ?? 'Nauczyciel' }));
  return { all, isNew: ({ id }: { id: string }) => !known.has(id), read: isStaff ? students : teachers };
}

export function NewConversationSheet(props: Props) {
  const { open, isStaff, onClose } = props;
  // Used as the key of Choices: when it changes, React mounts that part anew and the search text
  // starts empty.
  const { opening } = useOpened(null, open ? 'people' : null);
  return (
    <Sheet
      open={open}
      onClose={onClose}
      full
      title="Nowa rozmowa"
      subtitle={isStaff ? TEXTS.staff.subtitle : TEXTS.student.subtitle}
    >
      <Choices key={opening} {...props} />
    </Sheet>
  );
}

function Choices(props: Props) {
  const { open, isStaff, onClose } = props;
  const [text, setText] = useState('');
  const { all, isNew, read } = useChoices(props);
  const conversation = useConversationWith({ isOpen: open, onOpened: onClose });
  const texts = isStaff ? TEXTS.staff : TEXTS.student;
  const wanted = text.trim();
  const found = all.filter(({ name }) => matchesQuery(name, wanted));
  // `found` keeps those who already have a conversation and `shown` doesn't. If three people match
  // and all three are known, nobody is shown, but the text can say that there is nobody new and
  // point to the list.
  const shown = found.filter(isNew).slice(0, SHOWN);
  const nobody = found.length > 0 ? 'Brak nowych osób' : 'Brak osób';
  return (
    <>
      <FormError>{conversation.error}</FormError>
      <SearchField value={text} onChangeText={setText} placeholder={texts.search} />
      {isWaiting(read) && <Skeleton rows={4} height={44} />}
      {hasFailed(read) && <ErrorState compact message={messagingErrorMessage(read.error, texts.failed)} />}
      {read.data && shown.length === 0 && (
        <EmptyState
          title={wanted ? `${nobody} dla „${wanted}”` : texts.empty}
          text={found.length > 0 ? 'Rozmowy, które już masz, znajdziesz na liście.' : undefined}
        />
      )}
      <PeopleToWriteTo people={shown} labelOf={(name) => `Napisz do: ${name}`} conversation={conversation} />
    </>
  );
}
