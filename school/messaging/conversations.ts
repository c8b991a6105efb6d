/*
 * Serves the conversations a person has: the list, single ones, direct ones made on demand, and
 * the marks for muted and read. Each request starts from what conversationsOf or conversationOf
 * gives for that person. Direct conversations are made through directWith, while changing a title
 * or archiving is only for channels. Changes that concern others are emitted to them; muting is
 * not.
 */
import { bodyOf, emit, iso, page, routes } from '../base/index.ts';
import { isStaff, type User } from '../people/people.ts';
import { inSchoolOf, manages, refuse, studentsOf, teachersOf, titleFrom } from './rules.ts';
import { toSentConversation } from './shown.ts';
import { conversationOf, conversationsOf, isChannel, isUnread, listenersOf, mail, threadOf } from './threads.ts';
import { newConversation, type Conversation } from './types.ts';

/**
 * Staff write to their students, and everybody else to their teachers.
 */
const counterpartsOf = (me: User) => (isStaff(me) ? studentsOf(me) : teachersOf(me));

/** The conversation of a teacher and a student, made now if they have none. */
function directWith(me: User, otherId: string): Conversation {
  // A known conversation is returned before any check, so it stays open to both even if the
  // student no longer has this teacher.
  const known = conversationsOf(me).find(({ type, members }) => type === 'DIRECT' && members.has(otherId));
  if (known) return known;
  const other = inSchoolOf(me).find(({ id }) => id === otherId) ?? refuse(404, 'member_unknown');
  if (isStaff(me) && isStaff(other)) refuse(403, 'counterpart_not_student');
  if (!counterpartsOf(me).includes(other)) refuse(403, 'no_tutor_assignment');
  // The roles do not depend on who writes first: instructorId is the staff member, also when the
  // student opens the conversation.
  const [teacher, student] = isStaff(me) ? [me, other] : [other, me];
  const created = newConversation({
    type: 'DIRECT',
    members: new Map([teacher, student].map(({ id }) => [id, { role: 'MEMBER' }])),
    instructorId: teacher.id,
    studentId: student.id,
    createdBy: me.id,
    createdAt: iso(),
  });
  mail(me.school).conversations.push(created);
  emit(listenersOf(created), 'conversation.changed', { conversationId: created.id });
  return created;
}

const unreadOf = (me: User) =>
  conversationsOf(me).reduce((sum, one) => sum + threadOf(me, one).filter(isUnread(me)).length, 0);

/**
 * The paths unread-count and counterparts must stay above :conversationId, since routes are tried
 * in order and those words would be taken for an id.
 */
export const conversationRoutes = routes()
  .get('/conversations', (c) => {
    const { me } = c.var;
    const all = conversationsOf(me).map((one) => toSentConversation(me, one));
    // A conversation without messages is placed by when it was made. The times are ISO text, so
    // comparing them as text puts the newest first.
    const activity = ({ lastMessageAt, createdAt }: (typeof all)[number]) => lastMessageAt ?? createdAt;
    return c.json(
      page(
        c,
        all.toSorted((a, b) => activity(b).localeCompare(activity(a))),
      ),
    );
  })

  .post('/conversations', async (c) => {
    const { counterpartId } = await bodyOf<{ counterpartId: string }>(c, 'counterpartId');
    return c.json(toSentConversation(c.var.me, directWith(c.var.me, counterpartId)));
  })

  .get('/conversations/unread-count', (c) => c.json({ count: unreadOf(c.var.me) }))

  .get('/conversations/counterparts', (c) =>
    c.json({ items: counterpartsOf(c.var.me).map(({ id }) => ({ userId: id })) }),
  )

  .get('/conversations/:conversationId', (c) =>
    c.json(toSentConversation(c.var.me, conversationOf(c.var.me, c.req.param('conversationId')))),
  )

  .patch('/conversations/:conversationId', async (c) => {
    const { me } = c.var;
    const conversation = conversationOf(me, c.req.param('conversationId'));
    const change = await c.req.json<{ title?: string; archived?: boolean }>();
    if (!isChannel(conversation)) refuse(409, 'conversation_not_editable');
    if (!manages(me, conversation)) refuse(403, 'conversation_edit_forbidden');
    // Fields left out of the request stay as they are. For archived, false is a value of its own:
    // it clears archivedAt and opens the channel again.
    if (change.title !== undefined) conversation.title = titleFrom(change.title);
    if (change.archived !== undefined) conversation.archivedAt = change.archived ? iso() : null;
    emit(listenersOf(conversation), 'conversation.changed', { conversationId: conversation.id });
    return c.json(toSentConversation(me, conversation));
  })

  .post('/conversations/:conversationId/mute', async (c) => {
    const { me } = c.var;
    const { muted } = await bodyOf<{ muted: boolean }>(c, 'muted');
    // Muting is kept on the person's own membership, so it changes nothing for the others. It
    // counts on conversationOf giving only conversations they are a member of.
    conversationOf(me, c.req.param('conversationId')).members.get(me.id)!.muted = muted;
    return c.body(null, 204);
  })

  .post('/conversations/:conversationId/read', (c) => {
    const { me } = c.var;
    const conversation = conversationOf(me, c.req.param('conversationId'));
    // Listed before the marks are set, because the same messages are needed afterwards to find
    // their writers.
    const unread = threadOf(me, conversation).filter(isUnread(me));
    for (const { message } of unread) message.readBy.set(me.id, iso());
    // Without anything new to read no event goes out, so opening a conversation again stays quiet.
    // Otherwise the reader's own channel is told along with the writers.
    if (unread.length > 0) {
      const writers = unread.map(({ message }) => `user:${message.senderId}` as const);
      emit([`user:${me.id}`, ...writers], 'conversation.read', { conversationId: conversation.id });
    }
    return c.body(null, 204);
  });
