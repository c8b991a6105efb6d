import { useNavigation, useRouter } from 'expo-router';
import { messagingErrorMessage } from '#/api/refusals';
import { useSheetWrite } from '#/ui/sheet-write';
import { useMessagingActions } from '../actions';

/**
 * Opens the conversation with a person, and creates it if there is none. Whoever has closed the sheet or left the
 * screen meanwhile stays where they are.
 */
export function useConversationWith({ isOpen, onOpened }: { isOpen?: boolean; onOpened?: () => void } = {}) {
  const router = useRouter();
  const navigation = useNavigation();
  const { open } = useMessagingActions();
  const { run, busy, error } = useSheetWrite(isOpen);
  const start = (userId: string) =>
    void run({
      key: userId,
      send: () => open.mutateAsync(userId),
      lost: 'Nie udało się otworzyć rozmowy.',
      failed: messagingErrorMessage,
      done: ({ id }) => {
        onOpened?.();
        if (navigation.isFocused()) router.navigate(`/messages/${id}`);
      },
    });
  return { start, isOpening: busy !== null, openingId: busy, error };
}
