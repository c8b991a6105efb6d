// The model against the demo school, without a screen.

import { beforeEach, expect, test, vi } from 'vitest';
import { ROOT } from '#/api/keys';
import { useJoinToken } from '#/live/queries';
import { addDays, startOfDay } from '#/ui/dates';
import { idOf } from '../../school/base/index.ts';
import { user, type AccountName } from '../../school/people/people.ts';
import { be, client, onScreen, school } from '../../test/school';
import { unavailabilityQuery, useAvailabilityActions } from './availability/queries';
import { useTopicActions } from './brief/queries';
import { createLesson, getLesson, listLessons } from './lessons/api';
import { usePlanSender } from './lessons/find';
import { useLessonActions } from './lessons/queries';
import { createTermProposal } from './proposals/api';
import { listInbox, useTermProposalActions } from './proposals/queries';
import { useLessonSeriesActions } from './series/queries';
import type { Term } from './terms/types';
import { useTodoActions } from './todo/queries';
import { timeConflictsOf } from './writing/failures';
import { SCHEDULING_QUERY_ROOTS } from './writing/write';

const { control } = school;
// A Monday morning, so that duty hours and the named lessons always stand the same way.
const MORNING = new Date(2027, 2, 1, 9).getTime();
beforeEach(() => {
  vi.setSystemTime(MORNING);
  control.reset();
});

/** Sends writes as a sheet does that stays open. */
function sheet<Actions>(useActions: () => Actions) {
  const shown = onScreen(useActions);
  return <T>(send: (current: Actions) => Promise<T>) => send(shown.current);
}
const sheetOf =
  <Actions>(useActions: () => Actions) =>
  <T>(send: (actions: Actions) => Promise<T>) =>
    sheet(useActions)(send);

async function refreshedBy(write: () => Promise<unknown>): Promise<Set<unknown>> {
  for (const root of Object.values(ROOT)) client.setQueryData([root, 'probe'], []);
  await write();
  const stale = client.getQueryCache().findAll({ predicate: ({ state }) => state.isInvalidated });
  return new Set(stale.map(({ queryKey }) => queryKey[0]));
}

const at = (days: number, hour: number, minutes = 60): Term => {
  const start = addDays(startOfDay(MORNING), days).setHours(hour);
  return { startsAt: new Date(start).toISOString(), endsAt: new Date(start + minutes * 60_000).toISOString() };
};
const lesson = (name: string) => idOf(`lesson/${name}`);
const courseId = idOf('course/matematyka');
const timezone = 'Europe/Warsaw';
const newSeries = {
  courseId,
  timezone,
  rrule: 'FREQ=WEEKLY;INTERVAL=1;BYDAY=FR;COUNT=4',
  dtStart: at(4, 13).startsAt,
  durationMinutes: 60,
};

test('a series whose reply was lost exists once', async () => {
  await be('kacper');
  const send = sheet(useLessonSeriesActions);
  const studentId = user('hania').id;
  const create = () => send((actions) => actions.create.mutateAsync({ studentId, ...newSeries }));
  const stored = async () => (await listLessons({ studentId })).filter(({ seriesId }) => seriesId).length;

  control.fail({ path: '/lesson-series', cut: 'after', times: 2 });
  await expect(create()).rejects.toMatchObject({ status: 0 });
  await create();
  expect(await stored()).toBe(4);

  await create();
  expect(await stored()).toBe(8);
});

const lostLesson = { path: '/lessons', method: 'POST', cut: 'after', times: 2 } as const;

