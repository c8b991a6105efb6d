import { expect, test } from 'vitest';
import type { CoverageEntry } from '#/courses/coverage/types';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { classesOfLesson, classInfo } from './classes';

const held = (id: string, day: number, curriculumLessonId: string | null, status = 'COMPLETED') =>
  ({ id, status, startsAt: `2025-03-0${day}T10:00:00Z`, curriculumLessonId }) as ScheduledLesson;

const classes = [
  held('first', 1, 'roots'),
  held('second', 2, 'roots'),
  held('other', 3, 'sails'),
  held('untold', 3, null),
  held('past', 3, null, 'PLANNED'),
  held('later', 8, null, 'PLANNED'),
  { ...held('asked for', 5, null, 'PLANNED'), awaiting: true },
  held('next', 6, 'roots', 'PLANNED'),
];
const ids = (all: ScheduledLesson[] | undefined) => all?.map(({ id }) => id);

test('classes are known by lesson, newest first, and the next one by its date', () => {
  const { byLesson, next } = classInfo(classes, Date.UTC(2025, 2, 4));
  expect(next?.id).toBe('next');
  expect([...byLesson.keys()]).toEqual(['roots', 'sails']);
  expect(ids(byLesson.get('roots'))).toEqual(['second', 'first']);
});

test('a lesson also has the completed classes that only its coverage names', () => {
  const entries = [{ curriculumLessonId: 'roots', sessionIds: ['other', 'later'] }] as CoverageEntry[];
  expect(ids(classesOfLesson('roots', classes, entries))).toEqual(['other', 'second', 'first']);
});
