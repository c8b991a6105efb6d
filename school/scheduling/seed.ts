// The lessons that a fresh school has, all of them placed around the present moment.

import type { HeldTopic } from '#/scheduling/lessons/types.ts';
import { at, idOf, iso, now } from '../base/index.ts';
import { courseIds } from '../courses/courses.ts';
import { topicOf } from '../courses/lessons.ts';
import { groupIds } from '../people/groups.ts';
import { user, users } from '../people/people.ts';
import { pogaduchy, sowa, type School } from '../people/schools.ts';
import { overlap, plusDays, plusMinutes } from './time.ts';
import type { Lesson, Proposal, Series, Timetable } from './types.ts';
import { dayCode } from './weekly.ts';

/**
 * Used below to bring the present moment to a round time on the clock.
 */
const FIVE_MINUTES_MS = 300_000;

/**
 * What a caller may set on a lesson. The minutes are no field of a lesson: they are taken out and
 * turned into its end.
 */
type Fields = Partial<Lesson> & { minutes?: number };

/** A lesson of Kacper's maths course, unless told otherwise. */
export function lesson(name: string, startsAt: string, { minutes = 60, ...fields }: Fields): Lesson {
  // Made from the name, as are the ids of the history entries, so each lesson needs a name of its
  // own.
  const id = idOf(`lesson/${name}`);
  const created = {
    id: idOf(`${name}/created`),
    type: 'CREATED',
    byRole: 'TEACHER',
    at: plusDays(startsAt, -21),
  } as const;
  // The given fields are spread last and win over every default above them. A caller that passes a
  // history therefore replaces the CREATED entry, and one that passes a version has to count the
  // changes itself.
  return {
    id,
    version: 1,
    status: 'SCHEDULED',
    startsAt,
    endsAt: plusMinutes(startsAt, minutes),
    instructorId: user('kacper').id,
    courseId: courseIds.matematyka,
    attendance: [],
    inRoom: [],
    history: [{ ...created, byUserId: fields.instructorId ?? user('kacper').id }],
    ...fields,
  };
}

/** Marked as held on a topic of the programme, with the room's own times. */
export function held(one: Lesson, topicKey: string, outcome: HeldTopic['outcome'] = 'COMPLETED'): Lesson {
  const topic = topicOf(topicKey);
  const marked = { id: idOf(`${one.id}/marked`), type: 'MARKED', toStatus: 'COMPLETED', byRole: 'TEACHER' } as const;
  // A copy is returned, with a new history array, so the lesson passed in stays as it was. One
  // from 17:00 to 18:00 gets the actual times 17:02 and 18:03 and is marked at 18:05.
  return {
    ...one,
    status: 'COMPLETED',
    version: one.version + 1,
    topic: topic.title,
    curriculumLessonId: topic.curriculumLessonId,
    heldTopics: [{ ...topic, outcome }],
    actualStartedAt: plusMinutes(one.startsAt, 2),
    actualEndedAt: plusMinutes(one.endsAt, 3),
    history: [...one.history, { ...marked, byUserId: one.instructorId, at: plusMinutes(one.endsAt, 5) }],
  };
}

/**
 * In the order they are taught: the place in this list is the number of the week in which Zofia
 * and Antoni had the topic. Another entry would shift the split between held and coming lessons in
 * both of their histories.
 */
const HELD_TOPICS = ['ulamki', 'procenty', 'potegi', 'pierwiastki', 'rownania', 'trojkaty'];

/** Zofia's weekly lesson: two days from now, six weeks back and twelve ahead. */
function weekly(): { series: Series; lessons: Lesson[] } {
  // Day -40, so that week 6 falls on day 2 and the eighteenth lesson, week 17, on day 79.
  const first = at(2 - 6 * 7, '17:00');
  const series = {
    id: idOf('series/zofia'),
    rrule: `FREQ=WEEKLY;INTERVAL=1;BYDAY=${dayCode(first)}`,
    dtStart: first,
    durationMinutes: 60,
  };
  // The lessons are written out here and not read from the rule, which has no end. Their default
  // of 60 minutes has to agree with the duration in the series.
  const lessons = Array.from({ length: 18 }, (_, week) => {
    const one = lesson(`zofia/${week}`, plusDays(first, week * 7), {
      seriesId: series.id,
      studentId: user('zofia').id,
    });
    // Only weeks 0 to 5 find a topic, and these lie in the past. From week 6 on it is undefined
    // and the lesson stays scheduled. Week 5, on day -5, leaves its topic unfinished.
    const topic = HELD_TOPICS[week];
    return topic ? held(one, topic, week === 5 ? 'CONTINUED' : 'COMPLETED') : one;
  });
  return { series, lessons };
}

