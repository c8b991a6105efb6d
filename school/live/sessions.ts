// The video session of each lesson; its sound and pictures go through live-room/.

import type { JoinToken, ServerLiveSession } from '#/live/api.ts';
import { bodyOf, emit, iso, Problem, routes } from '../base/index.ts';
import type { User } from '../people/people.ts';
import { changeLesson, channelsOf, requirePlanned } from '../scheduling/changes.ts';
import { ownLesson, visibleLesson } from '../scheduling/rules.ts';
import type { Lesson } from '../scheduling/types.ts';
import { tellAi } from './ai.ts';
import { passFor } from './room/pass.ts';

/**
 * The end is looked at first, because an ended lesson usually has a start as well. One that ended
 * without being started is ENDED too, with no startedAt.
 */
const toSent = ({ id, actualStartedAt, actualEndedAt, inRoom }: Lesson): ServerLiveSession => ({
  lessonId: id,
  status: actualEndedAt ? 'ENDED' : actualStartedAt ? 'STARTED' : 'IDLE',
  startedAt: actualStartedAt,
  endedAt: actualEndedAt,
  participants: inRoom,
});

/**
 * Puts a person on the lesson's list and gives them a pass for the room named after the lesson's
 * id. Coming again adds no second entry and keeps the first joinedAt, but gives a new pass.
 */
function enter(me: User, lesson: Lesson, origin: string, displayName = me.fullName): JoinToken {
  if (lesson.status !== 'SCHEDULED' || lesson.actualEndedAt) throw new Problem(409, 'lesson_ended');
  if (!lesson.inRoom.some(({ userId }) => userId === me.id)) lesson.inRoom.push({ userId: me.id, joinedAt: iso() });
  tellAi(me, lesson);
  const { token, expiresAt } = passFor({ identity: me.id, name: displayName, room: lesson.id });
  // Only the first four letters are exchanged, so http becomes ws and https becomes wss.
  return { token, wsUrl: origin.replace(/^http/, 'ws'), expiresAt: iso(expiresAt) };
}

export const liveSessionRoutes = routes()
  .get('/lessons/:lessonId/live', (c) => c.json(toSent(visibleLesson(c.var.me, c.req.param('lessonId')))))

  .post('/lessons/:lessonId/join', async (c) => {
    const { displayName } = await bodyOf<{ displayName?: string }>(c);
    const lesson = visibleLesson(c.var.me, c.req.param('lessonId'));
    // A displayName that is left out arrives as undefined, which lets the default in enter, the
    // full name, take its place.
    return c.json(enter(c.var.me, lesson, new URL(c.req.url).origin, displayName));
  })

  .post('/lessons/:lessonId/start', (c) => {
    const lesson = ownLesson(c.var.me, c.req.param('lessonId'));
    requirePlanned(lesson);
    if (lesson.actualEndedAt) throw new Problem(409, 'lesson_ended');
    // Starting a second time changes and emits nothing, and answers with the session as it stands.
    if (!lesson.actualStartedAt) {
      changeLesson(c.var.me, lesson, { actualStartedAt: iso() });
      emit(channelsOf(c.var.me, lesson), 'lesson_started', { lessonId: lesson.id });
      tellAi(c.var.me, lesson);
    }
    return c.json(toSent(lesson));
  })

  .post('/lessons/:lessonId/end', (c) => {
    const lesson = ownLesson(c.var.me, c.req.param('lessonId'));
    // A lesson that nobody started can still be ended, as long as somebody has joined it.
    if (!lesson.actualStartedAt && lesson.inRoom.length === 0) throw new Problem(409, 'illegal_state');
    // Ending again keeps the first time of ending.
    changeLesson(c.var.me, lesson, { actualEndedAt: lesson.actualEndedAt ?? iso() });
    return c.json(toSent(lesson));
  });
