import { useEffect, useRef, useState } from 'react';
import { hasFailed, isWaiting } from '#/api/read';
import { messagingErrorMessage } from '#/api/refusals';
import { announce } from '#/platform/reading/announce';
import { useAuth } from '#/session/auth';
import { useLatest } from '#/ui/latest';
import { useSheetWrite } from '#/ui/sheet-write';
import { useMessagingActions } from '../actions';
import { canPinIn } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import type { Message } from '../messages/types';
import { usePins } from './queries';
import { applyPinOrder, movePin, ownPins, pinsSignature } from './rules';

const PINNED = { title: 'Wiadomość przypięta.', lost: 'Nie udało się przypiąć wiadomości.' };
const UNPINNED = { title: 'Wiadomość odpięta.', lost: 'Nie udało się odpiąć wiadomości.' };

const ORDER = 'order';
const NONE: Message[] = [];
const idsOf = (pins: readonly Message[]) => pins.map(({ id }) => id);

/** The sheet in which it was pressed, if that isn't the list of pins: how that sends, and what follows there. */
type PressedIn = { send: ReturnType<typeof useSheetWrite>['run']; done?: () => void };

/** The pins of a conversation, and all that can be done with them. */
export function useThreadPins(
  conversation: Conversation | undefined,
  conversationId: string,
  newest: readonly Message[] | undefined,
) {
  const myId = useAuth().user?.uid;
  const [isListOpen, setListOpen] = useState(false);
  const { pin, unpin, reorderPins, refreshPins } = useMessagingActions();
  const { run, busy, last, errorWhile, clearError } = useSheetWrite(isListOpen);
  const signature = pinsSignature(newest);
  const query = usePins(conversationId, (conversation?.pinnedCount ?? 0) > 0 || signature !== '' || isListOpen);

  // Somebody else has pinned or unpinned one of these messages.
  const known = useRef<string | null>(null);
  useEffect(() => {
    if (!newest) return;
    if (known.current !== null && known.current !== signature) refreshPins(conversationId);
    known.current = signature;
  }, [newest, signature, conversationId, refreshPins]);

  const stored = query.data ?? NONE;
  const order = reorderPins.variables?.messageIds ?? [];
  // A move shows at once, whatever is read before its reply.
  const pins = reorderPins.isPending ? applyPinOrder(stored, order) : stored;
  const own = ownPins(pins);
  /** What was pressed in the list of pins is done, though no reply has told so. */
  const isDone = last === ORDER ? idsOf(own).join() === order.join() : !idsOf(own).includes(last ?? '');

  const failed = (failure: unknown, lost: string, isHere: boolean) =>
    messagingErrorMessage(failure, isHere ? `Nie udało się zapisać ${isListOpen ? 'zmian' : 'zmiany'}.` : lost);
  const change = (
    action: typeof pin,
    messageId: string,
    { title, lost }: typeof PINNED,
    { send, done }: PressedIn = { send: run },
  ) =>
    void send({
      key: messageId,
      everyPress: true,
      send: async () => {
        await action.mutateAsync({ conversationId, messageId });
        // The reply to one's own change brings the new list.
        known.current = null;
      },
      failed,
      lost,
      notice: () => ({ title }),
      isSeen: true,
      done,
    });
  const latest = useLatest(pins);
  const move = (messageId: string, step: number) => {
    const messageIds = movePin(latest.now(), messageId, step);
    if (!messageIds) return;
    void run({
      key: ORDER,
      everyPress: true,
      send: () => {
        latest.set(applyPinOrder(latest.now(), messageIds));
        announce(`Miejsce ${messageIds.indexOf(messageId) + 1} z ${messageIds.length}`);
        return reorderPins.mutateAsync({ conversationId, messageIds });
      },
      failed,
      lost: 'Nie udało się zmienić kolejności przypiętych wiadomości.',
    });
  };

  return {
    list: query.data && pins,
    isLoading: isWaiting(query),
    hasFailed: hasFailed(query),
    refetch: () => void query.refetch(),
    isListOpen,
    setListOpen: (isOpen: boolean) => {
      if (isOpen !== isListOpen) clearError();
      setListOpen(isOpen);
    },
    canEdit: conversation !== undefined && canPinIn(conversation, myId),
    ownCount: query.data ? own.length : (conversation?.pinnedCount ?? 0),
    /** What was pressed last in the list of pins, while it is sent, and what went wrong there. */
    busyId: busy,
    error: errorWhile(!isDone),
    pin: (messageId: string, sheet: PressedIn) => change(pin, messageId, PINNED, sheet),
    unpin: (messageId: string, sheet?: PressedIn) => change(unpin, messageId, UNPINNED, sheet),
    move,
  };
}

export type ThreadPins = ReturnType<typeof useThreadPins>;
