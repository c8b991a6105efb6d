/*
 * Reads and sends the messages of a conversation and reads who has seen one. Replies are turned
 * into the app's own shapes here, so callers get a text body, a `sessionId` and pages from the
 * oldest to the newest.
 */
import { appClient, call, idem } from '#/api/client';
import { isId } from '#/api/ids';
import type { Page } from '#/api/requests/pages';
import { bySentAt } from './history';
import type { Message, MessagePage, MessageReads } from './types';

export type MessageReply = Omit<Message, 'sessionId' | 'body'> & { lessonId?: string | null; body?: string | null };
type ReadsReply = { recipientCount: number; readCount: number } & Partial<Pick<MessageReads, 'readers' | 'unread'>>;

const MESSAGE_PAGE_SIZE = 50;

const MESSAGES = '/conversations/{conversationId}/messages';

/**
 * The service's `lessonId` becomes `sessionId`. A missing body turns into an empty text and a
 * missing lesson into null.
 */
export const toMessage = (reply: MessageReply): Message => ({
  ...reply,
  body: reply.body ?? '',
  sessionId: reply.lessonId ?? null,
});

export async function listMessagePage(conversationId: string, cursor?: string | null): Promise<MessagePage> {
  const { items, nextCursor = null } = await call<Page<MessageReply>>(
    appClient().GET(MESSAGES, { params: { path: { conversationId }, query: { limit: MESSAGE_PAGE_SIZE, cursor } } }),
  );
  // Sorted here, so the order within a page doesn't depend on the reply. Cursors still lead from
  // newer pages to older ones.
  return { items: items.map(toMessage).sort(bySentAt), nextCursor };
}

export type NewMessage = { body: string; sessionId?: string | null; attachmentIds: string[] };

/** Sent again under the same key, a message is stored once. */
export async function sendMessageWithAttachments(
  conversationId: string,
  { body, sessionId, attachmentIds }: NewMessage,
  messageKey?: string,
): Promise<Message> {
  // Without a lesson or files their fields are left out of the body, not sent as null or an empty
  // list.
  const sent = appClient().POST(MESSAGES, {
    params: { path: { conversationId }, header: idem(messageKey) },
    body: { body, ...(sessionId && { lessonId: sessionId }), ...(attachmentIds.length > 0 && { attachmentIds }) },
  });
  const reply = await call<MessageReply | undefined>(sent);
  // It comes from something in between, such as a hotel's login page, and says nothing of the message.
  if (!isId(reply?.id)) throw new TypeError('The reply names no message.');
  return toMessage(reply);
}

export async function getMessageReads(conversationId: string, messageId: string): Promise<MessageReads> {
  const path = { conversationId, messageId };
  const reply = await call<ReadsReply>(appClient().GET(`${MESSAGES}/{messageId}/reads`, { params: { path } }));
  // The two lists of people may be absent from a reply. They become empty then, while the counts
  // stay as they came.
  const { recipientCount: total, readCount: read, readers = [], unread = [] } = reply;
  return { total, read, readers, unread };
}
