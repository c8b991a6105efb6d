import { describe, expect, test } from 'vitest';
import type { PracticeOverview } from '../practice/types';
import { completion, course, type Completion, type Planned } from './course-for-tests';
import { findNode, lessonStep, nextLessonId, practiceAction, roadTo } from './next';
import { todoLabel } from './todo';
import type { LearningPath, PathKind } from './types';

const test20 = { type: 'TEST', questionCount: 20 };
const done = { inClass: 'done' } as const;
const upcoming = { inClass: 'upcoming' } as const;
const selfPaced = { selfPaced: true };
const classic = { classic: true };

test.each<[Planned, string]>([
  [{ type: 'EXAM', unlocked: false, questionCount: 20, mastery: 90 }, 'test'],
  [{ unlocked: false, questionCount: 20, mastery: 90 }, 'locked'],
  [{}, 'empty'],
  [{ questionCount: 5, mastery: 80 }, 'mastered'],
  [{ questionCount: 5, mastery: 79.9 }, 'learning'],
  [{ questionCount: 5 }, 'new'],
])('a lesson of %o is "%s"', (lesson, state) => {
  expect(findNode(course([[lesson]]).path, 'a')?.state).toBe(state);
});

test('modules and lessons stand by position; archived lessons and modules left empty are gone', () => {
  const { path } = course([[{ position: 9 }, { position: 2 }, { archived: true }], [{ archived: true }]]);
  expect(path.modules.map(({ nodes }) => nodes.map(({ lessonId }) => lessonId))).toEqual([['b', 'a']]);
});

describe('where the student is, and what comes next', () => {
  const open = { questionCount: 5 };
  const finished = { completion: completion({ completed: true }) };
  test.each<[string, Planned[], PathKind, string | null, object]>([
    [
      'the lesson after the last that classes covered',
      [done, done, upcoming],
      {},
      'c',
      { kind: 'CLASS', mode: 'before' },
    ],
    [
      'the lesson that a class has begun',
      [upcoming, { inClass: 'current' }],
      {},
      'b',
      { kind: 'CLASS', mode: 'after' },
    ],
    ['a test is no class lesson', [done, test20, upcoming], {}, 'c', { kind: 'CLASS', lessonId: 'c' }],
    [
      'a locked class lesson leaves practice',
      [
        { ...done, ...open },
        { ...upcoming, unlocked: false },
      ],
      {},
      'b',
      { kind: 'LESSON', lessonId: 'a' },
    ],
    ['all covered, nothing to practise', [done, done], {}, null, { kind: 'NONE' }],
    [
      'no classes known: the first lesson to learn',
      [{ ...open, mastery: 90 }, open],
      {},
      'b',
      { kind: 'LESSON', lessonId: 'b' },
    ],
    ['self-paced: the first not completed', [finished, {}], selfPaced, 'b', { kind: 'STEP', step: 'note' }],
    ['self-paced: covered in class counts too', [done, { inClass: 'current' }], selfPaced, 'b', { kind: 'STEP' }],
    ['self-paced: tests stand in the way', [finished, test20, {}], selfPaced, 'b', { kind: 'STEP' }],
    ['self-paced and locked', [finished, { unlocked: false }], selfPaced, null, { kind: 'NONE' }],
    [
      'read as notes: the first open lesson',
      [test20, { unlocked: false }, open],
      classic,
      'c',
      { kind: 'CLASS', mode: 'before' },
    ],
    ['read as notes, in classes', [{ ...done, ...open }, upcoming], classic, 'b', { kind: 'CLASS' }],
    ['read as notes, nothing open', [test20], classic, null, { kind: 'NONE' }],
  ])('%s', (_, lessons, kind, current, next) => {
    const { path, main } = course([lessons], kind);
    expect(path.currentLessonId).toBe(current);
    expect(main).toMatchObject(next);
  });
});

test('where lessons are read as notes, quizzes and tests hold nobody up', () => {
  const lesson = { completion: completion({ quiz: { questionCount: 5, attempts: 1 }, test: { passed: false } }) };
  expect(course([[lesson]], selfPaced).main).toMatchObject({ step: 'test' });
  expect(course([[lesson]], { selfPaced: true, classic: true }).main).toMatchObject({ step: 'finish' });
});

test.each<[Partial<PracticeOverview>, Planned, object]>([
  [{ reviewDue: 4, mistakes: 2 }, { questionCount: 5 }, { kind: 'REVIEW', count: 4 }],
  [{ mistakes: 2 }, { questionCount: 5 }, { kind: 'LESSON', lessonId: 'a', title: 'A' }],
  [{ mistakes: 2 }, { questionCount: 5, mastery: 90 }, { kind: 'MISTAKES', count: 2 }],
  [{}, { questionCount: 5, mastery: 90 }, { kind: 'REVIEW_EXTRA' }],
  [{}, {}, { kind: 'NONE' }],
])('with %o and a lesson of %o, practice offers %o', (overview, lesson, action) => {
  const { path, practice } = course([[lesson]], {}, overview);
  expect(practiceAction(practice, path)).toEqual(action);
  expect(practiceAction(null, path)).toEqual({ kind: 'NONE' });
});

const openQuiz = { questionCount: 8 };
test.each<[Completion | null, string, string | null]>([
  [null, 'note', null],
  [{ quiz: openQuiz }, 'note', 'Do zaliczenia: quiz'],
  [
    { quiz: { ...openQuiz, attempts: 1 }, assignments: { total: 3, done: 1 } },
    'quiz',
    'Do zaliczenia: quiz, 2 zadania',
  ],
  [
    { quiz: { passed: true, attempts: 1 }, assignments: { total: 1, done: 0 } },
    'assignments',
    'Do zaliczenia: 1 zadanie',
  ],
  [{ quiz: openQuiz, test: { passed: false } }, 'test', 'Do zaliczenia: quiz, sprawdzian'],
  [{ quiz: { ...openQuiz, passed: true, attempts: 1 }, test: { passed: true } }, 'finish', null],
])('a lesson with %o asks for "%s"', (given, step, todo) => {
  const one = given && completion(given);
  expect(lessonStep(one)).toBe(step);
  expect(todoLabel(one)).toBe(todo);
});

const ids = (path: LearningPath, to: string) => roadTo(path, to).map(({ lessonId }) => lessonId);

test('the road to a closed lesson starts where the student is, and skips tests between classes', () => {
  const inClasses = course([
    [done, upcoming, test20],
    [upcoming, upcoming],
  ]).path;
  expect(ids(inClasses, 'e')).toEqual(['b', 'd', 'e']);
  expect(ids(inClasses, 'b')).toEqual([]);
  expect(nextLessonId(inClasses)).toBe('d');
  const alone = course([[{}, test20, {}]], selfPaced).path;
  expect(ids(alone, 'c')).toEqual(['a', 'b', 'c']);
  expect(nextLessonId(alone)).toBeNull();
});
