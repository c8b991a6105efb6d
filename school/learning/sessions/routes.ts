import type { SentSummary } from '#/learning/sessions/queries.ts';
import type { AnswerResult, PracticeSession, QuestionResponse, StartRequest } from '#/learning/sessions/types.ts';
import { bodyOf, Problem, routes } from '../../base/index.ts';
import type { User } from '../../people/people.ts';
import { hintFor, screensDone } from '../interactive/play.ts';
import { questionOf } from '../questions/index.ts';
import { closeOverdue, finish } from './finish.ts';
import { takeResponse } from './grade.ts';
import { mySession, REPLACED, toSent } from './records.ts';
import { start } from './start.ts';

/** As it stands by now. */
const sessionOf = (me: User, id: string) => {
  closeOverdue(me);
  const session = mySession(me, id);
  if (session.status === REPLACED) throw new Problem(409, 'lesson_session_replaced');
  return session;
};

export const sessionRoutes = routes()
  .post('/practice/sessions', async (c) => {
    const request = await bodyOf<StartRequest>(c, 'courseId', 'kind');
    closeOverdue(c.var.me);
    return c.json<PracticeSession>(toSent(start(c.var.me, request)), 201);
  })

  .get('/practice/sessions/:sessionId', (c) =>
    c.json<PracticeSession>(toSent(sessionOf(c.var.me, c.req.param('sessionId')))),
  )

  .post('/practice/sessions/:sessionId/answers', async (c) => {
    type Sent = { position: number; answer: QuestionResponse; timeMs: number };
    const { position, answer: response, timeMs } = await bodyOf<Sent>(c, 'position', 'answer', 'timeMs');
    if (!Number.isInteger(timeMs) || timeMs < 0) throw new Problem(400, 'invalid_time');
    return c.json<AnswerResult>(takeResponse(sessionOf(c.var.me, c.req.param('sessionId')), position, response));
  })

  .post('/practice/sessions/:sessionId/progress', async (c) => {
    const { fragmentId } = await bodyOf<{ step: string; fragmentId: string }>(c, 'step', 'fragmentId');
    const session = sessionOf(c.var.me, c.req.param('sessionId'));
    screensDone(session, fragmentId);
    return c.json<PracticeSession>(toSent(session));
  })

  .post('/practice/sessions/:sessionId/items/:position/hint', (c) => {
    const session = sessionOf(c.var.me, c.req.param('sessionId'));
    return c.json({ hint: hintFor(session, Number(c.req.param('position'))) });
  })

  .post('/practice/sessions/:sessionId/finish', (c) => {
    const { me } = c.var;
    return c.json<SentSummary>(finish(me, sessionOf(me, c.req.param('sessionId'))));
  })

  .post('/questions/:questionId/flag', async (c) => {
    await bodyOf<{ reason: string }>(c, 'reason');
    if (!questionOf(c.req.param('questionId'))) throw new Problem(404, 'not_found');
    return c.body(null, 204);
  });
