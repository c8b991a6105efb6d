// The conversations that a fresh school has, all of them placed around the present moment.

import { idOf, iso, at, minutesAgo } from '../base/index.ts';
import { courseIds } from '../courses/courses.ts';
import { isEnrolled } from '../courses/enrollments.ts';
import { isStaff, user, users, type AccountName, type User } from '../people/people.ts';
import { sowa, type School } from '../people/schools.ts';
import { files } from './files.ts';
import * as talk from './talk.ts';
import { newAttachment, newConversation, newMessage, type Conversation, type Mail } from './types.ts';

/**
 * Lines of one talk follow each other by 100 seconds: a talk that starts at 17:05 has its third
 * line at 17:08:20.
 */
const BETWEEN_LINES_MS = 100_000;
const WRITERS: Record<string, AccountName> = {
  K: 'kacper',
  Z: 'zofia',
  J: 'jadwiga',
  O: 'oliwia',
  A: 'antek',
  H: 'hania',
};
/**
 * The body is lazy, so the optional marks at the end are cut off it instead of being swallowed. A
 * file must stand before a pin, each after one space: "K Tu jest parabola. 📎parabola 📌" gives that
 * file name and a pin. The leading \s* drops the indentation of the talks.
 */
const LINE = /^\s*(?<writer>\w) (?<body>.+?)(?: 📎(?<file>\w+))?(?<pin> 📌)?$/u;

function readLine(line: string) {
  const { writer = '', body = '', file, pin } = LINE.exec(line)?.groups ?? {};
  return { senderId: user(WRITERS[writer]!).id, body, file, isPinned: pin !== undefined };
}

/** The lines of some talks, each with its time. */
const linesOf = (talks: readonly talk.Talk[]) =>
  talks.flatMap((one) => {
    // The length of the tuple tells the two kinds apart: three parts are days ago with a clock
    // time, two are minutes ago.
    const [start, lines] = one.length === 3 ? [at(-one[0], one[1]), one[2]] : [minutesAgo(one[0]), one[1]];
    return lines
      .split('\n')
      .map((line, index) => ({ ...readLine(line), sentAt: iso(Date.parse(start) + index * BETWEEN_LINES_MS) }));
  });

const MINUTE_MS = 60_000;

/**
 * The fields added here only steer the seeding. write takes them out and hands the rest to
 * newConversation.
 */
type Start = Partial<Conversation> & {
  readers?: User[];
  senders?: User[];
  mutedBy?: User[];
  /** How many of the last lines each person has not seen yet. */
  unread?: Partial<Record<AccountName, number>>;
};

/** Of those who never sign in, two in three have read a line. */
const hasRead = ({ account }: User, place: number, linesLeft: number, unread: NonNullable<Start['unread']>) =>
  account ? linesLeft > (unread[account] ?? 0) : place % 3 > 0;

/**
 * Stores one conversation with its messages and attachments. Ids are derived from the name and the
 * line's index, so renaming a conversation or inserting a line changes them.
 */
