import { describe, expect, test } from 'vitest';
import type { ScheduledLesson } from '../lessons/types';
import { guessTopics, hasNoTopic, nextLessons, pairKey, topicLabel } from './rules';

const NOW = new Date('2027-03-03T12:00:00Z');

const lesson = (id: string, day: number, fields: Partial<ScheduledLesson> = {}): ScheduledLesson => ({
  id,
  version: 1,
  status: 'PLANNED',
  lifecycle: 'SCHEDULED',
  startsAt: `2027-03-0${day}T15:00:00.000Z`,
  endsAt: `2027-03-0${day}T16:00:00.000Z`,
  instructorId: 'kacper',
  studentId: 'zofia',
  courseId: 'maths',
  ...fields,
});

test.each([
  ['its own topic, trimmed, before any guess', { topic: ' Ułamki ' }, { topic: 'Procenty' }, 'Ułamki'],
  ['a guess', { topic: '  ' }, { topic: 'Procenty' }, 'Procenty'],
  ['a forecast', {}, { topic: 'Procenty', forecast: true as const }, '~ Procenty'],
  ['the course', {}, undefined, 'Matematyka'],
])('a lesson is labelled with %s', (_, own, guess, label) => {
  expect(topicLabel(own, guess, 'Matematyka')).toBe(label);
});

test('the next lesson is found for each student and course among those that lack a topic', () => {
  const upcoming = [
    lesson('later', 6),
    lesson('asked for', 4, { awaiting: true }),
    lesson('titled', 4, { topic: 'Ułamki' }),
    lesson('next', 5),
    lesson('over', 2),
    lesson('cancelled', 4, { status: 'CANCELLED' }),
    lesson('group', 4, { studentId: null, groupId: 'class' }),
    lesson('other course', 7, { courseId: 'physics' }),
  ];
  expect([...nextLessons(upcoming, NOW).values()]).toEqual(['next', 'other course']);
});

const node = (title: string, state: string, archived = false) => ({
  lessonId: title,
  title,
  position: 1,
  state,
  started: false,
  archived,
});
const entry = (curriculumLessonId: string, ...sessionIds: string[]) => ({
  id: curriculumLessonId,
  subjectType: 'STUDENT',
  subjectId: 'zofia',
  courseId: 'maths',
  status: 'COMPLETED' as const,
  completedAt: null,
  curriculumLessonId,
  sessionIds,
});

describe('guesses', () => {
  const curriculum = {
    id: 'maths',
    courseId: 'maths',
    version: 1,
    modules: [
      {
        id: 'numbers',
        title: 'Liczby',
        position: 1,
        lessons: ['Ułamki', 'Procenty', 'Potęgi'].map((title) => ({
          id: title,
          title,
          type: 'LESSON',
          position: 1,
          description: null,
          topics: [],
          interactivePassed: null,
          recommended: null,
        })),
      },
    ],
  };
  const guess = (given: Partial<Parameters<typeof guessTopics>[0]>) =>
    Object.fromEntries(
      guessTopics({ linked: [], past: [], next: [], trees: new Map(), entries: [], curricula: [curriculum], ...given }),
    );
  const past = [lesson('past', 1, { curriculumLessonId: 'Potęgi' })].filter(hasNoTopic);
  const next = [lesson('next', 5, { curriculumLessonId: 'Potęgi' })].filter(hasNoTopic);
  const treeOf = (...nodes: ReturnType<typeof node>[]) =>
    new Map(next.map((one) => [pairKey(one), { nodes, current: null, next: null }]));

  test('a past lesson is what its first progress entry says, else what it refers to', () => {
    expect(guess({ linked: past, past })).toEqual({ past: { topic: 'Potęgi', module: 'Liczby' } });
    const entries = [entry('Ułamki', 'other', 'past'), entry('Procenty', 'past')];
    expect(guess({ linked: past, past, entries })).toEqual({ past: { topic: 'Ułamki', module: 'Liczby' } });
    expect(guess({ past, entries, curricula: [null] })).toEqual({});
  });

  test('the next lesson takes the first topic that is neither finished nor archived', () => {
    const trees = treeOf(node('Ułamki', 'DONE'), node('Procenty', 'TODO', true), node('Dowody', 'TODO'));
    expect(guess({ linked: next, next, trees })).toEqual({
      next: { topic: 'Dowody', module: undefined, forecast: true },
    });
    expect(guess({ next, trees: treeOf(node('Ułamki', 'DONE')) })).toEqual({});
  });
});