/** Antoni's lessons before today's, each before Zofia's weekly one. The last has begun what today's goes on with. */
function ofAntek(): Lesson[] {
  // Week 0 is day -40 and week 5 is day -5, the same days as Zofia's. From 16:15, 45 minutes end
  // at 17:00, just as hers begins.
  const lessons = HELD_TOPICS.map((topic, week) =>
    held(lesson(`antek/${week}`, at(2 - 7 * (6 - week), '16:15'), { studentId: user('antek').id, minutes: 45 }), topic),
  );
  // Adds to the array that held() has just made, so no other lesson is touched. This lesson then
  // has two held topics, the first completed and the second continued.
  lessons.at(-1)!.heldTopics!.push({ ...topicOf('pitagoras'), outcome: 'CONTINUED' });
  return lessons;
}

/** Zofia's lessons outdoors: two on the first topic, one that has begun the second, and the next. */
function outdoors(): Lesson[] {
  const zofia = { instructorId: user('oliwia').id, courseId: courseIds.przyroda, studentId: user('zofia').id };
  const [first, second, begun] = [-23, -16, -9].map((day) => lesson(`outdoors/${day}`, at(day, '12:10'), zofia));
  return [
    held(first!, 'mech', 'CONTINUED'),
    held(second!, 'mech'),
    held(begun!, 'pajaki', 'CONTINUED'),
    lesson('outdoors/next', at(5, '12:10'), zofia),
  ];
}

/** A held lesson that the student had moved before. */
function moved(): Lesson {
  const before = at(-9, '15:00');
  // Version 2 counts the move, and held() makes it 3.
  const one = lesson('hania/moved', at(-8, '16:00'), {
    studentId: user('hania').id,
    moved: true,
    previousStartsAt: before,
    version: 2,
  });
  // Goes in before held() adds its own entry, which keeps the history in order: created on day
  // -29, moved on day -11, marked on day -8.
  one.history.push({
    id: idOf('hania/moved/moved'),
    type: 'MOVED',
    byRole: 'STUDENT',
    byUserId: user('hania').id,
    fromStartsAt: before,
    toStartsAt: one.startsAt,
    at: at(-11, '19:12'),
  });
  return held(one, 'ulamki');
}

/** Lessons that others have around the named ones, so that a calendar looks like one. */
function neighbours(taken: Lesson[]): Lesson[] {
  const others = users.filter((one) => one.school === sowa && one.account === null);
  const found: Lesson[] = [];
  for (let day = -13; day <= 20; day++)
    for (const time of ['15:15', '18:30']) {
      // Counts the lessons kept, not the times tried. After a skipped time the next one is tried
      // with the same student, teacher and length, so no student is passed over. Index 0 gives
      // Oliwia 45 minutes, index 1 gives Kacper 60.
      const index = found.length;
      const one = lesson(`neighbour/${day}/${time}`, at(day, time), {
        studentId: others[index % others.length]!.id,
        instructorId: user(index % 3 === 0 ? 'oliwia' : 'kacper').id,
        minutes: index % 2 === 0 ? 45 : 60,
      });
      // Only lessons of the same teacher are compared, whatever their status, so a cancelled one
      // keeps its time too.
      const free = ![...taken, ...found].some(
        (other) => other.instructorId === one.instructorId && overlap(one, other),
      );
      // Sundays stay empty.
      if (!free || new Date(one.startsAt).getDay() === 0) continue;
      // A lesson that has ended is marked as held, with the topics taken in turn. One that is
      // still going on stays scheduled.
      found.push(Date.parse(one.endsAt) < now() ? held(one, HELD_TOPICS[index % HELD_TOPICS.length]!) : one);
    }
  return found;
}

/**
 * With 60 minutes each, these touch neither of the neighbours' times, 15:15 and 18:30.
 */
const TO_MARK_TIMES = ['13:00', '14:00', '19:30', '20:30'];

/**
 * Gives a school its first timetable. The small school gets two lessons and nothing else; the
 * other gets named lessons for each state, then neighbours in the times left over.
 */
