// Students who learn together.

import { found, idOf, perSchool, routes } from '../base/index.ts';
import { courseIds } from '../courses/courses.ts';
import { isEnrolled } from '../courses/enrollments.ts';
import { user, users } from './people.ts';
import { sowa, type School } from './schools.ts';

type Group = { id: string; name: string; courseId: string; instructorId: string; memberIds: string[] };

export const groupIds = { klasa8: idOf('group/klasa-8') };

const groups = perSchool<Group[]>((school) =>
  school === sowa
    ? [
        {
          id: groupIds.klasa8,
          name: 'Klasa 8',
          courseId: courseIds.matematyka,
          instructorId: user('kacper').id,
          memberIds: users
            .filter((one) => one.school === sowa && isEnrolled(one, courseIds.matematyka))
            .map(({ id }) => id)
            .slice(0, 7),
        },
      ]
    : [],
);

export const membersOf = (school: School, groupId: string) => found(groups(school), groupId).memberIds;

export const groupRoutes = routes().get('/groups', (c) =>
  c.json(groups(c.var.me.school).map(({ memberIds, ...group }) => ({ ...group, activeMembers: memberIds.length }))),
);
