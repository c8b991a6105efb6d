// The video session of each lesson. There is no media server behind it.
import type { JoinToken, ServerLiveSession } from '../../src/live/session/api.ts';
import { emit, iso, newId, now, Problem, routes } from '../base/index.ts';
import type { User } from '../people.ts';
import { changed, channelsOf, requirePlanned } from './changes.ts';
import type { Lesson } from './records.ts';
import { ownLesson, seen } from './rules.ts';

/**
 * Runs the live session of a lesson from fields of the lesson itself: start and end set times on
 * it, joining adds a person to its room, and the status is worked out from those times, not
 * stored. Looking and joining find the lesson through seen, starting and ending through ownLesson.
 * A join token is given ten minutes.
 */
const TOKEN_LIFE_MS = 600_000;

/**
 * The end is asked first, because an ended lesson still has its start time.
 */
const sent = ({ id, actualStartedAt, actualEndedAt, inRoom }: Lesson): ServerLiveSession => ({
  lessonId: id,
  status: actualEndedAt ? 'ENDED' : actualStartedAt ? 'STARTED' : 'IDLE',
  startedAt: actualStartedAt,
  endedAt: actualEndedAt,
  participants: inRoom,
});

function enter(me: User, lesson: Lesson): JoinToken {
  if (lesson.status !== 'SCHEDULED' || lesson.actualEndedAt) throw new Problem(409, 'lesson_ended');
  // Joining again adds no second entry and keeps the first joinedAt, but still gives a new token.
  if (!lesson.inRoom.some(({ userId }) => userId === me.id)) lesson.inRoom.push({ userId: me.id, joinedAt: iso() });
  return { token: `demo-${newId()}`, wsUrl: 'ws://127.0.0.1:7880', expiresAt: iso(now() + TOKEN_LIFE_MS) };
}

export const liveSessionRoutes = routes()
  .get('/lessons/:lessonId/live', (c) => c.json(sent(seen(c.var.me, c.req.param('lessonId')))))

  .post('/lessons/:lessonId/join', (c) => c.json(enter(c.var.me, seen(c.var.me, c.req.param('lessonId')))))

  .post('/lessons/:lessonId/start', (c) => {
    const lesson = ownLesson(c.var.me, c.req.param('lessonId'));
    requirePlanned(lesson);
    if (lesson.actualEndedAt) throw new Problem(409, 'lesson_ended');
    // A repeated start keeps the first time and emits nothing, yet answers with the session as
    // usual.
    if (!lesson.actualStartedAt) {
      changed(c.var.me, lesson, { actualStartedAt: iso() });
      emit(channelsOf(c.var.me, lesson), 'lesson_started', { lessonId: lesson.id });
    }
    return c.json(sent(lesson));
  })

  .post('/lessons/:lessonId/end', (c) => {
    const lesson = ownLesson(c.var.me, c.req.param('lessonId'));
    if (!lesson.actualStartedAt) throw new Problem(409, 'illegal_state');
    // Ending twice keeps the first end time.
    changed(c.var.me, lesson, { actualEndedAt: lesson.actualEndedAt ?? iso() });
    return c.json(sent(lesson));
  });