function write(mail: Mail, name: string, talks: readonly talk.Talk[], start: Start) {
  const { readers = [], senders = [], mutedBy = [], unread = {}, ...fields } = start;
  const lines = linesOf(talks);
  // The first line decides who created the conversation and when, so talks needs at least one line
  // and its oldest talk first.
  const { senderId: createdBy, sentAt: createdAt } = lines[0]!;
  const conversation = newConversation({
    id: idOf(`conversation/${name}`),
    type: 'BROADCAST',
    members: new Map(
      [...readers, ...senders].map((one) => [
        one.id,
        { role: senders.includes(one) ? 'SENDER' : 'MEMBER', muted: mutedBy.includes(one) },
      ]),
    ),
    createdBy,
    createdAt,
    ...fields,
  });
  // The same object gets its pins in the loop below, after it has been stored.
  mail.conversations.push(conversation);

  for (const [index, { file, isPinned, ...line }] of lines.entries()) {
    const seenAt = iso(Date.parse(line.sentAt) + MINUTE_MS);
    // The last line has 1 line left. With zofia: 2, lines with 1 or 2 left stay unread for her and
    // the one with 3 left is read. People without an account go by their place: 0, 3 and 6 have
    // not read it. The writer is left out.
    const seen = [...readers, ...senders].filter(
      (one, place) => one.id !== line.senderId && hasRead(one, place, lines.length - index, unread),
    );
    const { id } = conversation;
    const message = newMessage({
      ...line,
      id: idOf(`message/${name}/${index}`),
      conversationId: id,
      readBy: new Map(seen.map((one) => [one.id, seenAt])),
    });
    mail.messages.push(message);
    if (isPinned) conversation.pins.push(message.id);
    // The id comes from the file name alone, so a name may stand on one line only in all the
    // talks.
    if (file)
      mail.attachments.push(
        newAttachment({
          ...files[file]!,
          id: idOf(`attachment/${file}`),
          conversationId: id,
          ownerId: line.senderId,
          messageId: message.id,
        }),
      );
  }
}

export function seed(school: School): Mail {
  const mail: Mail = { conversations: [], messages: [], attachments: [] };
  // Any other school starts with three empty lists.
  if (school !== sowa) return mail;

  const [kacper, oliwia, jadwiga] = [user('kacper'), user('oliwia'), user('jadwiga')];
  const here = users.filter((one) => one.school === school);
  const staff = here.filter(isStaff);
  const students = here.filter(({ roles }) => roles.includes('STUDENT'));

  // instructorId and studentId matter beyond display: directBetween matches on them to place a
  // channel's message in this conversation.
  const direct = (teacher: User, student: User, talks: talk.Talk[], unread?: Start['unread']) =>
    write(mail, `${teacher.account}-${student.account}`, talks, {
      type: 'DIRECT',
      readers: [teacher, student],
      instructorId: teacher.id,
      studentId: student.id,
      unread,
    });
  // The last two lines are both Kacper's, so they count as unread for Zofia.
  direct(kacper, user('zofia'), talk.zofia, { zofia: 2 });
  direct(kacper, user('antek'), talk.antek);
  direct(kacper, user('hania'), talk.hania);
  direct(oliwia, user('zofia'), talk.oliwia);

  write(mail, 'pokoj-nauczycielski', talk.staffRoom, {
    type: 'GROUP',
    title: 'Pokój nauczycielski',
    audience: 'STAFF',
    membershipRule: 'ALL_STAFF',
    readers: staff,
    unread: { kacper: 1, oliwia: 1 },
  });
  write(mail, 'planetarium', talk.trip, {
    type: 'GROUP',
    title: 'Wycieczka do planetarium',
    audience: 'STAFF',
    readers: [kacper, jadwiga],
    mutedBy: [kacper],
  });
  write(mail, 'matematyka', talk.course, {
    title: 'Matematyka – klasa 8',
    membershipRule: 'COURSE',
    readers: students.filter((one) => isEnrolled(one, courseIds.matematyka)),
    senders: [kacper],
  });
  // Archived at the moment of its first line, so mayPost is false for everybody.
  write(mail, 'szachy', talk.chess, {
    title: 'Szachy dla niecierpliwych',
    readers: students.filter((one) => isEnrolled(one, courseIds.szachy)),
    senders: [kacper],
    archivedAt: linesOf(talk.chess)[0]!.sentAt,
  });
  write(mail, 'cala-szkola', talk.wholeSchool, {
    title: 'Cała szkoła',
    membershipRule: 'ALL_STUDENTS',
    readers: students,
    senders: [jadwiga],
  });
  // Nobody is a sender here. People without an account share one useless key in unread, which does
  // no harm, as hasRead goes by their place.
  write(mail, 'ogloszenia', talk.announcements, {
    type: 'ANNOUNCEMENTS',
    readers: here,
    unread: Object.fromEntries(here.map(({ account }) => [account, 1])),
  });
  return mail;
}
