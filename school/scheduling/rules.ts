// Who may see and do what with a lesson, how it stands at this moment, and which lessons are in the way of another.

import type { LessonCapabilities, LessonPhaseCode, SentLesson } from '#/scheduling/lessons/types.ts';
import type { Term } from '#/scheduling/terms/types.ts';
import type { TimeConflict } from '#/scheduling/writing/failures.ts';
import { found, now, Problem } from '../base/index.ts';
import { membersOf } from '../people/groups.ts';
import { isAdmin, isStaff, users, type User } from '../people/people.ts';
import { overlap, plusMinutes } from './time.ts';
import { timetable } from './timetable.ts';
import type { Lesson, Proposal } from './types.ts';

export const studentsOf = (me: User, { groupId, studentId }: Lesson): string[] =>
  groupId ? membersOf(me.school, groupId) : studentId ? [studentId] : [];

/** Teachers run their own lessons, admins all. */
export const runs = (me: User, { instructorId }: Pick<Lesson, 'instructorId'>) =>
  isAdmin(me) || (isStaff(me) && instructorId === me.id);

export const lessonsOf = (me: User) =>
  timetable(me.school).lessons.filter((one) => runs(me, one) || studentsOf(me, one).includes(me.id));

/** One of the lessons that the person may see. */
export const visibleLesson = (me: User, id: string) => found(lessonsOf(me), id);

/** A lesson that staff may change. */
export function ownLesson(me: User, id: string): Lesson {
  const lesson = visibleLesson(me, id);
  if (!runs(me, lesson)) throw new Problem(403, 'forbidden');
  return lesson;
}

/** A student who cancels later than this before the start pays. */
export const LATE_WINDOW_HOURS = 24;

export const lateFrom = ({ startsAt }: Lesson) => plusMinutes(startsAt, -LATE_WINDOW_HOURS * 60);
export const isLate = (lesson: Lesson) => Date.parse(lateFrom(lesson)) <= now();

export const hasStarted = ({ startsAt }: Lesson) => Date.parse(startsAt) <= now();
const hasEnded = ({ endsAt }: Lesson) => Date.parse(endsAt) <= now();

export const pendingOn = (me: User, { id }: Lesson): Proposal | undefined =>
  timetable(me.school).proposals.find(
    (one) => one.status === 'PENDING' && (one.lessonId === id || one.requestedLessonId === id),
  );

function phaseOf(lesson: Lesson, proposal?: Proposal): { phase: LessonPhaseCode; phaseUntil?: string | null } {
  if (lesson.status === 'COMPLETED') return { phase: 'DONE' };
  if (lesson.status === 'NO_SHOW') return { phase: 'ABSENT' };
  if (lesson.status === 'CANCELLED') return { phase: 'CANCELLED' };
  if (hasEnded(lesson)) return { phase: 'TO_MARK' };
  if (hasStarted(lesson)) return { phase: 'IN_PROGRESS', phaseUntil: lesson.endsAt };
  if (!proposal) return { phase: 'PLANNED', phaseUntil: lesson.startsAt };
  return { phase: `AWAITING_${proposal.awaitingSide}`, phaseUntil: proposal.expiresAt };
}

function can(me: User, lesson: Lesson, proposal?: Proposal): LessonCapabilities {
  const planned = lesson.status === 'SCHEDULED';
  const mine = runs(me, lesson);
  const started = hasStarted(lesson);
  const changeable = planned && (mine || (!started && !lesson.groupId));
  return {
    mark: mine && planned && started && !lesson.groupId,
    recordAttendance: mine && planned && started && Boolean(lesson.groupId),
    move: changeable,
    cancel: changeable,
    revert: mine && !planned && lesson.status !== 'PROPOSED',
    askStudent: mine && planned && !started && Boolean(lesson.studentId) && !proposal,
    delete: isAdmin(me) && lesson.status !== 'COMPLETED' && lesson.status !== 'PROPOSED',
    join: planned,
  };
}

/** Where its series has the lesson, though it may have been moved by itself. */
export const inSeriesAt = ({ seriesStartsAt, startsAt }: Lesson) => seriesStartsAt ?? startsAt;

/** A lesson and the later ones of its series. */
export const withFollowing = (me: User, lesson: Lesson) =>
  timetable(me.school).lessons.filter(
    (one) =>
      one === lesson ||
      (lesson.seriesId &&
        one.seriesId === lesson.seriesId &&
        one.status === 'SCHEDULED' &&
        !hasStarted(one) &&
        inSeriesAt(one) > inSeriesAt(lesson)),
  );

/** The lesson as the person gets it. */
export function toSent(me: User, lesson: Lesson, withAttendance = true): SentLesson {
  const { history: _history, inRoom: _inRoom, seriesStartsAt: _series, attendance, ...fields } = lesson;
  const proposal = pendingOn(me, lesson);
  const running = lesson.status === 'SCHEDULED' && lesson.actualStartedAt && !lesson.actualEndedAt;
  return {
    ...fields,
    ...phaseOf(lesson, proposal),
    status: running ? 'STARTED' : lesson.status,
    can: can(me, lesson, proposal),
    ...(lesson.groupId && { participants: studentsOf(me, lesson).map((studentId) => ({ studentId })) }),
    ...(withAttendance && attendance.length > 0 && { attendance }),
    ...(proposal && {
      pendingProposal: {
        id: proposal.id,
        awaitingSide: proposal.awaitingSide,
        openChoice: proposal.openChoice,
        counterCount: proposal.counterCount,
        startsAt: proposal.startsAt,
        endsAt: proposal.endsAt,
        expiresAt: proposal.expiresAt,
      },
    }),
  };
}

/** The teacher's other lessons at that time. */
export const clashes = (me: User, instructorId: string, term: Term, except: string[] = []) =>
  timetable(me.school).lessons.filter(
    (one) =>
      one.instructorId === instructorId && one.status === 'SCHEDULED' && !except.includes(one.id) && overlap(one, term),
  );

const nameOf = (id: string | null | undefined) => users.find((one) => one.id === id)?.fullName;

/** Refuses a taken term. Staff are told by whom, and may insist. */
export function refuseClash(me: User, taken: Lesson[], force = false) {
  if (taken.length === 0 || (force && isStaff(me))) return;
  const conflicts = taken.map(({ id, startsAt, endsAt, studentId, groupId }): TimeConflict => ({
    lessonId: id,
    startsAt,
    endsAt,
    studentName: nameOf(studentId),
    groupId,
  }));
  throw new Problem(409, 'time_conflict', isStaff(me) ? { conflicts } : {});
}

/** Refuses a term that is none, or is over. */
export function checkTerm({ startsAt, endsAt }: Partial<Term>): Term {
  if (!startsAt || !endsAt || !(Date.parse(startsAt) < Date.parse(endsAt))) throw new Problem(400, 'bad_request');
  return { startsAt, endsAt };
}