test('while nobody knows whether a lesson was stored, a changed press gives that one, unless it is for somebody else', async () => {
  await be('kacper');
  const send = sheet(() => {
    const planning = usePlanSender();
    return { lessons: useLessonActions(planning), series: useLessonSeriesActions(planning) };
  });
  const plan = (student: AccountName, hour: number) =>
    send(({ lessons }) => lessons.create.mutateAsync({ courseId, studentId: user(student).id, ...at(50, hour) }));
  const stored = async () => (await listLessons({ from: at(50, 0).startsAt, to: at(51, 0).startsAt })).length;

  control.fail(lostLesson);
  await expect(plan('hania', 9)).rejects.toMatchObject({ status: 0 });
  expect(await plan('hania', 11)).toMatchObject(at(50, 9));
  expect(await stored()).toBe(1);
  control.fail(lostLesson);
  await expect(plan('hania', 13)).rejects.toMatchObject({ status: 0 });
  expect(await plan('zofia', 15)).toMatchObject(at(50, 15));

  control.fail(lostLesson);
  await expect(plan('hania', 17)).rejects.toMatchObject({ status: 0 });
  const weekly = { ...newSeries, dtStart: at(50, 17).startsAt, studentId: user('hania').id };
  expect(await send(({ series }) => series.create.mutateAsync(weekly))).toMatchObject(at(50, 17));
});

test('an older lesson or request at the same time is not taken for the one that was never stored', async () => {
  const teacher = user('kacper').id;
  const about = { courseId, studentId: user('hania').id, instructorId: teacher };
  await be('kacper');
  await createLesson({ ...about, ...at(50, 9) });
  await be('hania');
  const newLesson = { instructorId: teacher, courseId };
  await createTermProposal({ newLesson, ...at(7, 14) });

  vi.setSystemTime(MORNING + 60_000);
  const ask = sheet(useTermProposalActions);
  const request = (hour: number) => ask((actions) => actions.create.mutateAsync({ newLesson, ...at(7, hour) }));
  control.fail({ path: '/term-proposals', method: 'POST', status: 503 });
  await expect(request(14)).rejects.toMatchObject({ status: 503 });
  expect(await request(15)).not.toHaveProperty('earlier');

  await be('kacper');
  const send = sheet(() => useLessonActions(usePlanSender()));
  const plan = (hour: number) => send(({ create }) => create.mutateAsync({ ...about, ...at(50, hour) }));
  control.fail({ path: '/lessons', method: 'POST', status: 503 });
  await expect(plan(9)).rejects.toMatchObject({ status: 503 });
  expect(await plan(14)).toMatchObject(at(50, 14));
});

test('a request for a new lesson whose reply was lost is found, whatever the student has chosen since', async () => {
  await be('hania');
  const send = sheet(useTermProposalActions);
  const newLesson = { instructorId: user('kacper').id, courseId };
  const ask = (hour: number) => send((actions) => actions.create.mutateAsync({ newLesson, ...at(7, hour) }));
  const before = (await listInbox('student')).items.length;
  control.fail({ path: '/term-proposals', method: 'POST', cut: 'after', times: 2 });
  await expect(ask(14)).rejects.toMatchObject({ status: 0 });
  expect(await ask(15)).toMatchObject({ earlier: at(7, 14) });
  expect((await listInbox('student')).items).toHaveLength(before + 1);
});

test('a student asks for another term, the teacher counters, the student accepts, and both see the same', async () => {
  const send = sheet(useTermProposalActions);
  const id = lesson('far');
  const agreed = at(42, 15);

  await be('zofia');
  await send((actions) => actions.create.mutateAsync({ lessonId: id, ...at(41, 14) }));
  const proposal = (await getLesson(id)).pendingProposal?.id ?? '';
  await expect(send((actions) => actions.accept.mutateAsync({ id: proposal }))).rejects.toMatchObject({
    code: 'not_your_turn',
  });

  await be('kacper');
  expect((await getLesson(id)).phase).toBe('AWAITING_SCHOOL');
  await send((actions) => actions.counter.mutateAsync({ id: proposal, ...agreed }));

  await be('zofia');
  const asked = (await listInbox('student')).items.find(({ proposalId }) => proposalId === proposal);
  expect(asked).toMatchObject({ ...agreed, canAnswer: true, proposedByRole: 'TEACHER', counterProposalCount: 1 });
  await send((actions) => actions.accept.mutateAsync({ id: proposal }));

  for (const [account, side] of [
    ['zofia', 'student'],
    ['kacper', 'staff'],
  ] as const) {
    await be(account);
    expect(await getLesson(id)).toMatchObject({ ...agreed, moved: true, phase: 'PLANNED' });
    expect((await listInbox(side)).items.map(({ proposalId }) => proposalId)).not.toContain(proposal);
  }
});

