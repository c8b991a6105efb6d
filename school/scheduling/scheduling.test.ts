// The school's side of the timetable, asked by the app's own calls.

import { beforeEach, expect, test } from 'vitest';
import { createUnavailability, listFreeWindowTerms } from '#/scheduling/availability/api';
import { cancelLesson, createLesson, getLesson, listLessons } from '#/scheduling/lessons/api';
import {
  acceptTermProposal,
  counterTermProposal,
  createTermProposal,
  listTermProposalsPage,
  previewTermProposal,
} from '#/scheduling/proposals/api';
import { stopLessonSeries } from '#/scheduling/series/queries';
import { getLessonTodo, getToMarkPage } from '#/scheduling/todo/api';
import { newLessonRequestBody } from '#/student/request/rules';
import { be, school } from '../../test/school';
import { idOf } from '../base/index.ts';
import { courseIds } from '../courses/courses.ts';
import { groupIds } from '../people/groups.ts';
import { user, type AccountName } from '../people/people.ts';

const { control } = school;
/**
 * Months count from 0, so this is 1 March 2027, 9:00 local time. Each test starts from that moment
 * with a reset school, and none depends on what another has booked.
 */
const MONDAY = new Date(2027, 2, 1, 9).getTime();
beforeEach(() => control.reset(MONDAY));

const HOUR = 3_600_000;
const lesson = (name: string) => idOf(`lesson/${name}`);
/**
 * The range starts at the fixed Monday and not at the moved clock, so the same indexes mean the
 * same terms until something is booked.
 */
const freeTerms = async (teacher: AccountName, days = 7) => {
  const range = { from: new Date(MONDAY).toISOString(), to: new Date(MONDAY + days * 24 * HOUR).toISOString() };
  return (await listFreeWindowTerms({ instructorId: user(teacher).id, durationMinutes: 45, ...range })).starts;
};
/**
 * Takes the fourth free term, which must exist in the coming week. The list is fetched anew on
 * each call, so an hour booked in between is no longer offered.
 */
const request = async (teacher: AccountName, rrule?: string) =>
  newLessonRequestBody({
    instructorId: user(teacher).id,
    courseId: courseIds.matematyka,
    ...(await freeTerms(teacher))[3]!,
    ...(rrule && { rule: { rrule } }),
  });

test('the phase of a lesson follows the clock', async () => {
  await be('kacper');
  const phases = [];
  // At 9:00 the lesson is still ahead, at 9:30 and 10:00 it runs, and at 12:00 it is over but
  // unmarked. Nothing is written between the calls: the phase is worked out from the clock on
  // every read.
  for (const hours of [0, 0.5, 1]) {
    control.setClock(MONDAY + hours * HOUR);
    phases.push((await getLesson(lesson('next'))).phase);
  }
  control.setClock(MONDAY + 3 * HOUR);
  expect([...phases, (await getLesson(lesson('next'))).phase]).toEqual([
    'PLANNED',
    'IN_PROGRESS',
    'IN_PROGRESS',
    'TO_MARK',
  ]);
});

test('a free term is gone once it is booked, and so are all of a day off', async () => {
  await be('kacper');
  const [first, ...rest] = await freeTerms('kacper');
  await createLesson({ courseId: courseIds.matematyka, studentId: user('hania').id, ...first! });
  expect(await freeTerms('kacper')).not.toContainEqual(first);

  const day = { startsAt: new Date(2027, 2, 2).toISOString(), endsAt: new Date(2027, 2, 3).toISOString() };
  // Both sides are ISO strings in UTC with the same format, so comparing them as text orders them
  // by time.
  const inDay = ({ startsAt }: { startsAt: string }) => startsAt >= day.startsAt && startsAt < day.endsAt;
  // Makes sure that the day had free terms before; otherwise the last expectation would hold
  // without the day off doing anything.
  expect(rest.some(inDay)).toBe(true);
  await createUnavailability({ instructorId: user('kacper').id, kind: 'OTHER', ...day });
  expect((await freeTerms('kacper')).some(inDay)).toBe(false);
});

const requested = async () => (await listLessons({ studentId: user('hania').id })).filter(({ awaiting }) => awaiting);

test('one teacher takes requests at once; with the other they stand in the calendar until they lapse', async () => {
  await be('hania');
  expect(await createTermProposal(await request('oliwia'))).toMatchObject({ outcome: 'APPLIED', status: 'ACCEPTED' });
  const asked = await request('kacper');
  expect(await createTermProposal(asked)).toMatchObject({ outcome: 'APPROVAL', status: 'PENDING' });
  expect((await requested()).map(({ startsAt }) => startsAt)).toContain(asked.startsAt);

  // Four days are more than the three given for an answer, so the pending request has lapsed and
  // its lesson no longer waits in the calendar.
  control.moveClock(4 * 24 * HOUR);
  expect(await requested()).toEqual([]);
});

