// What students may ask for.

import type { StudentRequestEligibility, StudentRequestPolicy } from '#/student/request/queries.ts';
import { at, routes } from '../base/index.ts';
import { courseIds } from '../courses/courses.ts';
import { user } from '../people/people.ts';
import { sowa } from '../people/schools.ts';

/**
 * The policy depends on the teacher asked about: Kacper limits a series to 8 lessons, and any
 * other id, or none, gets an end date 70 days ahead. The date is cut from the first ten characters
 * of the ISO time.
 */
export const studentRequestRoutes = routes()
  .get('/student-request-eligibility', (c) => {
    const courses = { hasTerms: true, courseIds: [courseIds.matematyka] };
    // A blocked payer still gets the list of teachers; the reason alone tells the client that no
    // request is possible. Outside this one school the list is empty.
    return c.json({
      // Marta's invoice is overdue.
      reason: c.var.me.account === 'marta' ? 'PAYER_BLOCKED' : null,
      teachers:
        c.var.me.school === sowa
          ? [
              { ...courses, instructorId: user('kacper').id, durations: [45, 60, 90] },
              { ...courses, instructorId: user('oliwia').id, durations: [45] },
            ]
          : [],
    } satisfies StudentRequestEligibility);
  })

  .get('/student-request-policy', (c) =>
    c.json(
      (c.req.query('instructorId') === user('kacper').id
        ? { seriesLimit: { mode: 'COUNT', count: 8 }, seriesMaxCount: 8 }
        : {
            seriesLimit: { mode: 'DATE' },
            seriesMaxUntil: at(70, '12:00').slice(0, 10),
            seriesMaxUntilEndsAt: at(70, '18:00'),
          }) satisfies StudentRequestPolicy,
    ),
  );
