/*
 * Draws what is open over a thread from a single value, `opened`, which the parent holds. A sheet
 * gets its message or id when `kind` is its own and null otherwise, which closes it. Going from
 * the actions to the readers or to a report is thus one update that shuts the first sheet and
 * opens the next. The list of pins follows `pins` instead.
 */
import { groupAttachments } from '../attachments/rules';
import { senderName } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import type { Message } from '../messages/types';
import { isLocalMessage } from '../outbox/outgoing';
import { PinsSheet } from '../pins/PinsSheet';
import type { ThreadPins } from '../pins/use-thread-pins';
import { ImageViewer } from '../viewer/ImageViewer';
import { MessageActionsSheet } from './actions/MessageActionsSheet';
import { ReadsSheet } from './actions/ReadsSheet';
import { ReportMessageSheet } from './actions/ReportMessageSheet';

/** What was opened from a message. */
export type Opened =
  | { kind: 'actions' | 'report'; message: Message }
  | { kind: 'reads'; messageId: string }
  | { kind: 'pictures'; message: Message; index: number };

type Props = {
  conversationId: string;
  conversation?: Conversation;
  myId?: string;
  pins: ThreadPins;
  opened: Opened | null;
  /**
   * A new value replaces what is open; null closes it.
   */
  onOpen: (next: Opened | null) => void;
  onJump: (pin: Message) => void;
  onOpenConversation?: (conversationId: string) => void;
};

/** All that opens over a thread. It can't be part of a message: the list unmounts those out of view. */
export function ThreadSheets({
  conversationId,
  conversation,
  myId,
  pins,
  opened,
  onOpen,
  onJump,
  onOpenConversation,
}: Props) {
  const close = () => onOpen(null);
  // Narrowed once, for both the message and its sender's name. Both vanish on closing, so the
  // report sheet has to remember them itself.
  const reported = opened?.kind === 'report' ? opened.message : null;
  // The sheets stay mounted with null, which leaves them their last content while they close. The
  // image viewer is mounted afresh for each opening, so `initialIndex` counts each time; it is a
  // position among the images, not among all attachments.
  return (
    <>
      <PinsSheet pins={pins} onJump={onJump} />
      <MessageActionsSheet
        conversation={conversation}
        message={opened?.kind === 'actions' ? opened.message : null}
        myId={myId}
        pins={pins}
        onClose={close}
        onReads={(messageId) => onOpen({ kind: 'reads', messageId })}
        onReport={(message) => onOpen({ kind: 'report', message })}
        onOpenChannel={onOpenConversation}
      />
      <ReadsSheet
        conversationId={conversationId}
        messageId={opened?.kind === 'reads' ? opened.messageId : null}
        onClose={close}
      />
      <ReportMessageSheet
        conversationId={conversationId}
        message={reported}
        senderName={reported ? senderName(conversation, reported) : undefined}
        onClose={close}
      />
      {opened?.kind === 'pictures' && (
        <ImageViewer
          conversationId={conversationId}
          images={groupAttachments(opened.message.attachments).images}
          initialIndex={opened.index}
          local={isLocalMessage(opened.message)}
          onClose={close}
        />
      )}
    </>
  );
}
