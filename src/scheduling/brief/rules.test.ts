/*
 * Checks how a brief is reduced to the parts worth showing and whose progress a lesson's decision
 * concerns. Small builders fill in the required lists, so that each case names only the fields it
 * is about.
 */
import { expect, test } from 'vitest';
import type { ScheduledLesson } from '../lessons/types';
import type { LessonBrief } from './queries';
import { briefParts, lessonSubject } from './rules';

/**
 * The given fields are spread last and so replace the empty lists.
 */
const brief = (fields: Partial<LessonBrief>): LessonBrief => ({ weakAreas: [], absentMissedTopics: [], ...fields });
/**
 * Serves both lists: the entries carry a studentId, which weak areas do not need. Titles run from
 * T0, so the first line of a cut list can be foretold.
 */
const topics = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    curriculumLessonId: `${index}`,
    title: `T${index}`,
    studentId: 's1',
  }));

test('a brief with nothing to say is none', () => {
  // Blank text is trimmed to nothing and counts of zero give no chips, so neither keeps the brief
  // alive.
  const empty = { lastSummary: { text: '  ' }, homework: { toGrade: 0, missing: 0, submitted: 0 } };
  expect(briefParts(brief(empty))).toBeNull();
  // The group's progress stands beside a topic or nowhere.
  expect(briefParts(brief({ groupProgress: { completed: 1, total: 8 } }))).toBeNull();
});

test('a brief says less where there is little room, and names the absent if it can', () => {
  const full = brief({ weakAreas: topics(9), absentMissedTopics: topics(9) });
  // Nine entries exceed both limits, 6 and 8, so the lengths show the cut. With no nameOf the
  // student becomes "1 uczeń".
  expect(briefParts(full)).toMatchObject({ problems: { length: 6 }, missed: { length: 8, 0: '• 1 uczeń: T0' } });
  expect(briefParts(full, { compact: true, nameOf: () => 'Ola' })).toMatchObject({
    problems: { length: 2 },
    missed: { length: 2, 0: '• Ola: T0' },
  });
});

// The first row has both a group and a student, and the group wins. The last two lack a course or
// a subject, and either lack gives null.
test.each<[Partial<ScheduledLesson>, object | null]>([
  [
    { groupId: 'g', studentId: 's', courseId: 'c' },
    { subjectType: 'GROUP', subjectId: 'g', courseId: 'c' },
  ],
  [
    { studentId: 's', courseId: 'c' },
    { subjectType: 'STUDENT', subjectId: 's', courseId: 'c' },
  ],
  [{ studentId: 's' }, null],
  [{ courseId: 'c' }, null],
])('a decision about %o concerns %o', (lesson, subject) => {
  // The cast is enough because lessonSubject reads only the three ids.
  expect(lessonSubject(lesson as ScheduledLesson)).toEqual(subject);
});
