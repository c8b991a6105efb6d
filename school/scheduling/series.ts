// Weekly series: one rule makes many lessons.

import type { NewSeriesFields } from '#/scheduling/series/queries.ts';
import type { SeriesRuleRequest, WeeklyRule } from '#/student/request/queries.ts';
import { bodyOf, found, newId, Problem, routes } from '../base/index.ts';
import { isStaff, type User } from '../people/people.ts';
import { addLesson, changeLesson, dropProposal } from './changes.ts';
import { clashes, runs } from './rules.ts';
import { plusDays, plusMinutes } from './time.ts';
import { timetable } from './timetable.ts';
import type { Lesson, Series } from './types.ts';

/** A series without an end is planned this far ahead. */
const OPEN_SERIES_LESSONS = 26;

/** 20270630T215959Z */
const untilOf = (time: Date) => time.toISOString().replaceAll(/[-:]|\.\d+/g, '');

/** The starts of a weekly rule. */
export function startsOf(rrule: string, dtStart: string): string[] {
  const parts = new Map(rrule.split(';').map((part) => part.split('=') as [string, string]));
  if (parts.get('FREQ') !== 'WEEKLY') throw new Problem(400, 'validation_error');
  const step = 7 * Number(parts.get('INTERVAL') ?? 1);
  const count = Number(parts.get('COUNT') ?? OPEN_SERIES_LESSONS);
  const starts = Array.from({ length: count }, (_, index) => plusDays(dtStart, index * step));
  const until = parts.get('UNTIL');
  return until ? starts.filter((start) => untilOf(new Date(start)) <= until) : starts;
}

type SeriesLesson = Pick<Lesson, 'instructorId' | 'courseId' | 'studentId' | 'groupId'>;
type Rule = Pick<Series, 'rrule' | 'dtStart' | 'durationMinutes'>;

/** Plans all lessons of a rule, also where the teacher has another then: each of those is a warning. */
export function planSeries(me: User, { rrule, dtStart, durationMinutes }: Rule, lesson: SeriesLesson) {
  const series: Series = { id: newId(), rrule, dtStart, durationMinutes };
  const terms = startsOf(rrule, dtStart).map((startsAt) => ({
    startsAt,
    endsAt: plusMinutes(startsAt, durationMinutes),
  }));
  const warnings = terms.filter((term) => clashes(me, lesson.instructorId, term).length > 0);
  timetable(me.school).series.push(series);
  for (const term of terms) addLesson(me, { ...lesson, ...term, seriesId: series.id }, 'SERIES');
  return { series, warnings };
}

const toSent = ({ id, rrule, dtStart }: Series) => ({ id, rrule, dtStart });

type Sent = NewSeriesFields & { kind: string };

export const seriesRoutes = routes()
  .post('/lesson-series', async (c) => {
    const me = c.var.me;
    if (!isStaff(me)) throw new Problem(403, 'forbidden');
    const required = ['courseId', 'rrule', 'dtStart', 'durationMinutes', 'timezone'] as const;
    const { kind, rrule, dtStart, durationMinutes, timezone: _zone, ...lesson } = await bodyOf<Sent>(c, ...required);
    if (kind !== (lesson.groupId ? 'GROUP' : 'ONE_ON_ONE')) throw new Problem(400, 'validation_error');
    const { series, warnings } = planSeries(
      me,
      { rrule, dtStart, durationMinutes },
      { instructorId: me.id, ...lesson },
    );
    return c.json({ series: toSent(series), warnings }, 201);
  })

  .post('/lesson-series/preview', async (c) => {
    const { weekdays, end } = await c.req.json<SeriesRuleRequest>();
    const until = 'until' in end ? `UNTIL=${untilOf(new Date(`${end.until}T23:59:59`))}` : `COUNT=${end.count}`;
    const rrule = `FREQ=WEEKLY;INTERVAL=1;BYDAY=${weekdays[0]?.slice(0, 2)};${until}`;
    return c.json({ rrule, timezone: 'Europe/Warsaw' } satisfies WeeklyRule);
  })

  .get('/lesson-series/:seriesId', (c) =>
    c.json(toSent(found(timetable(c.var.me.school).series, c.req.param('seriesId')))),
  )

  .post('/lesson-series/:seriesId/stop', async (c) => {
    const me = c.var.me;
    const { id } = found(timetable(me.school).series, c.req.param('seriesId'));
    const from = Date.parse((await bodyOf<{ from: string }>(c, 'from')).from);
    const ending = timetable(me.school).lessons.filter(
      (one) => one.seriesId === id && one.status === 'SCHEDULED' && runs(me, one) && Date.parse(one.startsAt) >= from,
    );
    for (const one of ending) {
      dropProposal(me, one);
      changeLesson(
        me,
        one,
        { status: 'CANCELLED', outcome: 'CANCELLED_FREE' },
        { type: 'CANCELLED', reason: 'SERIES_STOPPED' },
      );
    }
    return c.json({ cancelledCount: ending.length });
  });
