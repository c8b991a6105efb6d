import { useEffect, useRef, useState } from 'react';
import { hasFailed, isWaiting } from '#/api/read';
import { messagingErrorMessage } from '#/api/refusals';
import { useAuth } from '#/session/auth';
import { useLatest } from '#/ui/latest';
import { showNotice } from '#/ui/notices';
import { useSheetWrite } from '#/ui/sheet-write';
import { useMessagingActions } from '../actions';
import { canPinIn } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import type { Message } from '../messages/types';
import { usePins } from './queries';
import { applyPinOrder, movePin, ownPins, pinsSignature } from './rules';

const PINNED = { title: 'Wiadomość przypięta.', lost: 'Nie udało się przypiąć wiadomości.' };
const UNPINNED = { title: 'Wiadomość odpięta.', lost: 'Nie udało się odpiąć wiadomości.' };

/** The pins of a conversation, and all that can be done with them. */
export function useThreadPins(
  conversation: Conversation | undefined,
  conversationId: string,
  newest: readonly Message[] | undefined,
  /** Whether the sheet with a message's actions is open. */
  hasActionsOpen: boolean,
) {
  const myId = useAuth().user?.uid;
  const [isListOpen, setListOpen] = useState(false);
  const { pin, unpin, reorderPins, refreshPins } = useMessagingActions();
  const { run, busy, error, clearError } = useSheetWrite(isListOpen || hasActionsOpen);
  const signature = pinsSignature(newest);
  const query = usePins(conversationId, (conversation?.pinnedCount ?? 0) > 0 || signature !== '' || isListOpen);

  // Somebody else has pinned or unpinned one of these messages.
  const known = useRef<string | null>(null);
  useEffect(() => {
    if (!newest) return;
    if (known.current !== null && known.current !== signature) refreshPins(conversationId);
    known.current = signature;
  }, [newest, signature, conversationId, refreshPins]);

  const errorText = (failure: unknown) =>
    messagingErrorMessage(failure, `Nie udało się zapisać ${isListOpen ? 'zmian' : 'zmiany'}.`);
  const clearErrors = () => {
    clearError();
    reorderPins.reset();
  };
  // Moves may follow each other quickly without waiting, so they don't use `run`, which allows one write at a time.
  const isListShown = useRef(false);
  useEffect(() => {
    isListShown.current = isListOpen;
    return () => {
      isListShown.current = false;
    };
  }, [isListOpen]);
  const reorder = (messageIds: string[]) =>
    reorderPins.mutateAsync({ conversationId, messageIds }).catch((failure: unknown) => {
      const title = messagingErrorMessage(failure, 'Nie udało się zmienić kolejności przypiętych wiadomości.');
      if (!isListShown.current) showNotice({ title, tone: 'error' });
    });
  const latest = useLatest(query.data ?? [], (pins) => void reorder(ownPins(pins).map(({ id }) => id)));

  const change = (action: typeof pin, messageId: string, { title, lost }: typeof PINNED, done?: () => void) =>
    void run({
      key: messageId,
      send: async () => {
        await action.mutateAsync({ conversationId, messageId });
        // The reply to one's own change brings the new list.
        known.current = null;
      },
      failed: (failure, _, isHere) => (isHere ? errorText(failure) : messagingErrorMessage(failure, lost)),
      lost,
      notice: () => ({ title }),
      isSeen: true,
      done,
    });

  return {
    list: query.data,
    isLoading: isWaiting(query),
    hasFailed: hasFailed(query),
    refetch: () => void query.refetch(),
    isListOpen,
    setListOpen: (isOpen: boolean) => {
      if (isOpen !== isListOpen) clearErrors();
      setListOpen(isOpen);
    },
    canEdit: conversation !== undefined && canPinIn(conversation, myId),
    ownCount: query.data ? ownPins(query.data).length : (conversation?.pinnedCount ?? 0),
    /** The message that is being pinned or unpinned. */
    busyId: busy,
    error: error ?? (reorderPins.error && errorText(reorderPins.error)),
    clearErrors,
    pin: (messageId: string, done: () => void) => change(pin, messageId, PINNED, done),
    unpin: (messageId: string, done?: () => void) => change(unpin, messageId, UNPINNED, done),
    move: (messageId: string, step: number) => {
      const messageIds = movePin(latest.now(), messageId, step);
      if (messageIds) latest.set(applyPinOrder(latest.now(), messageIds));
    },
  };
}

export type ThreadPins = ReturnType<typeof useThreadPins>;
