// What the school has of the day, in the words of its own records.

import { idOf } from '../../school/base/index.ts';
import { courseIds } from '../../school/courses/courses.ts';
import { assignmentId } from '../../school/learning/homework-records.ts';
import { user } from '../../school/people/people.ts';
import type { DemoSchool } from '../../school/school.ts';

type Item = Record<string, unknown> & { id: string; startsAt: string; status: string };

/**
 * Boils the records down to short lists that a test can compare whole. One entry stays for each
 * record, so anything stored twice shows as a second entry.
 */
export async function recordsOf(school: DemoSchool, day: string) {
  // The test gives a seed to spoil replies; here there is none, as the counting is no part of the
  // trouble.
  school.control.spoil();
  const list = async (path: string) => (await school.call<{ items: Item[] }>('kacper', path)).items;
  const zofia = user('zofia').id;
  // These three don't depend on each other. The next two reads wait for them, because they need
  // the lesson that was held.
  const [lessons, works, messages] = await Promise.all([
    list(`/lessons?studentId=${zofia}&from=${day}T00:00:00Z&to=${day}T23:00:00Z`),
    list(`/submissions?courseId=${courseIds.matematyka}`),
    list(`/conversations/${idOf('conversation/kacper-zofia')}/messages`),
  ]);
  // The lesson of 08:20 UTC stays SCHEDULED and is passed over. With no completed lesson the id is
  // undefined, and the list of lessons already differs from what is expected.
  const held = lessons.find(({ status }) => status === 'COMPLETED');
  const [proposals, summaries] = await Promise.all([
    list('/term-proposals'),
    list(`/ai-artifacts?lessonId=${held?.id}&type=STUDENT_SUMMARY`),
  ]);
  // Times are compared as text, which works for ISO dates in UTC: "2027-01-13T17:25…" comes after
  // "2027-01-13T17:00".
  return {
    lessons: lessons.map(({ startsAt, status }) => `${startsAt} ${status}`),
    requests: proposals.filter(({ lessonId }) => lessonId === held?.id).map(({ status }) => status),
    summaries: summaries.map(({ status }) => status),
    works: works
      .filter((work) => work.studentId === zofia && work.assignmentId === assignmentId('plotek'))
      .map(({ status, attachments }) => [status, (attachments as unknown[]).length]),
    messages: messages
      .filter(({ sentAt }) => String(sentAt) > `${day}T17:00`)
      .map(({ body, attachments }) => [body, (attachments as unknown[]).length]),
  };
}
