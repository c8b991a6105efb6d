// What the service refuses, and with which words.

import { Problem } from '../base/index.ts';
import { courses } from '../courses/courses.ts';
import { isEnrolled } from '../courses/enrollments.ts';
import { isAdmin, isStaff, users, type User } from '../people/people.ts';
import { lessonsOf, studentsOf as studentsIn } from '../scheduling/rules.ts';
import type { Conversation } from './types.ts';

const TITLE_MAX = 120;

/**
 * Typed never, so a caller may put it after ?? or in a ternary and keep the type of the other
 * branch.
 */
export const refuse = (status: number, code: string): never => {
  throw new Problem(status, code);
};

export const inSchoolOf = (me: User) => users.filter(({ school }) => school === me.school);
export const staffOf = (me: User) => inSchoolOf(me).filter(isStaff);
const isStudent = ({ roles }: User) => roles.includes('STUDENT');

/**
 * A course without instructorIds counts as taught by nobody, so only admins get it.
 */
export const coursesTaughtBy = (me: User) =>
  courses(me.school).filter(({ instructorIds }) => isAdmin(me) || instructorIds?.includes(me.id));

/** Admins know all students, teachers those of their courses and lessons. */
export const studentsOf = (me: User) => {
  // Built once, before the filter. It adds students met in lessons even if they are enrolled in
  // none of the teacher's courses.
  const met = new Set(lessonsOf(me).flatMap((one) => studentsIn(me, one)));
  return inSchoolOf(me).filter(
    (one) =>
      isStudent(one) && (isAdmin(me) || met.has(one.id) || coursesTaughtBy(me).some(({ id }) => isEnrolled(one, id))),
  );
};

/**
 * Asks the question backwards, running studentsOf for each teacher. includes compares objects, so
 * me must be the very record from users.
 */
export const teachersOf = (me: User) => staffOf(me).filter((one) => !isAdmin(one) && studentsOf(one).includes(me));

/** Who may rename, archive and pin in a channel. */
export const manages = (me: User, { type, members }: Conversation) => {
  // A non-member has no role here, so both cases below are false.
  const role = members.get(me.id)?.role;
  return (type === 'BROADCAST' && role === 'SENDER') || (type === 'GROUP' && role === 'MEMBER');
};

export const mayPin = (me: User, conversation: Conversation) =>
  conversation.type === 'DIRECT' ? conversation.instructorId === me.id : manages(me, conversation);

export function titleFrom(text: unknown): string {
  const title = typeof text === 'string' ? text.trim() : '';
  if (!title) refuse(400, 'title_required');
  // Array.from counts code points: an emoji such as 🐍 takes one of the 120 places, where length
  // would count two.
  return Array.from(title).length > TITLE_MAX ? refuse(400, 'title_too_long') : title;
}
