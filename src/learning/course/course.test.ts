import { describe, expect, test } from 'vitest';
import type { Curriculum } from '#/courses/curriculum/types';
import type { Course } from '#/session/people/directory';
import {
  interactiveNodeMeta,
  lessonEntry,
  accessNotice,
  activeStudentCourses,
  CHOOSE_COURSE_TEXT,
  courseProblem,
  defaultCourseId,
  effectiveCourseId,
  ENDED_COURSE_TITLE,
  lessonCourse,
  NO_COURSE_TEXT,
  NO_LIVE_COURSE_TEXT,
  noRequestReason,
} from './rules';

const course = (id: string, fields: Partial<Course> = {}): Course => ({ id, title: id, ...fields });
const ended = { status: 'ARCHIVED' };
const selfPaced = { deliveryMode: 'SELF_PACED' };
const live = course('live');
const alone = course('alone', selfPaced);
const past = course('past', ended);
const pastAlone = course('past alone', { ...ended, ...selfPaced });

const enrollment = (courseId: string, status = 'ACTIVE') => ({ id: courseId, courseId, status });

test('the courses of a student are those of active enrollments, each once, by Polish title', () => {
  const directory = ['Matematyka', 'Łacina', 'Logika', 'Rysunek'].map((title) => course(title));
  const mine = [
    enrollment('Matematyka'),
    enrollment('Łacina'),
    enrollment('Łacina'),
    enrollment('Logika'),
    enrollment('Rysunek', 'PAUSED'),
    enrollment('Nieznany'),
  ];
  expect(activeStudentCourses(mine, directory).map(({ id }) => id)).toEqual(['Logika', 'Łacina', 'Matematyka']);
});

test.each<[Course[], string | null]>([
  [[alone, live], 'live'],
  [[past, alone], 'alone'],
  [[pastAlone, past], 'past'],
  [[pastAlone], 'past alone'],
  [[], null],
])('of %o the learn screens open %s', (courses, id) => {
  expect(defaultCourseId(courses)).toBe(id);
});

test('a choice counts while the student takes the course', () => {
  expect(effectiveCourseId([live, alone], 'alone')).toBe('alone');
  expect(effectiveCourseId([live, alone], 'gone')).toBeNull();
  expect(effectiveCourseId([live], 'gone')).toBe('live');
});

test.each<[Course[], Course[], string | null, string | undefined]>([
  [[], [], NO_COURSE_TEXT, undefined],
  [[], [alone, past], NO_LIVE_COURSE_TEXT, 'Kurs samodzielny'],
  [[], [past, pastAlone], NO_LIVE_COURSE_TEXT, ENDED_COURSE_TITLE],
  [[live, course('other')], [live, course('other')], CHOOSE_COURSE_TEXT, undefined],
  [[live], [live, alone], null, undefined],
])('a lesson in one of %o, with %o in all: %s', (courses, all, problem, reason) => {
  expect(courseProblem(courses, null, all)).toBe(problem);
  expect(noRequestReason(all)?.title).toBe(reason);
});

test.each([
  [7 * 86_400_000, { soon: true, text: 'Dostęp kończy się 12 marca 2025' }],
  [7 * 86_400_000 + 1, { soon: false, text: 'Dostęp do 12 marca 2025' }],
  [-1, { soon: true, text: 'Dostęp kończy się 5 marca 2025' }],
])('with %i ms of access left', (left, notice) => {
  const now = new Date(2025, 2, 5, 12).getTime();
  expect(accessNotice(new Date(now + left).toISOString(), now)).toEqual(notice);
});
test('without an end, access says nothing', () => {
  expect([accessNotice(null, 0), accessNotice('kiedyś', 0)]).toEqual([null, null]);
});

const holding = (...lessons: string[]) =>
  ({ modules: [{ lessons: lessons.map((id) => ({ id })) }] }) as unknown as Curriculum;

describe('the course of a lesson page', () => {
  const ids = ['x', 'y', 'z'];
  test.each<[string, string | null, string | null, string[], [string, Curriculum | null][], string | null | undefined]>(
    [
      ['the one asked for', 'y', 'x', ids, [], 'y'],
      ['not the one asked for by mistake', 'q', 'x', ['x'], [], 'x'],
      ['none', null, null, [], [], null],
      [
        'still unknown while a curriculum loads',
        null,
        'x',
        ids,
        [
          ['x', holding('b')],
          ['z', holding('a')],
        ],
        undefined,
      ],
      [
        'the one that has it',
        null,
        'x',
        ids,
        [
          ['x', null],
          ['y', holding('b')],
          ['z', holding('a')],
        ],
        'z',
      ],
      [
        'the current one when none has it',
        null,
        'x',
        ids,
        [
          ['x', null],
          ['y', null],
          ['z', holding()],
        ],
        'x',
      ],
    ],
  )('is %s', (_, requested, current, courses, curricula, id) => {
    expect(lessonCourse('a', requested, current, courses, new Map(curricula))).toBe(id);
  });
});

test('only lessons of interactive courses are played', () => {
  const formats = [undefined, 'READ', 'interactive', 'INTERACTIVE'].map((format) => lessonEntry({ format }));
  expect(formats).toEqual(['READ', 'READ', 'READ', 'GO_THROUGH']);
  expect(lessonEntry(null)).toBe('READ');
});

test.each([
  [{ interactivePassed: true, unlocked: false }, 'Zaliczona'],
  [{ unlocked: false, recommended: true }, 'Zablokowana'],
  [{ recommended: true }, 'Do przejścia · zalecana kolejność'],
  [{ recommended: null }, 'Do przejścia'],
])('a lesson to play, %o: %s', (state, meta) => {
  const lesson = { interactivePassed: null, unlocked: true, recommended: null, ...state };
  expect(interactiveNodeMeta(lesson, 'RECOMMENDED')).toBe(meta);
  expect(interactiveNodeMeta(lesson, 'REQUIRED')).toBe(meta.split(' · ')[0]);
});
