// What becomes of a weekly series that is moved or stopped, asked by the app's own calls.

import { beforeEach, expect, test } from 'vitest';
import { appClient, call } from '#/api/client';
import { getUnreadCount } from '#/notifications/queries';
import { listLessons, moveLesson } from '#/scheduling/lessons/api';
import { acceptTermProposal, createTermProposal, listTermProposalsPage } from '#/scheduling/proposals/api';
import { createLessonSeries, stopLessonSeries } from '#/scheduling/series/queries';
import { describeRrule } from '#/scheduling/series/rules';
import type { LessonSeries } from '#/scheduling/series/types';
import { fmtStart } from '#/ui/dates';
import { be, school } from '../../test/school';
import { courseIds } from '../courses/courses.ts';
import { user } from '../people/people.ts';
import { plusMinutes } from './time.ts';

const antek = user('antek').id;
/**
 * Months count from zero, so 2 is March. The hour is local, and each term lasts one hour.
 */
const inMarch = (day: number, hour: number) => {
  const startsAt = new Date(2027, 2, day, hour).toISOString();
  return { startsAt, endsAt: plusMinutes(startsAt, 60) };
};

/**
 * Set by plan() and read by the helpers below. Planning again replaces it, and from then on they
 * ask about the newer series.
 */
let series: LessonSeries;
/**
 * Antoni has other lessons in the fresh school, hence the filter. Cancelled ones are not PLANNED
 * and drop out.
 */
const lessons = async () =>
  (await listLessons({ studentId: antek, status: ['PLANNED'] })).filter(({ seriesId }) => seriesId === series.id);
const starts = async () => (await lessons()).map(({ startsAt }) => fmtStart(startsAt));
/**
 * Asks the server anew, since the series kept here still has the rule it was made with.
 */
async function rule() {
  const params = { path: { seriesId: series.id } };
  const { rrule, dtStart } = await call<LessonSeries>(appClient().GET('/lesson-series/{seriesId}', { params }));
  return describeRrule(rrule, dtStart);
}

/** How many notifications Antoni gets of what Kacper does. */
async function told(act: () => Promise<unknown>) {
  // The same change of users runs twice, first with an empty step and then with the act. The
  // difference is what the act alone brought about. Kacper is signed in again at the end, as the
  // tests expect.
  const unread = [];
  for (const step of [async () => {}, act]) {
    await be('kacper');
    await step();
    await be('antek');
    unread.push((await getUnreadCount()).count);
  }
  await be('kacper');
  return unread[1]! - unread[0]!;
}

/** Antoni comes on four Thursdays, at seven in the morning. */
async function plan() {
  const fields = { studentId: antek, courseId: courseIds.matematyka, durationMinutes: 60, timezone: 'Europe/Warsaw' };
  // From Thursday 4 March this gives the 4th, 11th, 18th and 25th.
  const rrule = 'FREQ=WEEKLY;INTERVAL=1;BYDAY=TH;COUNT=4';
  ({ series } = await createLessonSeries({ ...fields, rrule, dtStart: inMarch(4, 7).startsAt }));
}

beforeEach(async () => {
  // Monday 1 March 2027, nine in the morning, so all four lessons are still ahead. The reset comes
  // first because the series has to be planned in the fresh school.
  school.control.reset(new Date(2027, 2, 1, 9).getTime());
  await be('kacper');
  await plan();
});

test('the rest of a series moves to one weekday, wherever its lessons were moved by themselves', async () => {
  const [first, second, , last] = await lessons();
  // Each of these moves one lesson alone: the 11th goes to the 19th and the 25th to the 24th,
  // while the third stays on the 18th.
  await moveLesson(second!.id, inMarch(19, 12));
  await moveLesson(last!.id, inMarch(24, 12));

  // A week later than the series had it, so that the others go a week on too, across the change of summer time.
  await moveLesson(second!.id, inMarch(16, 8), false, 'FOLLOWING');
  // The second belonged to the 11th and now has the Tuesday of the week after, so the 18th becomes
  // the 23rd and the 25th becomes the 30th. The clocks change on the 28th, yet the hour stays
  // 08:00.
  expect(await starts()).toEqual(['czw 4 mar 07:00', 'wt 16 mar 08:00', 'wt 23 mar 08:00', 'wt 30 mar 08:00']);
  expect(await rule()).toBe('co tydzień, wtorek · 4 lekcji');

  // From Thursday to Wednesday of the same week, so the others change their weekday but not their
  // week.
  await moveLesson(first!.id, inMarch(3, 9), false, 'FOLLOWING');
  expect(await starts()).toEqual(['śr 3 mar 09:00', 'śr 17 mar 09:00', 'śr 24 mar 09:00', 'śr 31 mar 09:00']);
});

test('a request to move the rest of a series counts the lessons that move', async () => {
  const [, second] = await lessons();
  await be('antek');
  // Friday 12 March. The second, third and fourth lessons would move, which makes three.
  const { id } = await createTermProposal({ lessonId: second!.id, scope: 'FOLLOWING', ...inMarch(12, 16) });
  const asked = (await listTermProposalsPage({ status: 'PENDING' })).items.find((one) => one.id === id)!;
  expect(describeRrule(asked.rrule!, asked.dtStart!)).toBe('co tydzień, piątek · 3 lekcji');

  // Three lessons move, but Antoni hears of it once. Afterwards the rule counts the whole series
  // again, with the first lesson in it.
  expect(await told(() => acceptTermProposal(id, true))).toBe(1);
  expect(await rule()).toBe('co tydzień, piątek · 4 lekcji');
});

test('a stopped series has as many lessons as are left; what is done with a whole series is told once', async () => {
  // Makes a second series at the same times as the first. The clash doesn't stop it, and the rest
  // of the test is about this one.
  expect(await told(plan)).toBe(1);
  const [, second] = await lessons();
  expect(await told(() => moveLesson(second!.id, inMarch(10, 6), true, 'FOLLOWING'))).toBe(1);
  // The lesson that starts exactly at the given time is stopped too. The 17th and 24th go, the 4th
  // and 10th are left.
  expect(await told(() => stopLessonSeries(series.id, inMarch(17, 6).startsAt))).toBe(1);
  expect(await rule()).toBe('co tydzień, środa · 2 lekcji');
  expect(await lessons()).toHaveLength(2);
});
