// When teachers work, when they are off, and the terms that this leaves free.

import type { Context } from 'hono';
import type {
  NewUnavailability,
  SchedulingPrefs,
  SentTemplate,
  UnavailabilityPeriod,
} from '#/scheduling/availability/types.ts';
import { at, bodyOf, found, idOf, newId, now, perSchool, Problem, queryOf, routes } from '../base/index.ts';
import type { Env } from '../base/request.ts';
import { isAdmin, user, users, type User } from '../people/people.ts';
import { pogaduchy, sowa, type School } from '../people/schools.ts';
import { clashes } from './rules.ts';
import { overlap, plusDays, plusMinutes } from './time.ts';

/**
 * Keeps the duty blocks, time off and lesson preferences of each school, and works out from them
 * the terms at which a teacher can still be booked. The routes change these lists, always after
 * requireOwn, and freeWindows reads them anew at each request together with the lessons that
 * clashes finds. Searches for free terms pass through wantedOf first, because freeWindows compares
 * times as text and needs them in one ISO form.
 */
const WEEKDAYS = ['SUNDAY', 'MONDAY', 'TUESDAY', 'WEDNESDAY', 'THURSDAY', 'FRIDAY', 'SATURDAY'];
const timezone = 'Europe/Warsaw';

type Availability = { templates: SentTemplate[]; timeOff: UnavailabilityPeriod[]; prefs: SchedulingPrefs[] };

/**
 * Days are numbers from 0 for Sunday, so [1, 3] gives Monday and Wednesday. The start is part of
 * the id, which lets a teacher have two blocks on one day if they begin at different times.
 */
const duty = (teacher: User, weekdays: number[], startTime: string, endTime: string): SentTemplate[] =>
  weekdays.map((day) => ({
    id: idOf(`duty/${teacher.account}/${day}/${startTime}`),
    instructorId: teacher.id,
    weekday: WEEKDAYS[day]!,
    startTime: `${startTime}:00`,
    endTime: `${endTime}:00`,
    timezone,
    active: true,
  }));

function seed(school: School): Availability {
  if (school !== sowa)
    return { templates: duty(user('marta', pogaduchy), [1, 2, 3, 4], '09:00', '13:00'), timeOff: [], prefs: [] };
  return {
    templates: [
      ...duty(user('kacper'), [1, 2, 3, 4, 5], '13:00', '20:30'),
      ...duty(user('kacper'), [6], '10:00', '14:00'),
      ...duty(user('oliwia'), [1, 3], '09:00', '13:00'),
      ...duty(user('oliwia'), [2, 4], '15:00', '19:30'),
    ],
    timeOff: [
      {
        id: idOf('time-off/kacper'),
        instructorId: user('kacper').id,
        startsAt: at(9, '00:00'),
        endsAt: at(11, '00:00'),
        kind: 'VACATION',
        note: 'Zlot miłośników liczb pierwszych',
      },
    ],
    prefs: [],
  };
}

const availability = perSchool(seed);

/**
 * Until a teacher has saved preferences, lessons last an hour, need no break and may start every
 * half hour. These defaults are made for the answer and not stored.
 */
const prefsOf = (school: School, instructorId: string): SchedulingPrefs =>
  availability(school).prefs.find((one) => one.instructorId === instructorId) ?? {
    instructorId,
    defaultLessonDurationMinutes: 60,
    breakMinutes: 0,
    slotGranularityMinutes: 30,
  };

/**
 * Sets the time on the calendar day that the instant falls on. Seconds in a time such as 13:00:00
 * are ignored, since only the first two parts are taken.
 */
function onDay(day: string, time: string): string {
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  return new Date(new Date(day).setHours(hours, minutes, 0, 0)).toISOString();
}

type Wanted = { instructorId: string; durationMinutes: number; from: string; to: string };

