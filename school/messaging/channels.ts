/*
 * Lets staff make channels, look for people to put in them, and change who belongs. A new channel
 * gets its first members from membersFor, by the rule that the request names. Later changes by
 * hand go through editable, which lets only channels with the rule MANUAL pass. Requests are
 * checked in full before anything is stored, and a change is then emitted to the channel's
 * listeners.
 */
import type { Audience, MembershipRule } from '#/messaging/conversations/types.ts';
import { bodyOf, emit, iso, routes } from '../base/index.ts';
import { isEnrolled } from '../courses/enrollments.ts';
import { isAdmin, isStaff, type User } from '../people/people.ts';
import { coursesTaughtBy, inSchoolOf, manages, refuse, staffOf, studentsOf, titleFrom } from './rules.ts';
import { toSentConversation, nameOf } from './shown.ts';
import { conversationOf, isChannel, listenersOf, mail } from './threads.ts';
import { newConversation, type Conversation, type Member } from './types.ts';

type NewChannel = {
  title: string;
  audience: Audience;
  broadcast: boolean;
  membershipRule: MembershipRule;
  courseId?: string;
  memberIds?: string[];
  senderIds?: string[];
};

/** Named people, each of whom must be among those who may be chosen. */
function chosen(me: User, audience: Audience, ids: readonly string[] = []): User[] {
  if (ids.length === 0) refuse(400, 'user_ids_required');
  const offered = audience === 'STAFF' ? staffOf(me) : studentsOf(me);
  // Everybody is looked up before the caller gets a list, so one wrong id refuses the whole
  // request. An id unknown in the school gives 404; a known person outside the offered group gets
  // a reason that fits the audience.
  return ids.map((id) => {
    const one = inSchoolOf(me).find((person) => person.id === id) ?? refuse(404, 'member_unknown');
    if (offered.includes(one)) return one;
    if (audience === 'STAFF') return refuse(400, 'member_not_staff');
    // Here the audience is students: a staff member is the wrong kind of person, while anybody
    // else is a student whom this teacher does not have.
    return isStaff(one) ? refuse(400, 'member_not_student') : refuse(403, 'member_not_your_student');
  });
}

/**
 * Works out the members once, when the channel is made. The creator need not be among them, since
 * the route adds them itself.
 */
function membersFor(me: User, { audience, membershipRule, courseId, memberIds }: NewChannel): User[] {
  switch (membershipRule) {
    case 'MANUAL':
      return chosen(me, audience, memberIds);
    case 'COURSE':
      if (!courseId) return refuse(400, 'membership_ref_required');
      // Teaching the course is required before its students are picked, and the pick is still
      // limited to this person's own students: of ten enrolled, a teacher who has four of them
      // gets four.
      if (!coursesTaughtBy(me).some(({ id }) => id === courseId)) refuse(403, 'course_not_taught');
      return studentsOf(me).filter((one) => isEnrolled(one, courseId));
    case 'MY_STUDENTS':
      return studentsOf(me);
    case 'ALL_STUDENTS':
      return isAdmin(me) ? studentsOf(me) : refuse(403, 'membership_rule_forbidden');
    case 'ALL_STAFF':
      return staffOf(me);
  }
}

const listed = ({ members }: Conversation) => ({
  items: [...members].map(([userId, { role }]) => ({ userId, role, displayName: nameOf(userId) })),
});

/** A channel whose members this person may change. */
function editable(me: User, id: string): Conversation {
  const conversation = conversationOf(me, id);
  if (!isChannel(conversation)) refuse(409, 'conversation_not_editable');
  if (!manages(me, conversation)) refuse(403, 'conversation_edit_forbidden');
  if (conversation.archivedAt) refuse(409, 'conversation_archived');
  return conversation.membershipRule === 'MANUAL' ? conversation : refuse(409, 'membership_managed_by_rule');
}

export const channelRoutes = routes()
  .post('/conversations/groups', async (c) => {
    const { me } = c.var;
    const input = await bodyOf<NewChannel>(c, 'title', 'audience', 'broadcast', 'membershipRule');
    const { audience, broadcast, membershipRule, senderIds = [] } = input;
    if (!isStaff(me)) refuse(403, 'channel_create_forbidden');
    if (audience === 'STAFF' && !isAdmin(me)) refuse(403, 'staff_channel_forbidden');
    // Only a broadcast has senders, with its creator first; for a group, senderIds are ignored.
    const senders = broadcast ? [me.id, ...senderIds] : [];
    // The senders follow this list in the Map, where the later entry for an id wins. The creator
    // of a broadcast is in both and so ends as SENDER, and somebody named twice is still one
    // member.
    const members = [me, ...membersFor(me, input)].map(({ id }): [string, Member] => [id, { role: 'MEMBER' }]);
    const created = newConversation({
      type: broadcast ? 'BROADCAST' : 'GROUP',
      title: titleFrom(input.title),
      audience,
      membershipRule,
      members: new Map([...members, ...senders.map((id): [string, Member] => [id, { role: 'SENDER' }])]),
      createdBy: me.id,
      createdAt: iso(),
    });
    mail(me.school).conversations.push(created);
    emit(listenersOf(created), 'conversation.changed', { conversationId: created.id });
    return c.json(toSentConversation(me, created), 201);
  })

  .get('/conversations/candidates', (c) => {
    const { me } = c.var;
    if (!isStaff(me)) refuse(403, 'candidates_forbidden');
    const courseId = c.req.query('courseId');
    // The person asking is left out, since whoever makes a channel becomes a member anyway.
    const people = (c.req.query('audience') === 'STAFF' ? staffOf(me) : studentsOf(me))
      .filter((one) => one !== me && (!courseId || isEnrolled(one, courseId)))
      .toSorted((a, b) => a.fullName.localeCompare(b.fullName, 'pl'));
    // Courses in which none of this person's students is enrolled are left out, as choosing one
    // would give no members.
    const courses = coursesTaughtBy(me).filter(({ id }) => studentsOf(me).some((one) => isEnrolled(one, id)));
    return c.json({
      people: people.map(({ id, fullName }) => ({ userId: id, displayName: fullName })),
      courses: courses.map(({ id, title }) => ({ courseId: id, title })),
    });
  })

  .get('/conversations/:conversationId/members', (c) =>
    c.json(listed(conversationOf(c.var.me, c.req.param('conversationId')))),
  )

  .post('/conversations/:conversationId/members', async (c) => {
    const { me } = c.var;
    const conversation = editable(me, c.req.param('conversationId'));
    const { userIds } = await bodyOf<{ userIds: string[] }>(c, 'userIds');
    // The whole list is checked before the first person is added. Those who are members already
    // keep their entry, and with it their role and whether they muted the channel.
    for (const { id } of chosen(me, conversation.audience, userIds))
      if (!conversation.members.has(id)) conversation.members.set(id, { role: 'MEMBER' });
    emit(listenersOf(conversation), 'conversation.changed', { conversationId: conversation.id });
    return c.json(listed(conversation));
  })

  .delete('/conversations/:conversationId/members/:userId', (c) => {
    const conversation = editable(c.var.me, c.req.param('conversationId'));
    const userId = c.req.param('userId');
    // The creator stays a member for as long as the channel exists.
    if (userId === conversation.createdBy) refuse(409, 'cannot_remove_creator');
    // Taken before the deletion, while the one being removed still counts as a member, so that
    // they can hear of it too. An id that is no member deletes nothing and still gets 204.
    const before = listenersOf(conversation);
    conversation.members.delete(userId);
    emit(before, 'conversation.changed', { conversationId: conversation.id });
    return c.body(null, 204);
  });
