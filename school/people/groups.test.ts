import { expect, test } from 'vitest';
import type { SentLesson } from '#/scheduling/lessons/types';
import { school } from '../../test/school';
import { idOf } from '../base/index.ts';
import { courseIds } from '../courses/courses.ts';
import { isEnrolled } from '../courses/enrollments.ts';
import { users } from './people.ts';

const named = (ids: string[]) => users.filter(({ id }) => ids.includes(id));

test('who learns in a group or reads the channel of a course is enrolled in it', async () => {
  const { participants } = await school.call<SentLesson>('kacper', `/lessons/${idOf('lesson/group')}`);
  const learners = named(participants!.map(({ studentId }) => studentId));
  expect(learners.map((one) => isEnrolled(one, courseIds.matematyka))).toEqual(Array(7).fill(true));

  const chess = `/conversations/${idOf('conversation/szachy')}/members`;
  const { items } = await school.call<{ items: { userId: string; role: string }[] }>('kacper', chess);
  const readers = named(items.filter(({ role }) => role !== 'SENDER').map(({ userId }) => userId));
  expect(readers.map((one) => isEnrolled(one, courseIds.szachy))).toEqual([true]);
});
