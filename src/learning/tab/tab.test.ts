import { expect, test } from 'vitest';
import type { Course } from '#/session/people/directory';
import type { PathNode } from '../path/types';
import { directionTo, kickerText, linkStep, otherOpenTasks, subtitleText } from './rules';

const courses = [{ id: 'maths' }, { id: 'chess' }] as Course[];
const mine = { courses, courseId: 'maths', isLoading: false, isError: false };
const items = [{ assignment: { id: 'fence' } }, { assignment: { id: 'day', submissionForm: 'REPORT' } }];
const homework = { items, isLoading: false, isError: false, isOutdated: false };
type Mine = Parameters<typeof linkStep>[1];
type Homework = Parameters<typeof linkStep>[2];

test.each<[string, string | null, string | null, Partial<Mine>, Partial<Homework>, boolean]>([
  ['wait', 'chess', null, { isLoading: true, courses: [] }, {}, false],
  ['wait', 'physics', null, { isError: true, courses: [] }, {}, false],
  ['no-course', 'physics', 'fence', {}, {}, false],
  ['wait', 'chess', 'fence', {}, {}, false],
  ['done', 'maths', null, {}, { isLoading: true }, true],
  ['wait', null, 'fence', {}, { isLoading: true, items: [] }, false],
  ['wait', null, 'fence', {}, {}, true],
  ['open', 'maths', 'fence', {}, { isOutdated: true }, false],
  ['report', null, 'day', {}, {}, false],
  ['failed', null, 'fence', {}, { isError: true, items: [] }, false],
  ['failed', null, 'kite', {}, { isOutdated: true }, false],
  ['no-task', null, 'kite', {}, {}, false],
])('%s: a link to course %s and task %s, with %o and %o', (step, courseId, assignmentId, of, tasks, fetching) => {
  const lists = { ...homework, ...tasks } as Homework;
  expect(linkStep({ courseId, assignmentId }, { ...mine, ...of }, lists, fetching)).toBe(step);
});

test('the header', () => {
  const open = new Map([
    ['maths', 5],
    ['chess', 1],
    ['nature', 2],
  ]);
  expect(kickerText(otherOpenTasks(open, 'maths'))).toBe('Nauka · 3 zadania w innym kursie');
  expect(kickerText(0)).toBe('Nauka');

  const nodes = [{ classState: 'done' }, { classState: 'upcoming', state: 'test' }] as PathNode[];
  const path = { modules: [{ id: 'm', title: '', nodes }], selfPaced: true, isKnown: true } as Parameters<
    typeof subtitleText
  >[1];
  const inYears = new Date(new Date().getFullYear() + 2, 2, 5).toISOString();
  expect(subtitleText(courses[0]!, path, inYears, new Date())).toMatch(/^1 z 2 zaliczonych · dostęp do 5 marca \d{4}$/);
  expect(subtitleText({ ...courses[0]!, status: 'ARCHIVED' }, path, new Date().toISOString(), new Date())).toBe(
    'zakończony',
  );
  expect(subtitleText(courses[0]!, { ...path, selfPaced: false }, null, new Date())).toBeNull();
});

test.each([
  [-1, [2, 3], null],
  [3, [2, 3], null],
  [1, [2, 3], 'above'],
  [4, [2, 3], 'below'],
  [4, [], 'below'],
])('row %i is, seen from rows %j, %s', (row, visible, direction) => {
  expect(directionTo(row, visible)).toBe(direction);
});
