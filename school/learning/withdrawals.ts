// Students who ask to leave a course; the school hasn't answered the new requests yet.

import type { WithdrawalRequest } from '#/learning/withdrawal/rules.ts';
import { at, bodyOf, found, iso, perSchool, Problem, routes } from '../base/index.ts';
import { courseIds } from '../courses/courses.ts';
import { enrollmentsOf } from '../courses/enrollments.ts';
import { user } from '../people/people.ts';
import { sowa } from '../people/schools.ts';

/**
 * The one request there at the start was turned down, which doesn't stop a new one, as only
 * REQUESTED does.
 */
const requests = perSchool<WithdrawalRequest[]>((school) =>
  school === sowa
    ? enrollmentsOf(user('zofia'))
        .filter(({ courseId }) => courseId === courseIds.python)
        .map(({ id }) => ({ enrollmentId: id, status: 'REJECTED', createdAt: at(-6, '18:00') }))
    : [],
);

export const withdrawalRoutes = routes()
  .get('/enrollments/withdrawal-requests', (c) => {
    // A request knows its enrolment but not its student, so the caller's own are found through
    // their enrolments.
    const mine = enrollmentsOf(c.var.me).map(({ id }) => id);
    return c.json(requests(c.var.me.school).filter(({ enrollmentId }) => mine.includes(enrollmentId)));
  })

  .post('/enrollments/:enrollmentId/withdrawal-requests', async (c) => {
    const { me } = c.var;
    const { id } = found(enrollmentsOf(me), c.req.param('enrollmentId'));
    const { reason } = await bodyOf<{ reason: string; reasonCode: string }>(c, 'reason', 'reasonCode');
    // Spaces around the reason don't count: ' ok ' has two characters and is refused.
    if (reason.trim().length < 3) throw new Problem(400, 'validation_error');
    const all = requests(me.school);
    if (all.some(({ enrollmentId, status }) => enrollmentId === id && status === 'REQUESTED'))
      throw new Problem(409, 'already_requested');
    const request = { enrollmentId: id, status: 'REQUESTED', createdAt: iso() };
    // Goes into the school's own list, where the check above finds it the next time and answers
    // 409.
    all.push(request);
    return c.json(request, 201);
  });