/** Each block of duty with the starts at which a lesson of that length still fits. */
export function freeWindows(me: User, { instructorId, durationMinutes, from, to }: Wanted) {
  const { templates, timeOff } = availability(me.school);
  const { breakMinutes, slotGranularityMinutes } = prefsOf(me.school, instructorId);
  const off = timeOff.filter((one) => one.instructorId === instructorId);
  const windows = [];
  // Begins at midnight of the first day, because a block may have opened before from; starts that
  // are too early are dropped further down.
  for (let day = onDay(from, '00:00'); day < to; day = plusDays(day, 1))
    for (const block of templates) {
      if (!block.active || block.instructorId !== instructorId) continue;
      // getDay counts from 0 for Sunday, so the order of WEEKDAYS must stay as it is.
      if (block.weekday !== WEEKDAYS[new Date(day).getDay()]) continue;
      const startsAt = onDay(day, block.startTime);
      const endsAt = onDay(day, block.endTime);
      const starts = [];
      // Ends by the break below, at the first term that runs past the block. For duty from 09:00
      // to 13:00, lessons of 60 minutes and a step of 30, the starts go from 09:00 to 12:00; the
      // last one ends exactly with the block and still fits.
      for (let start = startsAt; ; start = plusMinutes(start, slotGranularityMinutes)) {
        const term = { startsAt: start, endsAt: plusMinutes(start, durationMinutes) };
        if (term.endsAt > endsAt) break;
        // The break is kept on both sides, but only towards other lessons: with 10 minutes, a term
        // from 14:00 to 15:00 is checked for clashes from 13:50 to 15:10. Time off is compared
        // with the term alone.
        const rested = { startsAt: plusMinutes(start, -breakMinutes), endsAt: plusMinutes(term.endsAt, breakMinutes) };
        const taken = clashes(me, instructorId, rested).length > 0 || off.some((one) => overlap(one, term));
        // A start equal to from counts and one equal to to does not. Only the start has to lie in
        // the range, so a lesson may end after it.
        if (!taken && Date.parse(start) > now() && start >= from && start < to) starts.push(term);
      }
      // A window has at least one start, yet its own times are those of the whole block, not of
      // the free part.
      if (starts.length > 0) windows.push({ startsAt, endsAt, starts });
    }
  return windows;
}

/**
 * The first three in the order of freeWindows, so the earliest days come first. With no break set,
 * a lesson that ends at 15:00 makes the start at 15:00 a recommended one, as it fills the five
 * minutes before.
 */
const RECOMMENDED = 3;

/** Terms that follow another lesson at once leave the teacher no idle hour. */
const recommended = (me: User, wanted: Wanted) =>
  freeWindows(me, wanted)
    .flatMap(({ starts }) => starts)
    .filter(
      ({ startsAt }) =>
        clashes(me, wanted.instructorId, { startsAt: plusMinutes(startsAt, -5), endsAt: startsAt }).length > 0,
    )
    .slice(0, RECOMMENDED);

/** Teachers keep their own hours, admins everyone's. */
function requireOwn(me: User, instructorId: string) {
  if (me.id !== instructorId && !isAdmin(me)) throw new Problem(403, 'forbidden');
}

function wantedOf(c: Context<Env>): Wanted {
  const {
    instructorId = '',
    durationMinutes,
    from = '',
    to = '',
  } = queryOf(c, 'instructorId', 'durationMinutes', 'from', 'to');
  found(users, instructorId);
  // Written as negations so that unreadable dates and numbers are refused too: they become NaN,
  // and comparing NaN gives false. This must come before toISOString, which throws on an invalid
  // date.
  if (!(Date.parse(from) < Date.parse(to)) || !(Number(durationMinutes) > 0))
    throw new Problem(400, 'validation_error');
  return {
    instructorId,
    durationMinutes: Number(durationMinutes),
    from: new Date(from).toISOString(),
    to: new Date(to).toISOString(),
  };
}

