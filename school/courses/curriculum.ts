/*
 * Serves the content of a course: its structure, single lessons, interactive exercises and files.
 * `toSent` shapes a lesson for the person who asks, both in the structure and alone, so the two
 * differ just in the texts of the notes. Files have no stored id: it is derived from the file
 * name, and `filesOf` derives it again to find the file.
 */
import type { SentCurriculum, SentCurriculumLesson } from '#/courses/curriculum/queries.ts';
import type { ContentAsset } from '#/courses/curriculum/types.ts';
import { found, idOf, Problem, routes } from '../base/index.ts';
import { contentOf } from '../learning/interactive/plan.ts';
import { isPassed, isUnlocked, practisedBy } from '../learning/progress.ts';
import { isStaff, type User } from '../people/people.ts';
import { courses } from './courses.ts';
import { lessonsOf, modulesOf, type Lesson } from './lessons.ts';
import type { PlannedMaterial } from './programmes/programme.ts';

/**
 * Undefined for a material without a file. Renaming a file changes its id, so links that hold the
 * old one stop working.
 */
const assetId = (material: PlannedMaterial) => material.file && idOf(`asset/${material.file.name}`);

/** A structure names the materials, a full lesson brings their texts too. */
function materialsOf(me: User, lesson: Lesson, full: boolean): SentCurriculumLesson['materials'] {
  const { note, materials = [] } = lesson;
  // Positions are given after the filter, so they have no gaps: with a note, a material for
  // teachers and an open one, a teacher gets 0, 1 and 2, a student 0 and 1. The id contains the
  // position and shifts with it.
  return [
    ...(note ? [{ title: lesson.title, kind: 'NOTE' as const, ...(full && { body: note }) }] : []),
    ...materials
      .filter(({ forTeachers }) => !forTeachers || isStaff(me))
      .map((material) => ({
        title: material.title,
        kind: material.kind,
        url: material.url,
        assetId: assetId(material),
        ...(material.forTeachers && { visibility: 'INSTRUCTOR' }),
      })),
  ].map((material, position) => ({ id: idOf(`material/${lesson.key}/${position}`), position, ...material }));
}

function toSent(me: User, lesson: Lesson, full = false): SentCurriculumLesson {
  const { id, title, type = 'LESSON', position, description, topics, archived = false } = lesson;
  // A course that is not in the user's school counts as not interactive. `interactivePassed` is
  // then left out rather than sent as false.
  const isInteractive = courses(me.school).find((one) => one.id === lesson.courseId)?.format === 'INTERACTIVE';
  return {
    id,
    title,
    type,
    position,
    description,
    topics,
    archived,
    unlocked: isUnlocked(me, lesson),
    materials: materialsOf(me, lesson, full),
    ...(isInteractive && type === 'LESSON' && { interactivePassed: isPassed(practisedBy(me, lesson)) }),
  };
}

export const curriculumRoutes = routes()
  .get('/courses/:courseId/modules', (c) => {
    const { me } = c.var;
    // Looked up among the school's own courses first, so the id of another school's course gives a
    // 404.
    const { id } = found(courses(me.school), c.req.param('courseId'));
    return c.json<SentCurriculum>({
      version: 1,
      modules: modulesOf(id).map((module, position) => ({
        id: module.id,
        title: module.title,
        position,
        lessons: module.lessons.map((lesson) => toSent(me, lesson)),
      })),
    });
  })

  .get('/courses/:courseId/lessons/:lessonId', (c) => {
    const lessons = modulesOf(c.req.param('courseId')).flatMap((module) => module.lessons);
    const lesson = found(lessons, c.req.param('lessonId'));
    return c.json(toSent(c.var.me, lesson, true));
  })

  .get('/courses/:courseId/lessons/:lessonId/interactive', (c) => {
    const lesson = found(lessonsOf(c.req.param('courseId')), c.req.param('lessonId'));
    // The `unlocked` flag in the structure merely informs the client; here the lock is enforced.
    if (!isUnlocked(c.var.me, lesson)) throw new Problem(403, 'lesson_locked');
    return c.json(contentOf(lesson));
  })

  .get('/courses/:courseId/assets/:assetId', (c) => {
    const { id, name } = found(filesOf(c.req.param('courseId')), c.req.param('assetId'));
    // Matches the content route, which sends the file as plain text.
    return c.json<ContentAsset>({ id, fileName: name, contentType: 'text/plain' });
  })

  .get('/courses/:courseId/assets/:assetId/content', (c) =>
    c.text(found(filesOf(c.req.param('courseId')), c.req.param('assetId')).text),
  );

/**
 * Declared below the routes that use it, which works because the handlers run after the module has
 * loaded. Materials without a file are dropped, so the id is always there.
 */
const filesOf = (courseId: string) =>
  modulesOf(courseId)
    .flatMap((module) => module.lessons.flatMap(({ materials = [] }) => materials))
    .flatMap((material) => (material.file ? [{ id: assetId(material)!, ...material.file }] : []));
