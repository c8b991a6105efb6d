// Weekly series: one rule makes many lessons.

import type { NewSeriesFields } from '#/scheduling/series/types.ts';
import type { SeriesRuleRequest, SeriesRulePreview } from '#/student/request/queries.ts';
import { bodyOf, found, newId, Problem, routes } from '../base/index.ts';
import { isStaff, type User } from '../people/people.ts';
import { addLesson, changeLesson, dropProposal, notifyOthers } from './changes.ts';
import { clashes, runs } from './rules.ts';
import { plusMinutes } from './time.ts';
import { timetable } from './timetable.ts';
import type { Lesson, Series } from './types.ts';
import { endingAfter, startsOf, untilOf } from './weekly.ts';

/**
 * What all lessons of a series have in common; their terms come from the rule.
 */
type SeriesLesson = Pick<Lesson, 'instructorId' | 'courseId' | 'studentId' | 'groupId'>;
type Rule = Pick<Series, 'rrule' | 'dtStart' | 'durationMinutes'>;

/** Plans all lessons of a rule, also where the teacher has another then: each of those is a warning. */
export function planSeries(me: User, { rrule, dtStart, durationMinutes }: Rule, lesson: SeriesLesson) {
  const series: Series = { id: newId(), rrule, dtStart, durationMinutes };
  // Each start gets its end from the one duration, so all lessons of a rule are equally long.
  const terms = startsOf(rrule, dtStart).map((startsAt) => ({
    startsAt,
    endsAt: plusMinutes(startsAt, durationMinutes),
  }));
  // Looked up before the lessons are added, so that no term can clash with the very lesson made
  // for it.
  const warnings = terms.filter((term) => clashes(me, lesson.instructorId, term).length > 0);
  timetable(me.school).series.push(series);
  const lessons = terms.map((term) => addLesson(me, { ...lesson, ...term, seriesId: series.id }, 'SERIES'));
  return { series, warnings, lessons };
}

/**
 * The duration is left out of what the client gets.
 */
const toSent = ({ id, rrule, dtStart }: Series) => ({ id, rrule, dtStart });

type Sent = NewSeriesFields & { kind: string };

export const seriesRoutes = routes()
  .post('/lesson-series', async (c) => {
    const me = c.var.me;
    if (!isStaff(me)) throw new Problem(403, 'forbidden');
    const required = ['courseId', 'rrule', 'dtStart', 'durationMinutes', 'timezone'] as const;
    // The time zone is required but not used, and it is taken out here so that it doesn't end up
    // among the fields of each lesson.
    const { kind, rrule, dtStart, durationMinutes, timezone: _zone, ...lesson } = await bodyOf<Sent>(c, ...required);
    // The kind has to agree with the presence of a group.
    if (kind !== (lesson.groupId ? 'GROUP' : 'ONE_ON_ONE')) throw new Problem(400, 'validation_error');
    const { series, warnings, lessons } = planSeries(
      me,
      { rrule, dtStart, durationMinutes },
      { instructorId: me.id, ...lesson },
    );
    // One notice for the whole series, sent by way of its first lesson. A rule that gives no
    // lessons tells nobody.
    if (lessons[0]) notifyOthers(me, lessons[0], 'LESSON_SCHEDULED', 'Nowy cykl lekcji w kalendarzu');
    return c.json({ series: toSent(series), warnings }, 201);
  })

  .post('/lesson-series/preview', async (c) => {
    const { weekdays, end } = await c.req.json<SeriesRuleRequest>();
    // The last day counts in full, up to its last second. A rule ends either by date or by count,
    // never by both.
    const until = 'until' in end ? `UNTIL=${untilOf(new Date(`${end.until}T23:59:59`))}` : `COUNT=${end.count}`;
    const rrule = `FREQ=WEEKLY;INTERVAL=1;BYDAY=${weekdays[0]?.slice(0, 2)};${until}`;
    return c.json({ rrule, timezone: 'Europe/Warsaw' } satisfies SeriesRulePreview);
  })

  .get('/lesson-series/:seriesId', (c) =>
    c.json(toSent(found(timetable(c.var.me.school).series, c.req.param('seriesId')))),
  )

  .post('/lesson-series/:seriesId/stop', async (c) => {
    const me = c.var.me;
    const series = found(timetable(me.school).series, c.req.param('seriesId'));
    const from = Date.parse((await bodyOf<{ from: string }>(c, 'from')).from);
    const lessons = timetable(me.school).lessons.filter(({ seriesId }) => seriesId === series.id);
    // Everything from that time on, whatever its status, since the new count of the rule is taken
    // from what lies before it.
    const rest = lessons.filter(({ startsAt }) => Date.parse(startsAt) >= from);
    // Of those, only lessons still scheduled and run by this user are cancelled; held or already
    // cancelled ones stay as they are.
    const ending = rest.filter((one) => one.status === 'SCHEDULED' && runs(me, one));
    for (const one of ending) {
      dropProposal(me, one);
      changeLesson(
        me,
        one,
        { status: 'CANCELLED', outcome: 'CANCELLED_FREE' },
        { type: 'CANCELLED', reason: 'SERIES_STOPPED' },
      );
    }
    // With nothing to cancel, the rule stays and nobody is told. Otherwise the rule ends after the
    // lessons before the given time: four lessons stopped from the third on leave 4 - 2 = 2.
    if (ending[0]) {
      series.rrule = endingAfter(series.rrule, lessons.length - rest.length);
      notifyOthers(me, ending[0], 'SERIES_STOPPED', 'Dalsze lekcje cyklu odwołane');
    }
    return c.json({ cancelledCount: ending.length });
  });
