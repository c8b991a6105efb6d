import { expect, test } from 'vitest';
import type { StudentRequestEligibility, StudentRequestPolicy } from './queries';
import {
  canEndByDate,
  clampCount,
  defaultSeriesEnd,
  effectiveDuration,
  endWithTeacher,
  newLessonRequestBody,
  newLessonSentNotice,
  requestDurations,
  seriesRuleRequest,
  requestsPaused,
  requestTeachers,
} from './rules';

const eligibility: StudentRequestEligibility = {
  teachers: [
    {
      instructorId: 'ola',
      hasTerms: true,
      courseIds: ['maths', 'chess'],
      durations: [90, 45, 60],
      courseDurations: [
        { courseId: 'maths', durations: [] },
        { courseId: 'chess', durations: [30, 15] },
      ],
    },
    { instructorId: 'jan', hasTerms: false, courseIds: ['maths'], durations: [] },
  ],
};

test.each([
  ['ola', 'maths', [45, 60, 90], 60],
  ['ola', 'chess', [15, 30], 15],
  ['jan', 'maths', [60], 60],
  ['somebody', undefined, [60], 60],
])('%s offers %s in %j minutes, %i at first', (instructorId, courseId, durations, chosen) => {
  expect(requestDurations(eligibility, instructorId, courseId)).toEqual(durations);
  expect(effectiveDuration(durations, null)).toBe(chosen);
  expect(effectiveDuration(durations, 17)).toBe(chosen);
});

const until = { seriesMaxUntil: '2027-06-30', seriesMaxUntilEndsAt: '2027-06-30T16:00:00Z' };
test.each<[StudentRequestPolicy, object, boolean]>([
  [{ seriesLimit: { mode: 'COUNT', count: 6 }, ...until }, { kind: 'count', count: 6 }, false],
  [{ seriesLimit: { mode: 'COUNT' } }, { kind: 'count', count: 10 }, false],
  [
    { seriesLimit: { mode: 'DATE' }, ...until },
    { kind: 'until', until: until.seriesMaxUntil, endsAt: until.seriesMaxUntilEndsAt },
    true,
  ],
  [{ seriesLimit: { mode: 'DATE' }, seriesMaxUntil: '2027-06-30' }, { kind: 'count', count: 10 }, false],
])('%j ends a series by %j', (policy, end, byDate) => {
  expect(defaultSeriesEnd(policy)).toEqual(end);
  expect(canEndByDate(policy)).toBe(byDate);
  // Chosen for another teacher, a date gives way, and a number stays within this one's limit.
  expect(endWithTeacher(policy, { kind: 'until', until: '2028-01-01', endsAt: 'x' })).toEqual(end);
  expect(endWithTeacher({ ...policy, seriesMaxCount: 7 }, { kind: 'count', count: 8 })).toEqual({
    kind: 'count',
    count: 7,
  });
});

test.each([
  [1, 10, 2],
  [7.9, 10, 7],
  [20, 10, 10],
  [5, 1, 1],
  [Number.NaN, null, 2],
])('%d lessons of at most %s are %i', (count, max, clamped) => {
  expect(clampCount(count, max)).toBe(clamped);
});

test('requests say what the service needs and no more', () => {
  const monday = new Date(2027, 2, 1, 0, 30).toISOString();
  expect(seriesRuleRequest(monday, { kind: 'until', until: '2027-06-30', endsAt: 'x' })).toEqual({
    repeat: 'WEEKLY',
    weekdays: ['MONDAY'],
    dtStart: monday,
    end: { until: '2027-06-30' },
  });
  const lesson = { instructorId: 'ola', courseId: 'maths', startsAt: 'a', endsAt: 'b' };
  const body = { openChoice: false, newLesson: { instructorId: 'ola', courseId: 'maths' }, startsAt: 'a', endsAt: 'b' };
  expect(newLessonRequestBody(lesson)).toEqual(body);
  expect(newLessonRequestBody({ ...lesson, rule: { rrule: 'R' } })).toEqual({ ...body, rrule: 'R' });
  expect(newLessonSentNotice({ outcome: 'APPROVAL' }, true).body).toBe(
    'Nauczyciel dostanie powiadomienie. Do jego decyzji cykl nie powstaje.',
  );
});

test('a student can ask the teachers of the course who have terms, unless requests are paused', () => {
  expect(requestTeachers(eligibility, 'maths')).toEqual(['ola']);
  expect(requestTeachers(eligibility, null)).toEqual([]);
  expect(requestsPaused({ ...eligibility, reason: 'PAYER_BLOCKED' })).toBe(true);
});
