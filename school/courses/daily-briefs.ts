// What a member of staff should know of a day, put together from the timetable.

import type { DailyBrief } from '#/courses/artifacts/types.ts';
import { at, iso, newId, perSchool, Problem, routes } from '../base/index.ts';
import { isStaff, user, users, type User } from '../people/people.ts';
import { sowa } from '../people/schools.ts';
import { timetable } from '../scheduling/timetable.ts';

const clock = new Intl.DateTimeFormat('pl-PL', { hour: '2-digit', minute: '2-digit' });
/**
 * The Swedish locale writes a day as YYYY-MM-DD, the form that `date` is compared in. No time zone
 * is given here or to `clock`, so both use the process's own: at UTC+1 a lesson at 23:30 UTC
 * belongs to the next day and is shown as 00:30.
 */
const isoDay = (time: string) => new Date(time).toLocaleDateString('sv-SE');

/** By the person's id and the day. */
const briefs = perSchool<Map<string, DailyBrief>>(() => new Map());

/**
 * Only builds the brief, with a new id on each call; the handlers below store it.
 */
function compose(me: User, date: string): DailyBrief {
  const lessons = timetable(me.school)
    .lessons.filter((one) => one.instructorId === me.id && one.status === 'SCHEDULED' && isoDay(one.startsAt) === date)
    .toSorted((a, b) => a.startsAt.localeCompare(b.startsAt));
  const lines = lessons.map(({ startsAt, studentId, groupId, topic }) => {
    // A student who is found wins over a group, and a student id that matches nobody falls through
    // to the group or to the last wording.
    const who = users.find(({ id }) => id === studentId)?.fullName ?? (groupId ? 'grupa' : 'ktoś nowy');
    return `- **${clock.format(new Date(startsAt))}** ${who}${topic ? ` – ${topic}` : ''}`;
  });
  const plan = lines.length > 0 ? lines.join('\n') : 'Ani jednej lekcji. Herbatę da się dziś wypić gorącą.';
  return {
    id: newId(),
    date,
    title: 'Odprawa na dziś',
    content: `## Plan\n\n${plan}\n\n## Warto wiedzieć\n\n- Zofia oddała **trzy zagadki z wagą** i czeka na ocenę.\n- Klasa 8 pyta na czacie, czy zero jest parzyste. Jest.`,
    aiLabel: 'AI_GENERATED',
    generatedAt: iso(),
  };
}

export const briefRoutes = routes()
  .get('/daily-briefs', (c) => {
    const { me } = c.var;
    if (!isStaff(me)) throw new Problem(403, 'forbidden');
    const date = c.req.query('date') ?? '';
    const all = briefs(me.school);
    // `me` is compared by reference, so it must be the very object that `user` returns, not a
    // copy.
    const isReady = me === user('kacper', sowa) && date === isoDay(at(0, '12:00'));
    // A stored brief wins, so later changes to the timetable don't show here until a POST with
    // `force` replaces it.
    const brief = all.get(`${me.id}/${date}`) ?? (isReady ? compose(me, date) : undefined);
    if (!brief) throw new Problem(404, 'not_found');
    all.set(`${me.id}/${date}`, brief);
    return c.json(brief);
  })

  .post('/daily-briefs', async (c) => {
    const { me } = c.var;
    if (!isStaff(me)) throw new Problem(403, 'forbidden');
    const { date, force } = await c.req.json<{ date: string; force: boolean }>();
    const all = briefs(me.school);
    // With `force` the left side is false and a new brief is composed; without it the stored one
    // comes back, also with 201.
    const brief = (!force && all.get(`${me.id}/${date}`)) || compose(me, date);
    all.set(`${me.id}/${date}`, brief);
    return c.json(brief, 201);
  });
