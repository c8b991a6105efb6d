/*
 * Finds conversations that the attachment store still lists as having something unsent but that
 * are absent from the list passed in. Each gets a row, and a press hands its id to the caller.
 */
import { View } from 'react-native';
import { useStore } from '#/api/store';
import { ActionRow } from '#/ui';
import type { Conversation } from '../conversations/types';
import { attachmentStore } from '../drafts/store';

/**
 * Joined into one string, unchanged ids compare as equal, which a new array would not.
 */
const unsent = { subscribe: attachmentStore.subscribe, get: () => attachmentStore.unsentIn().join() };

type Props = { conversations: readonly Conversation[]; onOpen: (conversationId: string) => void };

/** The way to unsent words in conversations that are no longer there: they can be copied and deleted. */
export function LostRows({ conversations, onOpen }: Props) {
  const ids = useStore(unsent).split(',');
  // Splitting an empty text gives [''], so `one &&` drops that empty id.
  const lost = ids.filter((one) => one && conversations.every(({ id }) => id !== one));
  if (lost.length === 0) return null;
  return (
    <View>
      {lost.map((id) => (
        <ActionRow
          key={id}
          icon="message"
          label="Nie wysłano wiadomości"
          meta={
            attachmentStore.text(id) || attachmentStore.outbox(id)[0]?.body || 'Nie masz już dostępu do tej rozmowy.'
          }
          onPress={() => onOpen(id)}
        />
      ))}
    </View>
  );
}
