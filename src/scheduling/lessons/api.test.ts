/*
 * Runs the lesson API against a test school, signed in as one instructor, to check how statuses
 * are translated and which lessons count as next or past. Each test starts from a reset school
 * whose clock stands at a fixed Monday morning, and the last one resets it again without that
 * time.
 */
import { beforeEach, expect, test } from 'vitest';
import { idOf } from '../../../school/base/index.ts';
import { user } from '../../../school/people/people.ts';
import { be, school } from '../../../test/school';
import { getNextLesson, listLessons, personLessons } from './api';

/**
 * Months count from zero, so this is 1 March 2027, 9:00 local time.
 */
const MONDAY = new Date(2027, 2, 1, 9);
beforeEach(async () => {
  school.control.reset(MONDAY.getTime());
  await be('kacper');
});

const lesson = (name: string) => idOf(`lesson/${name}`);

test('running lessons count as planned, and so do requests, which are no lessons yet', async () => {
  await school.call('kacper', `/lessons/${lesson('running')}/start`, {});
  const planned = await listLessons({ status: ['PLANNED'] });
  // The `?? {}` turns a lesson missing from the list into three undefined values, so the test
  // fails on a readable comparison and not on a thrown error.
  const stateOf = (name: string) => {
    const { status, lifecycle, awaiting } = planned.find(({ id }) => id === lesson(name)) ?? {};
    return [status, lifecycle, awaiting];
  };
  expect(stateOf('next')).toEqual(['PLANNED', 'SCHEDULED', undefined]);
  expect(stateOf('running')).toEqual(['PLANNED', 'STARTED', undefined]);
  expect(stateOf('hania/requested')).toEqual(['PLANNED', 'PROPOSED', true]);
  expect(planned.filter(({ status }) => status !== 'PLANNED')).toEqual([]);
});

test('a request is nobody’s next lesson', async () => {
  // The search below starts at the request's own start, so the request would be a candidate if
  // proposed lessons were asked for.
  const { startsAt } = (await listLessons({ studentId: user('hania').id })).find(({ awaiting }) => awaiting)!;
  const next = await getNextLesson({ from: startsAt, instructorId: user('kacper').id });
  expect(next).toMatchObject({ lifecycle: 'SCHEDULED' });
  expect(await getNextLesson({ from: startsAt, instructorId: idOf('nobody') })).toBeNull();
});

test('of a person’s lessons the nearest come first, ahead and back', async () => {
  // These two reach out from the device's own clock.
  school.control.reset();
  const about = { personId: user('zofia').id, as: 'student' } as const;
  const [next, past] = await Promise.all([
    personLessons({ ...about, when: 'next' }),
    personLessons({ ...about, when: 'past', limit: 3 }),
  ]);
  const startsOf = (lessons: typeof next) => lessons.map(({ startsAt }) => startsAt);
  // Five is the default limit of `personLessons`; the past call sets its own.
  expect([next.length, past.length]).toEqual([5, 3]);
  // ISO times of one format sort as text in order of time.
  expect(startsOf(next)).toEqual([...startsOf(next)].sort());
  expect(startsOf(past)).toEqual([...startsOf(past)].sort((a, b) => (a < b ? 1 : -1)));
  expect(past.every(({ endsAt }) => Date.parse(endsAt) < Date.now())).toBe(true);
});