export const availabilityRoutes = routes()
  .get('/availability-templates', (c) => {
    const { instructorId, active } = queryOf(c, 'instructorId', 'active');
    // A filter that is not given lets everything pass. The query holds text, so active is compared
    // as 'true' or 'false'.
    const items = availability(c.var.me.school)
      .templates.filter((one) => !instructorId || one.instructorId === instructorId)
      .filter((one) => !active || String(one.active) === active);
    return c.json({ items });
  })

  .post('/availability-templates', async (c) => {
    const fields = await bodyOf<Omit<SentTemplate, 'id'>>(c, 'timezone', 'active');
    requireOwn(c.var.me, fields.instructorId);
    // Times are compared as text, which orders them rightly when hours have two digits. A block
    // that ends at its start or runs past midnight is refused.
    if (!WEEKDAYS.includes(fields.weekday) || fields.startTime >= fields.endTime)
      throw new Problem(400, 'validation_error');
    const template = { id: newId(), ...fields };
    availability(c.var.me.school).templates.push(template);
    return c.json(template, 201);
  })

  .delete('/availability-templates/:templateId', (c) => {
    const template = found(availability(c.var.me.school).templates, c.req.param('templateId'));
    requireOwn(c.var.me, template.instructorId);
    // The template stays in the list, switched off: freeWindows skips it, and active=false still
    // finds it. Time off, in contrast, is taken out of its list.
    template.active = false;
    return c.body(null, 204);
  })

  .get('/unavailability', (c) => {
    const { instructorId, from, to } = queryOf(c, 'instructorId', 'from', 'to');
    // Keeps the periods that overlap the range, even in part. One that ends exactly at from or
    // starts exactly at to is left out, and a missing bound leaves that side open.
    const items = availability(c.var.me.school)
      .timeOff.filter((one) => !instructorId || one.instructorId === instructorId)
      .filter((one) => !from || one.endsAt > from)
      .filter((one) => !to || one.startsAt < to);
    return c.json({ items });
  })

  .post('/unavailability', async (c) => {
    const fields = await bodyOf<NewUnavailability>(c, 'kind');
    requireOwn(c.var.me, fields.instructorId);
    // The negation also refuses a period with a missing time, since comparing with undefined gives
    // false.
    if (!(fields.startsAt < fields.endsAt)) throw new Problem(400, 'validation_error');
    const period = { id: newId(), note: null, ...fields };
    availability(c.var.me.school).timeOff.push(period);
    return c.json(period, 201);
  })

  .delete('/unavailability/:periodId', (c) => {
    const all = availability(c.var.me.school);
    const period = found(all.timeOff, c.req.param('periodId'));
    requireOwn(c.var.me, period.instructorId);
    all.timeOff = all.timeOff.filter((one) => one !== period);
    return c.body(null, 204);
  })

  .get('/instructor-prefs', (c) => c.json(prefsOf(c.var.me.school, c.req.query('instructorId') ?? '')))

  .put('/instructor-prefs', async (c) => {
    const prefs = await bodyOf<SchedulingPrefs>(
      c,
      'defaultLessonDurationMinutes',
      'breakMinutes',
      'slotGranularityMinutes',
    );
    requireOwn(c.var.me, prefs.instructorId);
    const all = availability(c.var.me.school);
    // The earlier entry goes first, so a teacher has at most one and prefsOf finds the latest.
    all.prefs = [...all.prefs.filter((one) => one.instructorId !== prefs.instructorId), prefs];
    return c.body(null, 204);
  })

  .get('/availability/free-slots', (c) =>
    c.json({ items: freeWindows(c.var.me, wantedOf(c)).flatMap(({ starts }) => starts) }),
  )

  .get('/availability/free-windows', (c) => {
    const wanted = wantedOf(c);
    return c.json({ items: freeWindows(c.var.me, wanted), recommended: recommended(c.var.me, wanted) });
  });