test('a taken term is refused with the lessons in the way, and given to staff who insist', async () => {
  await be('kacper');
  const send = sheet(useLessonActions);
  const { startsAt, endsAt } = await getLesson(lesson('tomorrow'));
  const move = (force: boolean) =>
    send((actions) => actions.move.mutateAsync({ id: lesson('far'), term: { startsAt, endsAt }, force }));
  const refusal: unknown = await move(false).catch((error: unknown) => error);
  expect(timeConflictsOf(refusal)).toMatchObject([{ lessonId: lesson('tomorrow'), studentName: 'Hanna Kruk' }]);
  expect(await move(true)).toMatchObject({ startsAt, previousStartsAt: at(40, 12).startsAt });
});

test('a running call keeps its token while the schedule changes around it', async () => {
  await be('kacper');
  const call = sheet(() => ({ token: useJoinToken(lesson('running'), 'Kacper', true), ...useLessonActions() }));
  await vi.waitFor(async () => expect(await call(async ({ token }) => token.data)).toHaveProperty('wsUrl'));
  await call((actions) => actions.complete.mutateAsync({ id: lesson('to-mark/0') }));
  await client.refetchQueries({ type: 'active' });
  expect(await control.requests(`/lessons/${lesson('running')}/join`)).toHaveLength(1);
});

const id = lesson('far');
const toMark = lesson('to-mark/0');
const subject = { subjectType: 'STUDENT', subjectId: user('zofia').id, courseId } as const;
const newLesson = { courseId, studentId: user('hania').id, ...at(50, 9) };
const template = {
  instructorId: user('jadwiga').id,
  dayOfWeek: 1,
  startsAtTime: '09:00',
  endsAtTime: '10:00',
  timezone,
};
const prefs = { defaultLessonDurationMinutes: 45, breakMinutes: 5, slotGranularityMinutes: 15 };

const lessons = sheetOf(useLessonActions);
const series = sheetOf(useLessonSeriesActions);
const proposals = sheetOf(useTermProposalActions);
const todo = sheetOf(useTodoActions);
const topics = sheetOf(useTopicActions);
const availability = sheetOf(useAvailabilityActions);

type Writes = [string, () => Promise<unknown>][];

