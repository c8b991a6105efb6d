import { attachmentSummary } from '#/messaging/attachments/rules';
import type { Message } from '#/messaging/messages/types';
import { FAILED_PREFIX } from '#/messaging/outbox/outgoing';
import { fmtTime } from '#/ui/dates';
import { sentences } from '#/ui/text/sentences';

/** How long one presses a message, or one of its files, to open its actions. */
export const MESSAGE_LONG_PRESS_MS = 350;

/** Of one's own messages in a channel: "3 z 12". */
export const readCountOf = ({ readCount, recipientCount }: Message) =>
  readCount == null || recipientCount == null ? null : `${readCount} z ${recipientCount}`;

/** The whole message in one sentence, for screen readers. */
export function spokenMessage(message: Message, mine: boolean, senderName?: string): string {
  const { id, body, attachments, sentAt, pinnedAt, viaTitle } = message;
  const reads = mine && readCountOf(message);
  const content = sentences(body.trim(), attachmentSummary(attachments));
  return [
    `${mine ? 'Ty' : senderName || message.senderName || 'Wiadomość'}: ${content}`,
    fmtTime(sentAt),
    pinnedAt && 'przypięta',
    reads && `przeczytało ${reads}`,
    viaTitle && `ogłoszenie z kanału ${viaTitle}`,
    id.startsWith(FAILED_PREFIX) && 'nie wysłano',
  ]
    .filter(Boolean)
    .join(', ');
}
