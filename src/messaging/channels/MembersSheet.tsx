/*
 * Runs a sheet with two bodies: the list of members with removal, and a picker for adding people.
 * Both writes go through the one `run` of `useSheetWrite`, under the key 'add' or the person's id,
 * and `last` then tells which of them an error belongs to. The picked ids are kept in a draft
 * named after the conversation, so stepping back from the picker leaves them as they are, and a
 * finished addition empties them.
 */
import { useState } from 'react';
import { messagingErrorMessage } from '#/api/refusals';
import { useAuth } from '#/session/auth';
import { Button, ErrorText, Sheet } from '#/ui';
import { plural } from '#/ui/dates';
import { useDraft } from '#/ui/draft';
import { useSheetWrite } from '#/ui/sheet-write';
import { space, useWindowClass } from '#/ui/theme';
import { toggled } from '#/ui/toggled';
import { useMessagingActions } from '../actions';
import { canEditMembers } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import { MemberList } from './MemberList';
import { PeoplePicker } from './PeoplePicker';
import { useCandidates, useMembers } from './queries';

type Props = { conversation: Conversation; open: boolean; onClose: () => void };

/**
 * Texts that are the same for every viewer. 'MY_STUDENTS' is missing because its text depends on
 * who is looking.
 */
const RULE_TEXTS = new Map([
  ['COURSE', 'Kursanci kursu — nowi dołączają sami.'],
  ['ALL_STUDENTS', 'Wszyscy kursanci szkoły — lista aktualizuje się sama.'],
  ['ALL_STAFF', 'Cała kadra — lista aktualizuje się sama.'],
]);

/**
 * The creator reads "Twoi kursanci", anyone else "Kursanci twórcy kanału". No rule, or one that
 * the map does not know, reads as people picked by hand.
 */
const ruleText = ({ membershipRule, createdBy }: Conversation, myId?: string) =>
  membershipRule === 'MY_STUDENTS'
    ? `${createdBy === myId ? 'Twoi kursanci' : 'Kursanci twórcy kanału'} — lista aktualizuje się sama.`
    : (RULE_TEXTS.get(membershipRule ?? '') ?? 'Osoby wybrane ręcznie.');

/**
 * Made once outside the component, so the draft gets the same array on each render, which a
 * literal in the call would not give.
 */
const NOBODY: string[] = [];

/** Who belongs to a channel, and the way to change that. */
export function MembersSheet({ conversation, open, onClose }: Props) {
  const { height: windowHeight } = useWindowClass();
  const myId = useAuth().user?.uid;
  // A conversation that names no audience is treated as one for students when candidates are asked
  // for.
  const { id: conversationId, audience = 'STUDENTS' } = conversation;
  const write = useSheetWrite(open);
  const { run, busy, last, errorWhile, clearError } = write;
  const [isPicking, setPicking] = useState(false);
  /** The people to add. */
  const [picked, setPicked, isNew] = useDraft(`members/${conversationId}`, NOBODY, write, { sentBy: 'add' });
  const members = useMembers(conversationId, open);
  // The flag is true only while the sheet is open and the picker is showing.
  const candidates = useCandidates(audience, open && isPicking);
  const { addMembers, removeMember } = useMessagingActions();
  // Undefined until the members are read; the subtitle then leaves the number out.
  const count = members.data && plural(members.data.length, 'osoba', 'osoby', 'osób');
  // 62% of the window, kept between 320 and 560: a window of 800 gives 496, one of 400 gives 320,
  // one of 1000 gives 560.
  const height = Math.min(560, Math.max(320, Math.round(0.62 * windowHeight)));

  // Goes back to the member list as well, so the next opening does not start in the picker. The
  // picked ids are not cleared here.
  const close = () => {
    setPicking(false);
    clearError();
    onClose();
  };
  const add = () =>
    run({
      key: 'add',
      send: () => addMembers.mutateAsync({ conversationId, userIds: picked }),
      lost: 'Nie udało się dodać osób.',
      failed: messagingErrorMessage,
      notice: () => ({ title: 'Dodano do kanału.' }),
      isSeen: true,
      // Leaving the picker and emptying the selection belong together: otherwise the people just
      // added would still be counted on the button next time.
      done: () => {
        setPicking(false);
        setPicked(NOBODY);
      },
    });
  const remove = (userId: string) =>
    run({
      key: userId,
      // The key is the person's id, so `last` names whose removal ran most recently.
      send: () => removeMember.mutateAsync({ conversationId, userId }),
      lost: 'Nie udało się usunąć osoby.',
      failed: messagingErrorMessage,
      notice: () => ({ title: 'Usunięto z kanału.' }),
      isSeen: true,
    });

  // The error of a removal matters while that person is still listed; once they are gone, the
  // outcome is what was wanted. Until the members are read, the person counts as still there. An
  // addition skips this test, as 'add' is no member's id.
  const isStillMember = members.data?.some(({ userId }) => userId === last) ?? true;

  // Without the right to edit, the list has no footer, and so no way into the picker.
  const footer = isPicking ? (
    <>
      <Button label="Wstecz" onPress={() => setPicking(false)} />
      <Button
        variant="primary"
        icon="userPlus"
        label={picked.length > 0 ? `Dodaj · ${picked.length}` : 'Dodaj'}
        disabled={picked.length === 0}
        loading={busy !== null}
        onPress={() => void add()}
      />
    </>
  ) : (
    canEditMembers(conversation) && (
      <Button block icon="userPlus" label="Dodaj osoby" onPress={() => setPicking(true)} />
    )
  );

  // Either write in progress sets the loading state in both bodies, as `busy` is compared with
  // null and not with a key. People already in the channel are kept out of the picker by id.
  return (
    <Sheet
      open={open}
      onClose={close}
      dirty={isNew && picked.length > 0}
      fixed
      title={isPicking ? 'Dodaj osoby' : 'Członkowie'}
      subtitle={
        isPicking
          ? 'Wybierz osoby do dodania'
          : [ruleText(conversation, myId), count && `${count}.`].filter(Boolean).join(' ')
      }
      footer={footer}
    >
      <ErrorText live>{errorWhile(last === 'add' || isStillMember)}</ErrorText>
      {isPicking ? (
        <PeoplePicker
          people={candidates.data?.people ?? []}
          selected={picked}
          onToggle={(userId) => setPicked(toggled(picked, userId))}
          exclude={new Set(members.data?.map(({ userId }) => userId))}
          read={candidates}
          height={height - space.sm}
          emptyText="Wszyscy dostępni są już w kanale."
        />
      ) : (
        <MemberList
          conversation={conversation}
          members={members}
          onRemove={remove}
          isRemoving={busy !== null}
          height={height}
        />
      )}
    </Sheet>
  );
}
