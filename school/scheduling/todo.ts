// What the school expects of a teacher after lessons: outcomes, and new takers for time that became free.

import type {
  FreedSlot,
  MarkOutcome,
  MarkResults,
  MarkUndo,
  SentTodo,
  SentToMarkPage,
} from '#/scheduling/todo/types.ts';
import { bodyOf, now, Problem, queryOf, routes } from '../base/index.ts';
import type { User } from '../people/people.ts';
import { markLesson, revertLesson } from './changes.ts';
import { propose, proposalsOf } from './proposals.ts';
import { clashes, lessonsOf, ownLesson, pendingOn, runs, toSent } from './rules.ts';
import { daysBetween, minutesBetween, plusMinutes } from './time.ts';
import type { Lesson } from './types.ts';

/**
 * Lessons to mark that are sent at a time.
 */
const PAGE_SIZE = 8;
/**
 * How far ahead a freed time is still worth filling.
 */
const FREED_DAYS = 14;

const mine = (me: User) => lessonsOf(me).filter((one) => runs(me, one));

/**
 * The id makes the place unique where two lessons start at the same time; without it a cursor
 * could skip one of them.
 */
const placeOf = ({ startsAt, id }: Lesson) => `${startsAt} ${id}`;

/** The newest first. A cursor is a place in that order, since lessons leave the list as they are marked. */
function toMark(me: User, cursor?: string): SentToMarkPage['toMark'] {
  // Over, but still scheduled: nobody has said yet how the lesson went.
  const waiting = mine(me)
    .filter(({ status, endsAt }) => status === 'SCHEDULED' && Date.parse(endsAt) <= now())
    .toSorted((a, b) => placeOf(b).localeCompare(placeOf(a)));
  // Strictly after the cursor in the list, so the last lesson of one page isn't repeated on the
  // next. With twelve waiting, the first page has eight and a cursor, the second has four and
  // null. The total counts all twelve on both pages.
  const rest = waiting.filter((one) => !cursor || placeOf(one) < cursor);
  const items = rest.slice(0, PAGE_SIZE);
  return {
    items: items.map((one) => ({ lesson: toSent(me, one), attendanceRequired: Boolean(one.groupId) })),
    total: waiting.length,
    nextCursor: rest.length > PAGE_SIZE ? placeOf(items.at(-1)!) : null,
  };
}

function freedSlot(me: User, slot: Lesson): FreedSlot {
  const { id: lessonId, startsAt, endsAt } = slot;
  // Recognised by the start alone: a proposal from the school for this very time.
  const offered = proposalsOf(me).some((one) => one.startsAt === startsAt && one.proposedBySide === 'SCHOOL');
  // Someone who could come earlier on the same day: with the same teacher, later than the slot and
  // no longer than it. A cancelled 16:00 to 17:00 can take an hour from 18:30. A lesson with a
  // pending proposal is passed over, unless this slot has been offered, as the pending one may
  // then be that offer.
  const later = mine(me).find(
    (one) =>
      one.status === 'SCHEDULED' &&
      one.studentId &&
      one.instructorId === slot.instructorId &&
      one.startsAt > startsAt &&
      daysBetween(startsAt, one.startsAt) === 0 &&
      minutesBetween(one.startsAt, one.endsAt) <= minutesBetween(startsAt, endsAt) &&
      (offered || !pendingOn(me, one)),
  );
  // An offer already made counts before a candidate, so the slot stays PROPOSED even if nobody
  // else fits.
  return {
    lessonId,
    startsAt,
    endsAt,
    state: offered ? 'PROPOSED' : later ? 'OPEN' : 'NO_CANDIDATE',
    candidate: later && {
      lessonId: later.id,
      studentId: later.studentId ?? '',
      fromStartsAt: later.startsAt,
      toStartsAt: startsAt,
    },
  };
}

/**
 * Cancelled lessons with a student that are still to come, within the next two weeks. Where the
 * teacher has something else by now, the time is no longer free.
 */
const freed = (me: User) =>
  mine(me)
    .filter((one) => one.status === 'CANCELLED' && one.studentId && Date.parse(one.startsAt) > now())
    .filter((one) => Date.parse(one.startsAt) < now() + FREED_DAYS * 86_400_000)
    .filter((one) => clashes(me, one.instructorId, one).length === 0)
    .map((one) => freedSlot(me, one));

