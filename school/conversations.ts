/*
 * Keeps the conversations of each school in memory and serves them to their members. The routes
 * reach a conversation through `of`, which drops those the user is not in, so a stranger's request
 * ends in the same 404 as an unknown id. What leaves the server passes through `seenBy`, which
 * turns the stored record into one member's view. `unread-count` is declared ahead of
 * `:conversationId`, which would otherwise take that word for an id.
 */
import {
  emit,
  found,
  idOf,
  iso,
  minutesAgo,
  newId,
  page,
  perSchool,
  Problem,
  receiveFile,
  routes,
  sendFile,
} from './base/index.ts';
import { isStaff, user, users, type User } from './people.ts';
import { sowa } from './schools.ts';

type Conversation = {
  id: string;
  type: 'DIRECT' | 'GROUP' | 'ANNOUNCEMENTS';
  title: string | null;
  /** Unread messages of each member, by user id. */
  unread: Map<string, number>;
  /**
   * This and the student's id are set in direct conversations and null in the other two types.
   */
  instructorId: string | null;
  studentId: string | null;
  lastMessageAt: string | null;
  lastMessagePreview: string | null;
  lastMessageSenderId: string | null;
  createdAt: string;
};

/**
 * Runs again at every reset, so conversations made since and messages marked as read are lost
 * then.
 */
const conversations = perSchool<Conversation[]>((school) => {
  if (school !== sowa) return [];
  const [kacper, jadwiga, zofia, antek, hania] = [
    user('kacper').id,
    user('jadwiga').id,
    user('zofia').id,
    user('antek').id,
    user('hania').id,
  ];
  // Membership is fixed when the seed runs: a user added later is not in the announcements.
  const everyone = users.filter((one) => one.school === school).map((one) => one.id);
  return [
    {
      id: idOf('conversation/kacper-zofia'),
      type: 'DIRECT',
      title: null,
      unread: new Map([
        [kacper, 0],
        [zofia, 2],
      ]),
      instructorId: kacper,
      studentId: zofia,
      lastMessageAt: minutesAgo(9),
      lastMessagePreview: 'I weź cyrkiel. Ten, który jeszcze kręci.',
      lastMessageSenderId: kacper,
      createdAt: minutesAgo(60 * 24 * 40),
    },
    {
      id: idOf('conversation/klasa-8'),
      type: 'GROUP',
      title: 'Klasa 8 – matematyka',
      unread: new Map([
        [kacper, 1],
        [zofia, 0],
        [antek, 3],
        [hania, 0],
      ]),
      instructorId: null,
      studentId: null,
      lastMessageAt: minutesAgo(47),
      lastMessagePreview: 'Czy zero jest parzyste, czy tylko udaje?',
      lastMessageSenderId: hania,
      createdAt: minutesAgo(60 * 24 * 60),
    },
    {
      id: idOf('conversation/ogloszenia'),
      type: 'ANNOUNCEMENTS',
      title: 'Ogłoszenia',
      unread: new Map(everyone.map((one) => [one, one === jadwiga ? 0 : 1])),
      instructorId: null,
      studentId: null,
      lastMessageAt: minutesAgo(60 * 26),
      lastMessagePreview: 'W piątek drzwi otwarte: ciasto upiekła pani dyrektor.',
      lastMessageSenderId: jadwiga,
      createdAt: minutesAgo(60 * 24 * 90),
    },
  ];
});

/**
 * A conversation without messages counts from its creation, so one just made comes near the top of
 * the list.
 */
const lastActivity = ({ lastMessageAt, createdAt }: Conversation) => lastMessageAt ?? createdAt;

/**
 * The keys of `unread` are the list of members, so a count of 0 still gives access, while deleting
 * the key would shut the member out. The array is new but the records are the stored ones, so
 * changing one changes the school's data.
 */
const of = (me: User) =>
  conversations(me.school)
    .filter(({ unread }) => unread.has(me.id))
    .toSorted((a, b) => lastActivity(b).localeCompare(lastActivity(a)));

