import { useEffect } from 'react';
import { View } from 'react-native';
import { messagingErrorMessage } from '#/api/refusals';
import { useMessagingActions } from '#/messaging/actions';
import { Thread } from '#/messaging/thread/Thread';
import { ErrorState, Sheet, Skeleton } from '#/ui';
import { radius, useWindowClass } from '#/ui/theme';

/** The conversation with the other person in the lesson. Groups have none. */
export function useLessonConversation(counterpartId: string | null | undefined) {
  const { mutate, data, error } = useMessagingActions().open;
  useEffect(() => {
    if (counterpartId) mutate(counterpartId);
  }, [counterpartId, mutate]);
  return { id: data?.id, error, retry: () => counterpartId && mutate(counterpartId) };
}

type ChatSheetProps = {
  open: boolean;
  conversation: ReturnType<typeof useLessonConversation>;
  counterpartName?: string;
  sessionId: string;
  onClose: () => void;
};

/** The chat of a lesson is the ordinary conversation between the two. */
export function ChatSheet({ open, conversation, counterpartName, sessionId, onClose }: ChatSheetProps) {
  const { height, rail } = useWindowClass();
  const { id, error, retry } = conversation;
  const failure = id || !error ? null : messagingErrorMessage(error, 'Nie udało się otworzyć rozmowy.');
  return (
    <Sheet
      open={open}
      onClose={onClose}
      fixed
      title="Wiadomości"
      subtitle={counterpartName && `Rozmowa z ${counterpartName}`}
    >
      <View
        style={[
          { overflow: 'hidden', borderRadius: radius.panel },
          // The keyboard may cover part of it.
          rail ? { flex: 1 } : { height: Math.round(0.6 * height), flexShrink: 1 },
        ]}
      >
        {id ? (
          <Thread key={id} conversationId={id} isOpen={open} sessionId={sessionId} counterpartName={counterpartName} />
        ) : failure ? (
          <ErrorState compact message={failure} onRetry={retry} />
        ) : (
          <Skeleton rows={3} height={44} />
        )}
      </View>
    </Sheet>
  );
}
