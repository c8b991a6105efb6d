// The courses of a school.

import type { Course } from '#/session/people/directory.ts';
import { idOf, page, perSchool, routes } from '../base/index.ts';
import { user, type User } from '../people/people.ts';
import { pogaduchy, sowa } from '../people/schools.ts';

/** What other subjects call the courses by: `courseIds.matematyka`. */
export const courseIds = {
  matematyka: idOf('course/matematyka'),
  python: idOf('course/python'),
  szachy: idOf('course/szachy'),
  przyroda: idOf('course/przyroda'),
  angielski: idOf('course/angielski'),
};

/**
 * The fields here steer other subjects: an ARCHIVED course starts with its lessons counted as
 * covered, and the INTERACTIVE format makes the curriculum report whether a lesson's exercises are
 * passed. Any school but `sowa` gets the second list, whose teacher is looked up in `pogaduchy` by
 * name of the school.
 */
export const courses = perSchool<Course[]>((school) =>
  school === sowa
    ? [
        {
          id: courseIds.matematyka,
          title: 'Matematyka bez łez – klasa 8',
          status: 'ACTIVE',
          deliveryMode: 'CLASS',
          instructorIds: [user('kacper').id],
          format: 'INTERACTIVE',
          gamification: true,
        },
        {
          id: courseIds.python,
          title: 'Python od zera do węża',
          status: 'ACTIVE',
          deliveryMode: 'SELF_PACED',
          instructorIds: [user('oliwia').id],
          format: 'INTERACTIVE',
          gamification: true,
        },
        {
          id: courseIds.szachy,
          title: 'Szachy dla niecierpliwych',
          status: 'ARCHIVED',
          deliveryMode: 'CLASS',
          instructorIds: [user('kacper').id],
          format: 'READ',
          gamification: false,
        },
        {
          id: courseIds.przyroda,
          title: 'Przyroda pod lupą',
          status: 'ACTIVE',
          deliveryMode: 'CLASS',
          instructorIds: [user('oliwia').id],
          format: 'READ',
          gamification: false,
        },
      ]
    : [
        {
          id: courseIds.angielski,
          title: 'Angielski przy herbacie',
          status: 'ACTIVE',
          deliveryMode: 'CLASS',
          instructorIds: [user('marta', pogaduchy).id],
          format: 'READ',
          gamification: true,
        },
      ],
);

/**
 * Looks only in the user's own school, so a course of another school gives false, as does an
 * unknown id or a course without instructors.
 */
export const teaches = (me: User, courseId: string) =>
  courses(me.school).some(({ id, instructorIds }) => id === courseId && instructorIds?.includes(me.id));

/**
 * Everyone in a school gets the same list, archived courses included. `page` uses the course id as
 * its cursor key.
 */
export const courseRoutes = routes().get('/courses', (c) => c.json(page(c, courses(c.var.me.school))));