/** Does one after the other; a lesson that can't be changed holds up none of the others. */
function each<T>(me: User, items: T[], idOf: (item: T) => string, change: (item: T) => Lesson) {
  // The results keep the order of the items. What was changed before a failure stays changed.
  const results = items.map((item): MarkResults[number] => {
    try {
      return { id: idOf(item), status: 'OK', lesson: toSent(me, change(item)) };
    } catch (error) {
      // Only a refusal becomes a result, with its code in capitals, such as VERSION_CONFLICT. Any
      // other error ends the whole request.
      if (!(error instanceof Problem)) throw error;
      return { id: idOf(item), status: error.code.toUpperCase() };
    }
  });
  return { results, succeeded: results.filter(({ status }) => status === 'OK').length };
}

export const todoRoutes = routes()
  .get('/todo', (c) => {
    const me = c.var.me;
    // Only the first page of lessons is sent here, but the badge adds the full total to the
    // proposals to decide. Freed times don't count in it.
    const waiting = toMark(me);
    const toDecide = proposalsOf(me).filter(({ canAnswer, status }) => canAnswer && status === 'PENDING').length;
    return c.json({
      lessons: {
        toMark: waiting,
        freed: freed(me),
        counts: { toMark: waiting.total, proposalsToDecide: toDecide },
      },
      badge: waiting.total + toDecide,
    } satisfies SentTodo);
  })

  .get('/lesson-todo', (c) =>
    c.json({
      toMark: toMark(c.var.me, queryOf(c, 'sections', 'toMarkCursor').toMarkCursor),
    } satisfies SentToMarkPage),
  )

  .post('/lessons/outcomes', async (c) => {
    const { lessonIds, outcome } = await bodyOf<{ lessonIds: string[]; outcome: MarkOutcome }>(
      c,
      'lessonIds',
      'outcome',
    );
    return c.json(
      each(
        c.var.me,
        lessonIds,
        (id) => id,
        (id) => {
          // A group needs to say who was there, so it can't be marked along with others. The
          // refusal counts for this lesson alone; groups go through the attendance route below.
          if (ownLesson(c.var.me, id).groupId) throw new Problem(409, 'attendance_required');
          return markLesson(c.var.me, id, outcome);
        },
      ),
    );
  })

  .post('/lessons/outcomes/undo', async (c) => {
    const { items } = await bodyOf<{ items: MarkUndo[] }>(c, 'items');
    return c.json(
      each(
        c.var.me,
        items,
        ({ lessonId }) => lessonId,
        ({ lessonId, expectedVersion }) => {
          const lesson = ownLesson(c.var.me, lessonId);
          // The client names the version it saw after marking. If the lesson has changed since,
          // undoing would take back something else, so it is refused.
          if (lesson.version !== expectedVersion) throw new Problem(409, 'version_conflict');
          return revertLesson(c.var.me, lesson, true);
        },
      ),
    );
  })

  .put('/lessons/:lessonId/attendance', async (c) => {
    const me = c.var.me;
    const lesson = ownLesson(me, c.req.param('lessonId'));
    const { absentStudentIds } = await bodyOf<{ absentStudentIds: string[] }>(c, 'absentStudentIds');
    // Built from the participants, not from the ids sent: whoever isn't named as absent was
    // present, and an id from outside the lesson has no effect.
    const attendance = (toSent(me, lesson).participants ?? []).map(({ studentId }) => ({
      studentId,
      present: !absentStudentIds.includes(studentId),
    }));
    return c.json(toSent(me, markLesson(me, lesson.id, 'COMPLETED', { attendance })));
  })

  .post('/calendar-optimizer/freed-slots/:lessonId/proposals', async (c) => {
    const me = c.var.me;
    const slot = ownLesson(me, c.req.param('lessonId'));
    const { candidateLessonId } = await bodyOf<{ candidateLessonId: string }>(c, 'candidateLessonId');
    // The candidate keeps its own length. A lesson of 45 minutes proposed for a slot from 16:00 to
    // 17:00 would end at 16:45.
    const { startsAt: from, endsAt: to } = ownLesson(me, candidateLessonId);
    propose(me, {
      lessonId: candidateLessonId,
      startsAt: slot.startsAt,
      endsAt: plusMinutes(slot.startsAt, minutesBetween(from, to)),
    });
    return c.body(null, 204);
  });
