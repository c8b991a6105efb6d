import { useEffect, useRef, useState } from 'react';
import { hasFailed, isWaiting } from '#/api/read';
import { useAuth } from '#/session/auth';
import { useMessagingActions } from '../actions';
import { canPinIn } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import type { Message } from '../messages/types';
import { usePins } from './queries';
import { movePin, ownPins, pinsSignature } from './rules';

/** The pins of a conversation, and all that can be done with them. */
export function useThreadPins(
  conversation: Conversation | undefined,
  conversationId: string,
  newest: readonly Message[] | undefined,
) {
  const myId = useAuth().user?.uid;
  const [isListOpen, setListOpen] = useState(false);
  const { pin, unpin, reorderPins, refreshPins } = useMessagingActions();
  const signature = pinsSignature(newest);
  const query = usePins(conversationId, (conversation?.pinnedCount ?? 0) > 0 || signature !== '' || isListOpen);

  // Somebody else has pinned one of the messages here.
  const known = useRef<string | null>(null);
  useEffect(() => {
    if (!newest) return;
    if (known.current !== null && known.current !== signature) refreshPins(conversationId);
    known.current = signature;
  }, [newest, signature, conversationId, refreshPins]);
  /** One's own change comes with the new list. */
  const changed = () => {
    known.current = null;
  };

  const clearErrors = () => {
    for (const action of [pin, unpin, reorderPins]) action.reset();
  };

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
    isBusy: pin.isPending || unpin.isPending,
    unpinningId: unpin.isPending ? unpin.variables.messageId : null,
    error: pin.error ?? unpin.error ?? reorderPins.error,
    clearErrors,
    pin: (messageId: string, done: () => void) =>
      pin.mutate({ conversationId, messageId }, { onSuccess: () => (changed(), done()) }),
    unpin: (messageId: string, done?: () => void) =>
      unpin.mutate({ conversationId, messageId }, { onSuccess: () => (changed(), done?.()) }),
    move: (messageId: string, step: number) => {
      const messageIds = movePin(query.data ?? [], messageId, step);
      if (messageIds) reorderPins.mutate({ conversationId, messageIds });
    },
  };
}

export type ThreadPins = ReturnType<typeof useThreadPins>;