/** The conversation of a teacher and a student, made now if they have none. */
function directWith(me: User, counterpartId: string): Conversation {
  const other = found(
    users.filter((one) => one.school === me.school),
    counterpartId,
  );
  // Refuses two members of staff and two students alike, and with them a conversation with
  // oneself.
  if (isStaff(me) === isStaff(other)) throw new Problem(403, 'forbidden');
  // `of` has already made sure that the user is a member, so finding the other one too identifies
  // the pair.
  const known = of(me).find(({ type, unread }) => type === 'DIRECT' && unread.has(other.id));
  if (known) return known;
  // Puts the pair in a fixed order, whichever of them asked.
  const [teacher, student] = isStaff(me) ? [me, other] : [other, me];
  const created: Conversation = {
    id: newId(),
    type: 'DIRECT',
    title: null,
    unread: new Map([
      [teacher.id, 0],
      [student.id, 0],
    ]),
    instructorId: teacher.id,
    studentId: student.id,
    lastMessageAt: null,
    lastMessagePreview: null,
    lastMessageSenderId: null,
    createdAt: iso(),
  };
  // Stored before it is returned, so the next request for this pair finds it and makes no second
  // one.
  conversations(me.school).push(created);
  return created;
}

/**
 * The map is taken out because JSON would turn it into an empty object; the member gets their own
 * count instead.
 */
const seenBy = (me: User, { unread, ...conversation }: Conversation) => ({
  ...conversation,
  memberCount: unread.size,
  participants: users
    .filter((one) => unread.has(one.id))
    .map((one) => ({ userId: one.id, displayName: one.fullName, role: 'MEMBER' })),
  unreadCount: unread.get(me.id) ?? 0,
  canPost: conversation.type !== 'ANNOUNCEMENTS',
  muted: false,
  pinnedCount: 0,
  archivedAt: null,
});

export const conversationRoutes = routes()
  .get('/conversations', (c) => {
    const { items, nextCursor } = page(c, of(c.var.me));
    return c.json({ items: items.map((one) => seenBy(c.var.me, one)), nextCursor });
  })

  .post('/conversations', async (c) => {
    const { counterpartId } = await c.req.json<{ counterpartId: string }>();
    // Answers 200 both for a conversation that was there and for one made now.
    return c.json(seenBy(c.var.me, directWith(c.var.me, counterpartId)));
  })

  .get('/conversations/unread-count', (c) =>
    c.json({ count: of(c.var.me).reduce((sum, { unread }) => sum + (unread.get(c.var.me.id) ?? 0), 0) }),
  )

  .get('/conversations/:conversationId', (c) =>
    c.json(seenBy(c.var.me, found(of(c.var.me), c.req.param('conversationId')))),
  )

  .post('/conversations/:conversationId/read', (c) => {
    const conversation = found(of(c.var.me), c.req.param('conversationId'));
    conversation.unread.set(c.var.me.id, 0);
    // The event goes to each member, the reader included, and carries just the id, so whoever
    // needs the new count has to ask for it.
    emit(
      [...conversation.unread.keys()].map((one) => `user:${one}` as const),
      'conversation.read',
      {
        conversationId: conversation.id,
      },
    );
    return c.body(null, 204);
  })

  .post('/conversations/:conversationId/attachments', async (c) => {
    // Called for its 404: someone who is not a member is refused before the upload is read.
    found(of(c.var.me), c.req.param('conversationId'));
    const file = await receiveFile(c);
    const kind = file.contentType.startsWith('image/') ? 'IMAGE' : 'FILE';
    return c.json({ ...file, kind, width: null, height: null, expired: false }, 201);
  })

  .get('/conversations/:conversationId/attachments/:attachmentId', (c) => {
    found(of(c.var.me), c.req.param('conversationId'));
    return sendFile(c, c.req.param('attachmentId'));
  });
