// How far the classes of a student or a group are in a course, as the lessons held so far tell it.

import type { SentEntry, SentTree } from '#/courses/coverage/queries.ts';
import { idOf, Problem, routes } from '../base/index.ts';
import { membersOf } from '../people/groups.ts';
import { isStaff, type User } from '../people/people.ts';
import type { School } from '../people/schools.ts';
import { timetable } from '../scheduling/timetable.ts';
import type { Lesson as Class } from '../scheduling/types.ts';
import { courses } from './courses.ts';
import { taughtLessonsOf, type Lesson } from './lessons.ts';

/**
 * Any `subjectType` other than GROUP is treated as a student.
 */
type Subject = { subjectType: string; subjectId: string; courseId: string };
/**
 * `classes` runs from the oldest to the latest, and `done` follows the latest of them.
 */
type Covered = { lesson: Lesson; done: boolean; classes: Class[] };

/**
 * A student is credited with their own classes and with those of groups they belong to.
 */
const isOf = (school: School, { subjectType, subjectId }: Subject, { studentId, groupId }: Class) =>
  subjectType === 'GROUP'
    ? groupId === subjectId
    : studentId === subjectId || (Boolean(groupId) && membersOf(school, groupId!).includes(subjectId));

/**
 * The lessons that classes have taken up, by id; all once the course is over. A class without a topic took the next.
 */
export function coverageOf(school: School, subject: Subject): Map<string, Covered> {
  const lessons = taughtLessonsOf(subject.courseId);
  const isOver = courses(school).some(({ id, status }) => id === subject.courseId && status === 'ARCHIVED');
  const covered = new Map<string, Covered>(
    isOver ? lessons.map((lesson) => [lesson.id, { lesson, done: true, classes: [] }]) : [],
  );
  // Oldest first, because the lesson a class without a topic takes depends on what the classes
  // before it finished.
  const held = timetable(school)
    .lessons.filter((one) => one.status === 'COMPLETED' && one.courseId === subject.courseId)
    .filter((one) => isOf(school, subject, one))
    .toSorted((a, b) => a.startsAt.localeCompare(b.startsAt));
  for (const one of held) {
    // The first lesson not done, which may be one already begun. With lessons A, B and C, a class
    // without a topic finishes A, the next leaves B as CONTINUED, and a third without a topic
    // takes B again and finishes it.
    const next = lessons.find(({ id }) => !covered.get(id)?.done);
    const topics = one.heldTopics ?? [{ title: one.topic ?? next?.title, outcome: 'COMPLETED' }];
    for (const { title, outcome } of topics) {
      // Classes and lessons are matched by title alone, so renaming a lesson cuts it off from
      // classes that recorded the old title. Topics outside the plan are skipped.
      const lesson = lessons.find((planned) => planned.title === title);
      if (!lesson) continue;
      const classes = [...(covered.get(lesson.id)?.classes ?? []), one];
      // Replaces the earlier entry, so the latest outcome wins while the classes add up.
      covered.set(lesson.id, { lesson, done: outcome !== 'CONTINUED', classes });
    }
  }
  return covered;
}

function subjectOf(me: User, query: Record<string, string | undefined>): Subject {
  const { subjectType = '', subjectId = '', courseId = '' } = query;
  // Students may ask just about themselves. This shuts them out of group queries too, as a group's
  // id is not theirs.
  if (!isStaff(me) && subjectId !== me.id) throw new Problem(403, 'forbidden');
  return { subjectType, subjectId, courseId };
}

export const coverageRoutes = routes()
  .get('/topic-coverage/tree', (c) => {
    const subject = subjectOf(c.var.me, c.req.query());
    const covered = coverageOf(c.var.me.school, subject);
    const nodes = taughtLessonsOf(subject.courseId).map(({ id, title }, position) => ({
      lessonId: id,
      title,
      position,
      state: covered.get(id)?.done ? 'DONE' : covered.has(id) ? 'IN_PROGRESS' : 'TODO',
      archived: false,
    }));
    // The first lesson no class has touched; with none left it is undefined and drops out of the
    // JSON.
    const [next] = nodes.filter(({ state }) => state === 'TODO');
    return c.json<SentTree>({ nodes, current: nodes.find(({ state }) => state === 'IN_PROGRESS'), next });
  })

  .get('/topic-coverage/entries', (c) => {
    const subject = subjectOf(c.var.me, c.req.query());
    const covered = [...coverageOf(c.var.me.school, subject).values()];
    // `completedAt` is null while a lesson is in progress. For one that counts as done without any
    // class it is undefined, so the field is left out.
    return c.json<SentEntry[]>(
      covered.map(({ lesson, done, classes }) => ({
        id: idOf(`coverage/${subject.subjectId}/${lesson.id}`),
        ...subject,
        lessonId: lesson.id,
        status: done ? 'COMPLETED' : 'IN_PROGRESS',
        completedAt: done ? classes.at(-1)?.endsAt : null,
        sessionIds: classes.map(({ id }) => id),
      })),
    );
  });
