// The messages of a conversation, and the files that go with them.

import { bodyOf, emit, found, iso, now, page, receiveFile, routes, sendFile, type FileRules } from '../base/index.ts';
import { imageSize } from '../base/media.ts';
import type { User } from '../people/people.ts';
import { replySoon } from './replies.ts';
import { refuse } from './rules.ts';
import { toSentAttachment, mayPost, toSentMessage, readsOf } from './shown.ts';
import { conversationOf, conversationsOf, listenersOf, mail, shownIn, threadOf } from './threads.ts';
import { newAttachment, newMessage, type Conversation, type Message } from './types.ts';

/**
 * Compared with length, which counts UTF-16 units, so most emoji take two of the 4000. A body of
 * exactly 4000 passes.
 */
const BODY_MAX = 4000;
const ATTACHMENTS_MAX = 5;

const MESSAGE_FILES: FileRules = {
  endings: 'jpg jpeg png webp gif heic heif pdf docx xlsx pptx odt ods txt md markdown csv zip mp3 m4a mp4',
  wrongType: 'attachment_type_not_allowed',
  empty: 'attachment_empty',
  tooLarge: 'attachment_too_large',
};

type NewMessage = { body: string; lessonId?: string; attachmentIds?: string[] };

/**
 * Checks every id before anything is stored, so one bad file stops the whole message. It returns
 * the stored records themselves, which lets the caller mark them as used by setting messageId.
 */
function attachmentsFor(me: User, conversation: Conversation, ids: readonly string[]) {
  if (ids.length > ATTACHMENTS_MAX) refuse(400, 'too_many_attachments');
  return ids.map((id) => {
    const attachment = mail(me.school).attachments.find((one) => one.id === id) ?? refuse(404, 'attachment_not_found');
    if (attachment.ownerId !== me.id) refuse(403, 'attachment_not_owned');
    if (attachment.conversationId !== conversation.id) refuse(409, 'attachment_conversation_mismatch');
    // An attachment belongs to one message at most.
    if (attachment.messageId) refuse(409, 'attachment_already_used');
    return attachment.expired ? refuse(410, 'attachment_expired') : attachment;
  });
}

/** Keeps a message and tells everyone. */
function say(me: User, conversation: Conversation, fields: Partial<Message> & Pick<Message, 'senderId' | 'body'>) {
  // fields comes last, so a caller may replace the present time, as writeTo does.
  const message = newMessage({ conversationId: conversation.id, sentAt: iso(), ...fields });
  // Stored before the event goes out, so that whoever fetches the thread on hearing it finds the
  // message.
  mail(me.school).messages.push(message);
  emit(listenersOf(conversation), 'message.sent', { conversationId: conversation.id, messageId: message.id });
  return message;
}

/** For tests: lets somebody write to another person. */
export function writeTo(other: User, me: User, bodies: readonly string[]) {
  // me is the writer, and other only picks the conversation, which must already exist.
  const conversation = conversationsOf(me).find(({ type, members }) => type === 'DIRECT' && members.has(other.id))!;
  // Gives each message its own millisecond, all in the past: three bodies get now - 3, now - 2 and
  // now - 1, so sorting by time keeps their order.
  bodies.forEach((body, index) =>
    say(me, conversation, { senderId: me.id, body, sentAt: iso(now() - bodies.length + index) }),
  );
}