const scheduleWrites: Writes = [
  ['creating a lesson', () => lessons((a) => a.create.mutateAsync(newLesson))],
  ['cancelling', () => lessons((a) => a.cancel.mutateAsync({ id }))],
  ['moving', () => lessons((a) => a.move.mutateAsync({ id, term: at(50, 9) }))],
  ['replacing', () => lessons((a) => a.replace.mutateAsync({ id, term: at(50, 9) }))],
  ['completing', () => lessons((a) => a.complete.mutateAsync({ id: toMark }))],
  ['marking an absence', () => lessons((a) => a.noShow.mutateAsync({ id: toMark }))],
  ['reverting', () => lessons((a) => a.revert.mutateAsync({ id: lesson('cancelled') }))],
  ['emptying a topic', () => lessons((a) => a.updateTopic.mutateAsync({ id, req: { topic: null } }))],
  ['deleting', () => lessons((a) => a.remove.mutateAsync({ id }))],
  ['creating a series', () => series((a) => a.create.mutateAsync({ ...newSeries, studentId: user('hania').id }))],
  ['stopping a series', () => series((a) => a.stop.mutateAsync({ id: idOf('series/zofia'), from: at(9, 0).startsAt }))],
  ['asking to choose a term', () => proposals((a) => a.ask.mutateAsync(id))],
  ['countering', () => proposals((a) => a.counter.mutateAsync({ id: idOf('proposal/antek'), ...at(50, 9) }))],
  ['accepting', () => proposals((a) => a.accept.mutateAsync({ id: idOf('proposal/antek') }))],
  ['rejecting', () => proposals((a) => a.reject.mutateAsync({ id: idOf('proposal/hania') }))],
  ['withdrawing', () => proposals((a) => a.withdraw.mutateAsync({ id: idOf('proposal/zofia') }))],
  ['marking many', () => todo((a) => a.mark.mutateAsync({ ids: [toMark], outcome: 'COMPLETED' }))],
  ['undoing marks', () => todo((a) => a.undo.mutateAsync([{ lessonId: toMark, expectedVersion: 1 }]))],
  ['recording attendance', () => todo((a) => a.attendance.mutateAsync({ id: lesson('group'), absent: [] }))],
  [
    'offering freed time',
    () =>
      todo((a) =>
        a.proposeFreed.mutateAsync({ lessonId: lesson('cancelled'), candidateLessonId: lesson('could-come') }),
      ),
  ],
  ['deciding on a topic', () => topics((a) => a.decide.mutateAsync({ subject, decision: 'COMPLETED', lessonId: id }))],
  ['unpinning a topic', () => topics((a) => a.unpin.mutateAsync(id))],
];
const availabilityWrites: Writes = [
  ['adding duty hours', () => availability((a) => a.createTemplate.mutateAsync(template))],
  ['ending duty hours', () => availability((a) => a.deactivateTemplate.mutateAsync(idOf('duty/kacper/1/13:00')))],
  [
    'taking time off',
    () =>
      availability((a) =>
        a.createUnavailability.mutateAsync({ instructorId: template.instructorId, kind: 'SICK', ...at(3, 8) }),
      ),
  ],
  ['ending time off', () => availability((a) => a.deleteUnavailability.mutateAsync(idOf('time-off/kacper')))],
  [
    'changing preferences',
    () => availability((a) => a.updatePrefs.mutateAsync({ instructorId: template.instructorId, ...prefs })),
  ],
];

test.each([...scheduleWrites, ...availabilityWrites])(
  '%s is done once, though its first reply is lost',
  async (_, write) => {
    await be('jadwiga');
    await write();
    const { method, path } = (await control.requests()).findLast((one) => one.method !== 'GET')!;
    control.reset(MORNING);
    control.fail({ method, path, cut: 'after' });
    await expect(write()).resolves.not.toBeNull();
  },
);

test.each(scheduleWrites)('%s refreshes the schedule and nothing else', async (_, write) => {
  await be('jadwiga');
  expect(await refreshedBy(write)).toEqual(new Set(SCHEDULING_QUERY_ROOTS));
});

test.each(availabilityWrites)('%s refreshes availability and nothing else', async (_, write) => {
  await be('jadwiga');
  expect(await refreshedBy(write)).toEqual(
    new Set([ROOT.availability, ROOT.unavailability, ROOT.freeSlots, ROOT.schedulingPrefs]),
  );
});

test('new time off shows at once, with its teacher and nobody else', async () => {
  await be('jadwiga');
  const listOf = (account: AccountName) =>
    unavailabilityQuery({ instructorId: user(account).id, from: at(0, 0).startsAt, to: at(7, 0).startsAt }).queryKey;
  for (const account of ['jadwiga', 'kacper'] as const) client.setQueryData(listOf(account), []);
  const period = { instructorId: user('jadwiga').id, kind: 'SICK', ...at(3, 8) } as const;
  await availability((a) => a.createUnavailability.mutateAsync(period));
  expect(client.getQueryData(listOf('jadwiga'))).toMatchObject([period]);
  expect(client.getQueryData(listOf('kacper'))).toEqual([]);
});

test.each<[string, AccountName, Set<string>]>([
  ['because somebody was faster refreshes the schedule', 'jadwiga', new Set(SCHEDULING_QUERY_ROOTS)],
  ['for want of the right refreshes nothing', 'zofia', new Set()],
])('a write that is refused %s', async (_, account, refreshed) => {
  await be(account);
  const completed = lessons((a) => a.complete.mutateAsync({ id }));
  expect(await refreshedBy(() => completed.catch(() => null))).toEqual(refreshed);
});