export function seed(school: School): Timetable {
  if (school === pogaduchy) {
    const marta = { instructorId: user('marta', pogaduchy).id, courseId: courseIds.angielski };
    const [ignacy, helena] = users.filter((one) => one.school === pogaduchy && one.account === null);
    return {
      lessons: [
        lesson('tea', at(1, '10:00'), { ...marta, studentId: ignacy!.id, topic: 'Small talk o pogodzie' }),
        lesson('scones', at(2, '11:00'), { ...marta, studentId: helena!.id }),
      ],
      series: [],
      proposals: [],
    };
  }

  const [zofia, antek, hania] = [user('zofia').id, user('antek').id, user('hania').id];
  const others = users.filter((one) => one.school === sowa && one.account === null);
  // To the nearest five minutes: 10:07 becomes 10:05 and 10:08 becomes 10:10. The running lesson,
  // begun 25 minutes before and 45 long, ends exactly when the next one starts.
  const moment = iso(Math.round(now() / FIVE_MINUTES_MS) * FIVE_MINUTES_MS);
  const series = weekly();

  // Exists only as a request: its proposal below points to it, and closing that without acceptance
  // takes it out of the calendar.
  const requested = lesson('hania/requested', at(4, '17:00'), { studentId: hania, status: 'PROPOSED', history: [] });
  const toMove = lesson('antek/to-move', at(5, '16:15'), { studentId: antek });
  const toChoose = lesson('zofia/to-choose', at(6, '14:00'), {
    studentId: zofia,
    topic: 'Próbny egzamin, część druga',
  });

  // All that the neighbours must keep clear of. The twelve lessons to mark lie four a day on days
  // -1 to -3 and stay scheduled though they are over, which is more than one page of the list to
  // mark.
  const named = [
    // Its time has come, but nobody is in its room yet.
    lesson('running', plusMinutes(moment, -25), { minutes: 45, studentId: antek, topic: topicOf('pitagoras').title }),
    lesson('next', plusMinutes(moment, 20), { studentId: zofia, topic: topicOf('trojkaty').title }),
    lesson('tomorrow', at(1, '16:30'), { studentId: hania, topic: topicOf('procenty').title }),
    lesson('far', at(40, '12:00'), { studentId: zofia, topic: 'Powtórka przed egzaminem' }),
    lesson('cancelled', at(3, '16:00'), {
      studentId: antek,
      status: 'CANCELLED',
      outcome: 'CANCELLED_FREE',
      cancelNote: 'Mam wycieczkę klasową do planetarium, przepraszam!',
      version: 2,
    }),
    // Could come in the time that this leaves free.
    lesson('could-come', at(3, '18:30'), { studentId: others[13]!.id }),
    lesson('group', at(-1, '18:00'), { groupId: groupIds.klasa8, minutes: 90, topic: 'Wielki turniej ułamków' }),
    ...Array.from({ length: 12 }, (_, index) =>
      lesson(`to-mark/${index}`, at(-1 - Math.floor(index / 4), TO_MARK_TIMES[index % 4]!), {
        studentId: others[index]!.id,
      }),
    ),
    moved(),
    requested,
    toMove,
    toChoose,
    ...series.lessons,
    ...ofAntek(),
  ];

  const asked = { instructorId: user('kacper').id, courseId: courseIds.matematyka, counterCount: 0, status: 'PENDING' };
  // One of each kind: a request for a new lesson, a request to move one, and an offer that leaves
  // the time to the student and so has no start or end. Each expires in the future, or it would
  // lapse at the first reading of the timetable.
  const proposals: Proposal[] = [
    {
      ...asked,
      id: idOf('proposal/hania'),
      requestedLessonId: requested.id,
      studentId: hania,
      startsAt: requested.startsAt,
      endsAt: requested.endsAt,
      openChoice: false,
      awaitingSide: 'SCHOOL',
      proposedBySide: 'STUDENT',
      createdAt: iso(now() - 50 * 60_000),
      expiresAt: at(3, '17:00'),
    },
    {
      ...asked,
      id: idOf('proposal/antek'),
      lessonId: toMove.id,
      studentId: antek,
      startsAt: at(6, '17:30'),
      endsAt: at(6, '18:30'),
      openChoice: false,
      awaitingSide: 'SCHOOL',
      proposedBySide: 'STUDENT',
      createdAt: at(-1, '20:41'),
      expiresAt: at(2, '20:00'),
    },
    {
      ...asked,
      id: idOf('proposal/zofia'),
      lessonId: toChoose.id,
      studentId: zofia,
      openChoice: true,
      awaitingSide: 'STUDENT',
      proposedBySide: 'SCHOOL',
      createdAt: at(-1, '12:05'),
      expiresAt: at(5, '14:00'),
    },
  ];
  // Not among the named lessons, so the neighbours don't look out for it. From 17:00 to 18:00 it
  // meets none of them, and neither do the lessons outdoors at 12:10.
  const missed = lesson('zofia/missed', at(-4, '17:00'), {
    studentId: zofia,
    status: 'NO_SHOW',
    topic: 'Kąty w pizzy',
  });
  return { lessons: [...named, ...neighbours(named), ...outdoors(), missed], series: [series.series], proposals };
}
