// Every change of a lesson: a new version, an entry in its history, and word to the people it concerns.

import type { LessonHistoryEvent } from '#/scheduling/lessons/types.ts';
import type { Term } from '#/scheduling/terms/types.ts';
import { emit, iso, newId, Problem } from '../base/index.ts';
import { notify } from '../notifications/notifications.ts';
import { isAdmin, isStaff, users, type User } from '../people/people.ts';
import {
  clashes,
  hasStarted,
  inSeriesAt,
  ownLesson,
  pendingOn,
  refuseClash,
  studentsOf,
  withFollowing,
} from './rules.ts';
import { inWords, minutesBetween, plusDays, plusMinutes, weeksBetween } from './time.ts';
import { closeProposal, timetable } from './timetable.ts';
import type { Lesson } from './types.ts';
import { startingAt } from './weekly.ts';

/**
 * Carries out the changes of lessons and leaves the same traces for each. Adding, marking,
 * reverting and moving all end in changeLesson, which writes to the lesson, raises its version,
 * adds to the history when given an event, and emits. Where a status or a clash is checked, that
 * comes before the first write, so a refused change leaves the lessons as they were. Inbox
 * messages are separate: a caller has to ask notifyOthers for them.
 */
const roleOf = (me: User) => (isAdmin(me) ? 'TENANT_ADMIN' : isStaff(me) ? 'TEACHER' : 'STUDENT');

/** The people of a lesson and the school's staff. */
export const channelsOf = (me: User, lesson: Lesson) => [
  `tenant:${me.school.id}` as const,
  ...[lesson.instructorId, ...studentsOf(me, lesson)].map((id) => `user:${id}` as const),
];

/**
 * Writes into the lesson it is given, so whoever holds that object sees the change. The version
 * rises even when changes is empty.
 */
export function changeLesson(
  me: User,
  lesson: Lesson,
  changes: Partial<Lesson>,
  event?: Omit<LessonHistoryEvent, 'id' | 'at'>,
): Lesson {
  Object.assign(lesson, changes);
  lesson.version++;
  if (event) lesson.history.push({ id: newId(), at: iso(), byRole: roleOf(me), byUserId: me.id, ...event });
  emit(channelsOf(me, lesson), 'lessons', { lessonId: lesson.id }, lesson.id);
  return lesson;
}

/** Puts a notification into the inbox of everyone else in the lesson. */
export function notifyOthers(me: User, lesson: Lesson, type: string, subject: string, data = {}) {
  const body = `${me.fullName} · ${inWords(lesson.startsAt)}`;
  const concerned = new Set([lesson.instructorId, ...studentsOf(me, lesson)]);
  for (const one of users)
    if (one !== me && concerned.has(one.id))
      notify(one, { type, subject, body, data: { lessonId: lesson.id, ...data } });
}

export function requirePlanned({ status }: Lesson) {
  if (status !== 'SCHEDULED') throw new Problem(409, 'illegal_state');
}

/** A lesson that is not to be held needs no other term. */
export function dropProposal(me: User, lesson: Lesson) {
  const proposal = pendingOn(me, lesson);
  if (proposal) closeProposal(timetable(me.school), proposal, 'WITHDRAWN');
}

type NewLesson = Pick<Lesson, 'startsAt' | 'endsAt' | 'instructorId' | 'courseId'> & Partial<Lesson>;

export function addLesson(me: User, fields: NewLesson, reason?: string): Lesson {
  const lesson: Lesson = {
    id: newId(),
    version: 0,
    status: 'SCHEDULED',
    attendance: [],
    inRoom: [],
    history: [],
    ...fields,
  };
  timetable(me.school).lessons.push(lesson);
  // The empty change is made for its traces: the version goes from 0 to 1, CREATED enters the
  // history and the event goes out. The lesson is already in the timetable by then.
  return changeLesson(me, lesson, {}, { type: 'CREATED', reason });
}

export function markLesson(
  me: User,
  id: string,
  status: 'COMPLETED' | 'NO_SHOW',
  changes: Partial<Lesson> = {},
): Lesson {
  const lesson = ownLesson(me, id);
  // Either the planned start has passed or the lesson was really started, perhaps early.
  const isHeld = hasStarted(lesson) || lesson.actualStartedAt;
  if (lesson.status !== 'SCHEDULED' || !isHeld) throw new Problem(409, 'illegal_transition');
  // The status comes last, so nothing in changes can replace it.
  changeLesson(me, lesson, { ...changes, status }, { type: 'MARKED', toStatus: status });
  emit(channelsOf(me, lesson), 'coverage', { courseId: lesson.courseId });
  return lesson;
}

/** Makes a marked or cancelled lesson a planned one again. */
export function revertLesson(me: User, lesson: Lesson, force = false): Lesson {
  if (['SCHEDULED', 'PROPOSED'].includes(lesson.status)) throw new Problem(409, 'illegal_transition');
  // Another lesson may have been put into this term in the meantime.
  refuseClash(me, clashes(me, lesson.instructorId, lesson), force);
  // Made before the change, which overwrites the status it records.
  const event = { type: 'MARK_REVERTED', fromStatus: lesson.status } as const;
  return changeLesson(me, lesson, { status: 'SCHEDULED', outcome: null, cancelNote: null, attendance: [] }, event);
}

/**
 * Moves a lesson, and with it the later ones of its series when asked: each to the same day and time of its own week,
 * wherever it was moved by itself before.
 */
export function moveLesson(
  me: User,
  lesson: Lesson,
  { startsAt, endsAt }: Term,
  {
    force,
    following,
    type = 'MOVED',
  }: { force?: boolean; following?: boolean; type?: LessonHistoryEvent['type'] } = {},
) {
  const length = minutesBetween(startsAt, endsAt);
  // Weeks are counted between planned places in the series, not between present times. If the
  // lesson planned for Monday the 3rd moves to Wednesday the 5th at 17:00, the one planned for
  // Monday the 17th goes to Wednesday the 19th at 17:00.
  const startFor = (planned: string) => plusDays(startsAt, 7 * weeksBetween(inSeriesAt(lesson), planned));
  const moving = following ? withFollowing(me, lesson) : [lesson];
  const terms = moving.map((one) => {
    const start = startFor(inSeriesAt(one));
    return { startsAt: start, endsAt: plusMinutes(start, length) };
  });
  // The moving lessons are left out of the search for clashes; otherwise a lesson moved by half an
  // hour could clash with its own old term.
  const ids = moving.map(({ id }) => id);
  refuseClash(
    me,
    terms.flatMap((term) => clashes(me, lesson.instructorId, term, ids)),
    force,
  );
  const series = following && timetable(me.school).series.find(({ id }) => id === lesson.seriesId);
  if (series) {
    // Has to run before the loop below, because startFor reads the lesson's place in the series,
    // which the loop changes.
    const dtStart = startFor(series.dtStart);
    Object.assign(series, { dtStart, rrule: startingAt(series.rrule, dtStart), durationMinutes: length });
  }
  moving.forEach((one, index) => {
    const term = terms[index]!;
    // The arguments are built before changeLesson writes, so one.startsAt is still the old time. A
    // lesson moved by itself notes its planned place in the series; with following that note is
    // cleared, as the series has moved too.
    changeLesson(
      me,
      one,
      {
        ...term,
        moved: true,
        previousStartsAt: one.startsAt,
        seriesStartsAt: following ? undefined : inSeriesAt(one),
      },
      { type, reason: following ? 'SERIES_CHANGED' : null, fromStartsAt: one.startsAt, toStartsAt: term.startsAt },
    );
  });
}
