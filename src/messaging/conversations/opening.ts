import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useMessagingActions } from '../actions';
import { messagingErrorMessage } from '../errors';

/** The way to the conversation with a person, which begins there if there is none yet. */
export function useConversationWith(onOpened?: () => void) {
  const router = useRouter();
  const { open } = useMessagingActions();
  const [error, setError] = useState<string | null>(null);
  const start = (userId: string) => {
    setError(null);
    open.mutate(userId, {
      onSuccess: ({ id }) => {
        onOpened?.();
        router.navigate(`/messages/${id}`, { withAnchor: true });
      },
      onError: (failure) => setError(messagingErrorMessage(failure, 'Nie udało się otworzyć rozmowy.')),
    });
  };
  return { start, isOpening: open.isPending, error };
}
