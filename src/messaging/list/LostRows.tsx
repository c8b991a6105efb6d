import { View } from 'react-native';
import { useStore } from '#/api/store';
import { ActionRow } from '#/ui';
import { space } from '#/ui/theme';
import type { Conversation } from '../conversations/types';
import { attachmentStore } from '../drafts/store';

const begun = { subscribe: attachmentStore.subscribe, get: () => attachmentStore.begunIn().join() };

type Props = { conversations: readonly Conversation[]; onOpen: (conversationId: string) => void };

/** The way to what somebody has begun in conversations that are no longer theirs: it can be copied and deleted there. */
export function LostRows({ conversations, onOpen }: Props) {
  const ids = useStore(begun).split(',');
  const lost = ids.filter((one) => one && conversations.every(({ id }) => id !== one));
  if (lost.length === 0) return null;
  return (
    // Its rows have that much space at their ends.
    <View style={{ marginHorizontal: -space.md }}>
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