test('nobody asks twice for the same hour, or about the same lesson', async () => {
  await be('hania');
  const asked = await request('kacper');
  await createTermProposal(asked);
  // Both refusals carry the same code but come from different checks: the first from an
  // overlapping PROPOSED lesson of the same student, the second from the proposal still pending on
  // the lesson to be moved.
  const refusal = { status: 409, code: 'proposal_already_pending' };
  await expect(createTermProposal(asked)).rejects.toMatchObject(refusal);
  const move = { lessonId: lesson('tomorrow'), ...(await freeTerms('kacper'))[8]! };
  await createTermProposal(move);
  await expect(createTermProposal(move)).rejects.toMatchObject(refusal);
});

test('an accepted weekly request becomes a series', async () => {
  await be('hania');
  const weekly = await request('kacper', 'FREQ=WEEKLY;INTERVAL=1;BYDAY=MO;COUNT=3');
  // The preview comes first on purpose: had it left anything behind, creating the same request
  // would be refused as already pending.
  expect(await previewTermProposal(weekly)).toMatchObject({ outcome: 'APPROVAL', occurrenceCount: 3 });
  const { id } = await createTermProposal(weekly);
  await be('kacper');
  await acceptTermProposal(id);
  const lessons = await listLessons({ studentId: user('hania').id });
  expect(lessons.filter(({ seriesId }) => seriesId)).toHaveLength(3);
});

test('nobody is asked about the term of a lesson that went with its series', async () => {
  await be('kacper');
  // With an open choice there is no new term to compare, so what ends the proposal is the loss of
  // its lesson alone.
  const { id } = await createTermProposal({ lessonId: lesson('zofia/8'), openChoice: true });
  const { seriesId, startsAt } = await getLesson(lesson('zofia/8'));
  await stopLessonSeries(seriesId!, startsAt);
  expect((await listTermProposalsPage({ status: 'PENDING' })).items.map((one) => one.id)).not.toContain(id);
});

test('a sixth counter-proposal is refused', async () => {
  await be('kacper');
  const terms = await freeTerms('kacper');
  const answer = async (account: AccountName, index: number) => {
    await be(account);
    return counterTermProposal(idOf('proposal/antek'), terms[index]!);
  };
  // The turns go 0 Kacper, 1 Antek, up to 4 Kacper, which uses up the five. The sixth is then
  // Antek's proper turn, so he is refused for the limit and not for answering out of turn.
  for (let index = 0; index < 5; index++) await answer(index % 2 === 0 ? 'kacper' : 'antek', index);
  await expect(answer('antek', 5)).rejects.toMatchObject({ code: 'counter_limit_exceeded' });
});

test('cancelling late costs the student, and frees the time for another', async () => {
  await be('zofia');
  // This lesson starts within the hour, well inside the 24-hour window, while the next one lies
  // outside it; the same student and call thus give both outcomes.
  expect(await cancelLesson(lesson('next'))).toMatchObject({ billable: true, outcome: 'CANCELLED_BILLABLE' });
  expect(await cancelLesson(lesson('far'))).toMatchObject({ billable: false, outcome: 'CANCELLED_FREE' });
  await be('kacper');
  expect((await getLessonTodo()).freed.map(({ lessonId }) => lessonId)).toContain(lesson('next'));
});

test('no student cancels the lesson of a whole group', async () => {
  await be('kacper');
  const [term] = await freeTerms('kacper');
  // Zofia must belong to this group, or she wouldn't see the lesson and would get another refusal
  // than 403.
  const { id } = await createLesson({ courseId: courseIds.matematyka, groupId: groupIds.klasa8, ...term! });
  await be('zofia');
  await expect(cancelLesson(id)).rejects.toMatchObject({ status: 403 });
  // Read again after the refusal, to show that the lesson still stands and that the capability
  // sent to her agrees with what the server allows.
  expect(await getLesson(id)).toMatchObject({ status: 'PLANNED', can: { cancel: false } });
});

test('pages of lessons to mark follow each other while lessons leave the list', async () => {
  await be('kacper');
  const { toMark, toMarkTotal, toMarkNext } = await getLessonTodo();
  const { items, next } = await getToMarkPage(toMarkNext!);
  // The set drops repeated ids, so its size matches the total only if the two pages neither
  // overlap nor leave a lesson out.
  expect(new Set([...toMark, ...items].map((item) => item.lesson.id)).size).toBe(toMarkTotal);
  expect(next).toBeFalsy();
  expect((await listTermProposalsPage()).awaitingMe).toBe(2);
});

test('a search by a name that the school doesn’t know is refused, not widened', async () => {
  await be('kacper');
  // The route knows status but not state. If the wrong name were ignored, the caller would get all
  // proposals and take them for the pending ones.
  await expect(listTermProposalsPage({ state: 'PENDING' })).rejects.toMatchObject({ status: 400 });
});
