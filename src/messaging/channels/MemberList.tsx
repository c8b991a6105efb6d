/*
 * Flattens the members into one list of headings and people, and lets an editor remove someone
 * with two presses. The rows are built from the query result on each render. The component itself
 * remembers only who is armed; the removal and its busy state belong to the caller. The first
 * press therefore changes local state alone, and the second waits for the caller's promise before
 * the button turns back.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import { messagingErrorMessage } from '#/api/refusals';
import { Button, ErrorState, IconButton, ListRow, LongList, SectionTitle, Skeleton } from '#/ui';
import { canEditMembers, typeOf } from '../conversations/rules';
import type { Conversation, ConversationMember } from '../conversations/types';
import { NameAvatar } from '../list/leads';
import type { useMembers } from './queries';

type Props = {
  conversation: Conversation;
  /**
   * The whole query result is passed, not just its data, so that waiting, failure and retry can be
   * handled here.
   */
  members: ReturnType<typeof useMembers>;
  /** Resolves once the person is removed, or the removal has failed. */
  onRemove: (userId: string) => Promise<unknown>;
  /**
   * One flag for the whole list: of the rows, just the armed one shows it, as its loading button.
   */
  isRemoving: boolean;
  height: number;
};

/**
 * The two kinds are told apart by the presence of `title`. `last` marks the end of a part, not of
 * the whole list, so it can be true twice.
 */
type Row = { title: string } | { member: ConversationMember; last: boolean };

/**
 * A part with nobody in it gives no rows, so no heading stands alone. Two senders give "Nadawcy ·
 * 2", then a row with `last` false and one with `last` true.
 */
const part = (title: string, people: readonly ConversationMember[]): Row[] =>
  people.length === 0
    ? []
    : [
        { title: `${title} · ${people.length}` },
        ...people.map((member, index) => ({ member, last: index === people.length - 1 })),
      ];

/** Senders first, each part under its heading. */
const memberRows = (members: readonly ConversationMember[], conversation: Conversation): Row[] => [
  ...part(
    'Nadawcy',
    members.filter(({ role }) => role === 'SENDER'),
  ),
  ...part(
    typeOf(conversation) === 'GROUP' ? 'Członkowie' : 'Odbiorcy',
    members.filter(({ role }) => role !== 'SENDER'),
  ),
];

export function MemberList({ conversation, members, onRemove, isRemoving, height }: Props) {
  /** The person whom the next press removes: removal takes two presses. */
  const [armedId, setArmed] = useState<string | null>(null);
  // Decides on the remove buttons alone; without the right to edit, the list can still be read.
  const canEdit = canEditMembers(conversation);
  if (isWaiting(members)) return <Skeleton rows={6} height={44} />;
  if (hasFailed(members)) {
    return (
      <ErrorState
        compact
        message={messagingErrorMessage(members.error, 'Nie udało się pobrać członków.')}
        onRetry={() => void members.refetch()}
      />
    );
  }

  const remove = async (userId: string) => {
    // Disarming waits for the promise, so the loading button stays in place while the removal
    // runs. It also follows a failed removal, since the promise resolves then too, and another try
    // takes two presses again.
    await onRemove(userId);
    setArmed(null);
  };
  // One id is held, so arming a second person disarms the first.
  const control = (userId: string, name: string) =>
    armedId === userId ? (
      <Button
        size="sm"
        variant="danger"
        label="Usuń"
        accessibilityLabel={`Usuń na pewno: ${name}`}
        loading={isRemoving}
        onPress={() => void remove(userId)}
      />
    ) : (
      <IconButton ghost icon="x" label={`Usuń: ${name}`} onPress={() => setArmed(userId)} />
    );

  // Rows read `armedId` and `isRemoving`, which `data` does not carry, so `extraData` names them
  // as a reason to draw again.
  return (
    <View style={{ height, flexShrink: 1 }}>
      <LongList
        data={memberRows(members.data ?? [], conversation)}
        extraData={[armedId, isRemoving]}
        keyExtractor={(row) => ('title' in row ? row.title : row.member.userId)}
        getItemType={(row) => ('title' in row ? 'title' : 'member')}
        renderItem={({ item }) => {
          if ('title' in item) return <SectionTitle title={item.title} />;
          const { userId, displayName } = item.member;
          const name = displayName ?? 'Bez nazwy';
          // The creator gets a subtitle in place of a remove button, even when the viewer may
          // edit.
          const isCreator = userId === conversation.createdBy;
          return (
            <ListRow
              title={name}
              subtitle={isCreator && 'Twórca kanału'}
              left={<NameAvatar name={displayName} size={32} />}
              right={canEdit && !isCreator && control(userId, name)}
              last={item.last}
            />
          );
        }}
      />
    </View>
  );
}
