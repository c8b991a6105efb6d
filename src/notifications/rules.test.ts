import { describe, expect, test } from 'vitest';
import { textData } from './queries';
import { affectsPractice, affectsSchedule, notificationKind, pushDataOf, pushOptions, pushTarget } from './rules';

const ids = { lessonId: 'l1', sessionId: 's1', conversationId: 'c1', submissionId: 'p1', assignmentId: 'a1' };
const data = { ...ids, courseId: 'k1' };

describe('a notification opens its screen and has its place in the list', () => {
  // type, route and kind for a student, route and kind for staff where they differ
  test.each([
    ['', '/notifications', 'other'],
    ['SUBSCRIPTION_RENEWED', '/notifications', 'billing'],
    ['CHARGE_ACTION_REQUIRED', '/notifications', 'billing'],
    ['MESSAGE_RECEIVED', '/messages/c1', 'message'],
    ['AI_CREDITS_DEPLETED', '/notifications', 'other', '/ai-credits', 'credits'],
    ['UNMARKED_LESSONS_REMINDER', '/', 'today'],
    ['SUBMISSION_RECEIVED', '/notifications', 'other', '/work/p1', 'other'],
    ['DAILY_REPORT_DIGEST', '/notifications', 'other', '/work?kind=reports', 'other'],
    ['ASSIGNMENT_PUBLISHED', '/learn?assignment=a1&course=k1', 'learn'],
    ['DAILY_REPORT_REMINDER', '/learn?course=k1&report=1', 'learn'],
    ['LESSON_READY', '/learn?course=k1', 'learn'],
    ['COURSE_COMPLETED', '/learn?course=k1', 'learn', '/notifications', 'other'],
    ['SERIES_COUNTERED', '/lessons?inbox=1', 'decision'],
    ['SESSION_CANCELLED_BILLABLE', '/lessons/l1', 'lesson'],
    ['TERM_CHANGED', '/lessons/l1', 'lesson'],
    ['AI_SUMMARY_READY', '/lessons/s1', 'ai'],
    ['ENROLLMENT_CONFIRMED', '/notifications', 'people'],
    ['SOMETHING_NEW', '/notifications', 'other'],
  ])('%s', (type, route, kind, staffRoute = route, staffKind = kind) => {
    expect([pushTarget(type, data), notificationKind(type)]).toEqual([route, kind]);
    expect([pushTarget(type, data, true), notificationKind(type, true)]).toEqual([staffRoute, staffKind]);
  });
});

test.each([
  ['MESSAGE_RECEIVED', { conversationId: '../profile' }, '/messages'],
  ['MESSAGE_RECEIVED', {}, '/messages'],
  ['SUBMISSION_RECEIVED', { submissionId: '1?kind=reports' }, '/work'],
  ['SESSION_NO_SHOW', { lessonId: 'a/b' }, '/lessons'],
  ['SESSION_NO_SHOW', { lessonId: 7 }, '/lessons'],
  ['SESSION_NO_SHOW', { lessonId: '', sessionId: 's1' }, '/lessons/s1'],
  ['AI_SUMMARY_READY', { lessonId: 'l1' }, '/lessons'],
  ['DAILY_REPORT_REMINDER', { courseId: 'k 1' }, '/learn?report=1'],
])('%s with %j opens %s', (type, given, route) => {
  expect(pushTarget(type, given, true)).toBe(route);
});

test.each([
  ['/lekcje/l1?x=1', '/lessons/l1'],
  ['/nauka?kurs=k1', '/learn?course=k1'],
  ['//zly.example', '/notifications'],
  ['/', '/notifications'],
  ['lekcje', '/notifications'],
  [7, '/notifications'],
])('an unknown type with the path %j opens %s', (path, route) => {
  expect(pushTarget('SOMETHING_NEW', { path })).toBe(route);
});

test('only the details of a tab open on top of its list', () => {
  const anchored = ['/lessons/l1', '/messages/c1', '/work/p1', '/lessons', '/lessons?inbox=1', '/learn/lesson/l1'];
  expect(anchored.filter(pushOptions)).toEqual(['/lessons/l1', '/messages/c1', '/work/p1']);
});

test('finds the data of a push wherever the platform puts it', () => {
  const type = 'LESSON_READY';
  expect(pushDataOf({ data: { type } }, { payload: { body: { type: 'x' } } })).toEqual({ type });
  expect(pushDataOf({ data: {} }, { payload: { body: { type } } })).toEqual({ type });
  expect(pushDataOf(null, { payload: { aps: {}, body: {}, type } })).toEqual({ type });
  expect(pushDataOf({ data: [1] }, null)).toEqual({});
});

test('knows what data a type touches', () => {
  const types = ['SERIES_PROPOSED', 'UNMARKED_LESSONS_REMINDER', 'SUBMISSION_RECEIVED', 'LESSON_READY', undefined];
  expect(types.filter(affectsSchedule)).toEqual(['SERIES_PROPOSED', 'UNMARKED_LESSONS_REMINDER']);
  expect(types.filter(affectsPractice)).toEqual(['SUBMISSION_RECEIVED', 'LESSON_READY']);
});

test('keeps the texts and numbers of the data', () => {
  expect(textData({ lessonId: 'l1', count: 3, open: true, gone: null, more: { a: 1 } })).toEqual({
    lessonId: 'l1',
    count: '3',
  });
});
