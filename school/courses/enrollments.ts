/*
 * Keeps who is enrolled in which course, one list for each school, and answers questions about it
 * for other modules and over HTTP. The list is seeded from the users and the course ids, and both
 * the helpers and the routes filter that same list without changing it. Staff may look across
 * their school, while others get only their own enrollments.
 */
import type { Enrollment } from '#/courses/enrollments.ts';
import { at, idOf, page, perSchool, Problem, routes } from '../base/index.ts';
import { isStaff, user, users, type User } from '../people/people.ts';
import { sowa } from '../people/schools.ts';
import { courseIds, courses, teaches } from './courses.ts';

/**
 * `fields` is spread last, so it overrides any default above it. A course that isn't found, or has
 * no instructors, leaves `instructorId` undefined.
 */
function enroll({ id: studentId, school }: User, courseId: string, fields: Partial<Enrollment> = {}): Enrollment {
  const course = courses(school).find(({ id }) => id === courseId);
  return {
    id: idOf(`enrollment/${studentId}/${courseId}`),
    courseId,
    studentId,
    instructorId: course?.instructorIds?.[0],
    status: 'ACTIVE',
    pausedAt: null,
    accessUntil: null,
    ...fields,
  };
}

const enrollments = perSchool<Enrollment[]>((school) => {
  const classmates = users.filter((one) => one.school === school && one.account === null);
  const { matematyka, python, szachy, przyroda, angielski } = courseIds;
  if (school !== sowa) return classmates.map((one) => enroll(one, angielski));
  const [zofia, antek, hania, marta] = [user('zofia'), user('antek'), user('hania'), user('marta', sowa)];
  return [
    enroll(zofia, matematyka),
    enroll(zofia, python, { accessUntil: at(5, '23:59') }),
    enroll(zofia, szachy),
    enroll(zofia, przyroda),
    enroll(antek, matematyka),
    enroll(antek, szachy, { status: 'CANCELLED' }),
    enroll(hania, matematyka),
    enroll(hania, python),
    enroll(marta, python, { accessUntil: at(60, '23:59') }),
    ...classmates.map((one) => enroll(one, matematyka)),
  ];
});

export const enrollmentsOf = ({ id, school }: User) => enrollments(school).filter(({ studentId }) => studentId === id);

/**
 * Only an ACTIVE status counts: Antek's cancelled chess enrollment is in `enrollmentsOf` but gives
 * false here.
 */
export const isEnrolled = (student: User, courseId: string) =>
  enrollmentsOf(student).some((one) => one.courseId === courseId && one.status === 'ACTIVE');

export const enrollmentRoutes = routes()
  .get('/enrollments', (c) => {
    const { me } = c.var;
    // Whoever isn't staff gets their own id whatever the query says. Staff who name no student see
    // the whole school.
    const studentId = isStaff(me) ? c.req.query('studentId') : me.id;
    // Each condition lets everything through when its query is absent; for the status this works
    // by comparing it with itself.
    return c.json(
      page(
        c,
        enrollments(me.school).filter(
          (one) =>
            (!studentId || one.studentId === studentId) &&
            (c.req.query('mine') !== 'true' || teaches(me, one.courseId)) &&
            one.status === (c.req.query('status') ?? one.status),
        ),
      ),
    );
  })

  .get('/enrollments/students', (c) => {
    const { me } = c.var;
    if (!isStaff(me)) throw new Problem(403, 'forbidden');
    const wanted = (c.req.query('q') ?? '').toLocaleLowerCase('pl');
    // The set lists a student once however many courses they have: Zofia's four enrollments make
    // one row. Cancelled enrollments count too.
    const enrolled = new Set(enrollments(me.school).map(({ studentId }) => studentId));
    const students = users
      .filter(({ id, fullName }) => enrolled.has(id) && fullName.toLocaleLowerCase('pl').includes(wanted))
      .map(({ id, fullName }) => ({ studentId: id, fullName }))
      .toSorted((a, b) => a.fullName.localeCompare(b.fullName, 'pl'));
    return c.json(page(c, students, ({ studentId }) => studentId));
  });
