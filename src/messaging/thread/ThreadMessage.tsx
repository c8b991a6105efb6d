import { haptic } from '#/platform/touch/haptics';
import { canPinMessage, senderName } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import type { OutgoingMessage } from '../outbox/outgoing';
import { canReportMessage } from '../reports/rules';
import { MessageBubble } from './bubble/MessageBubble';
import type { ThreadRow } from './rows';
import type { Opened } from './ThreadSheets';

type Props = {
  row: ThreadRow;
  conversation?: Conversation;
  myId?: string;
  highlighted: boolean;
  seen: boolean;
  outgoing?: OutgoingMessage;
  // These stay the same functions, or every message would be drawn anew with each that comes.
  onOpen: (opened: Opened) => void;
  onOpenConversation?: (conversationId: string) => void;
  /** Called once an unsent message has gone, for good or back into the field. */
  onTakenOut: (isInField: boolean) => void;
};

/** One message, with what this person can do with it. */
export function ThreadMessage({
  row,
  conversation,
  myId,
  highlighted,
  seen,
  outgoing,
  onOpen,
  onOpenConversation,
  onTakenOut,
}: Props) {
  const { message, mine } = row;
  const { id, viaConversationId: channelId, readCount } = message;
  const hasReads = mine && readCount != null;
  const onChannel = channelId && onOpenConversation ? () => onOpenConversation(channelId) : undefined;
  const hasActions =
    conversation &&
    (canPinMessage(conversation, message, myId) || hasReads || onChannel || canReportMessage(message, myId));
  const showActions = () => {
    haptic.medium();
    onOpen({ kind: 'actions', message });
  };
  return (
    <MessageBubble
      row={row}
      senderName={senderName(conversation, message)}
      highlighted={highlighted}
      seen={seen}
      outgoing={outgoing}
      onActions={hasActions ? showActions : undefined}
      onReads={hasReads ? () => onOpen({ kind: 'reads', messageId: id }) : undefined}
      onChannel={onChannel}
      onTakenOut={onTakenOut}
      onPicture={(index) => onOpen({ kind: 'pictures', message, index })}
    />
  );
}