export const threadRoutes = routes()
  .get('/conversations/:conversationId/messages', (c) => {
    const { me } = c.var;
    const conversation = conversationOf(me, c.req.param('conversationId'));
    // threadOf gives the oldest first, while pages start from the newest.
    const newestFirst = threadOf(me, conversation).toReversed();
    const { items, nextCursor } = page(c, newestFirst, ({ message }) => message.id);
    return c.json({ items: items.map((one) => toSentMessage(me, conversation, one)), nextCursor });
  })

  .post('/conversations/:conversationId/messages', async (c) => {
    const { me } = c.var;
    const conversation = conversationOf(me, c.req.param('conversationId'));
    const { body, lessonId = null, attachmentIds = [] } = await bodyOf<NewMessage>(c, 'body');
    // Must stand before mayPost, which is false for an archived conversation too and would turn
    // this 409 into a 403.
    if (conversation.archivedAt) refuse(409, 'conversation_archived');
    if (!mayPost(me, conversation)) refuse(403, 'broadcast_recipient_cannot_post');
    // A blank body is accepted when a file goes with it.
    if (!body.trim() && attachmentIds.length === 0) refuse(400, 'message_body_empty');
    if (body.length > BODY_MAX) refuse(400, 'message_body_too_long');
    const attachments = attachmentsFor(me, conversation, attachmentIds);
    const message = say(me, conversation, { senderId: me.id, body, lessonId });
    // Needs the id of the new message, and must come before toSentMessage, which finds files by
    // messageId. There is no await since say, so no other request runs in between.
    for (const attachment of attachments) attachment.messageId = message.id;
    // The answer goes straight to say and not through this route, so it does not set off another
    // answer. me only serves to find the school's mail.
    replySoon(conversation, me.id, (senderId, reply) => say(me, conversation, { senderId, body: reply }));
    return c.json(toSentMessage(me, conversation, { message }), 201);
  })

  .get('/conversations/:conversationId/messages/:messageId/reads', (c) => {
    const { me } = c.var;
    const conversation = conversationOf(me, c.req.param('conversationId'));
    // Looks in the thread, so a message that came from a channel is found as well.
    const { message } = shownIn(me, conversation, c.req.param('messageId'));
    if (message.senderId !== me.id) refuse(403, 'reads_forbidden');
    const reads = readsOf(conversation, message);
    const readers = reads.filter(({ readAt }) => readAt);
    const unread = reads.filter(({ readAt }) => !readAt).map(({ userId, displayName }) => ({ userId, displayName }));
    return c.json({ recipientCount: reads.length, readCount: readers.length, readers, unread });
  })

  .post('/conversations/:conversationId/messages/:messageId/report', async (c) => {
    const { me } = c.var;
    const { message } = shownIn(me, conversationOf(me, c.req.param('conversationId')), c.req.param('messageId'));
    await bodyOf<{ reason: string }>(c, 'reason');
    // One report per person: a second one gets 409.
    if (message.reportedBy.has(me.id)) refuse(409, 'already_reported');
    message.reportedBy.add(me.id);
    return c.body(null, 204);
  })

  .post('/conversations/:conversationId/attachments', async (c) => {
    const { me } = c.var;
    const conversation = conversationOf(me, c.req.param('conversationId'));
    const { id, fileName, contentType, sizeBytes } = await receiveFile(c, MESSAGE_FILES);
    const content = (await c.req.formData()).get('file') as File;
    // Has no messageId yet. It waits for its owner to name its id in a new message in this same
    // conversation.
    const attachment = newAttachment({
      id,
      fileName,
      contentType,
      sizeBytes,
      kind: contentType.startsWith('image/') ? 'IMAGE' : 'FILE',
      ...imageSize(await content.bytes()),
      conversationId: conversation.id,
      ownerId: me.id,
    });
    mail(me.school).attachments.push(attachment);
    return c.json(toSentAttachment(attachment), 201);
  })

  .get('/conversations/:conversationId/attachments/:attachmentId', (c) => {
    const { me } = c.var;
    const thread = threadOf(me, conversationOf(me, c.req.param('conversationId')));
    // Searches the whole school. What grants access is the thread, so a student can open a
    // channel's file from the direct conversation that shows its message.
    const { id, ownerId, messageId, expired, draw, contentType } = found(
      mail(me.school).attachments,
      c.req.param('attachmentId'),
    );
    // The owner may open a file before it is sent. Others get a 404, which does not reveal that it
    // exists.
    if (ownerId !== me.id && !thread.some(({ message }) => message.id === messageId))
      refuse(404, 'attachment_not_found');
    if (expired) refuse(410, 'attachment_expired');
    // An attachment with draw makes its content on request, and the others are sent from the file
    // received under this id.
    return draw ? c.body(draw(), 200, { 'Content-Type': contentType }) : sendFile(c, id);
  });
