import { courseIds } from '../../../school/courses/courses.ts';
import { assignmentId } from '../../../school/learning/homework-records.ts';
import { expect, test } from '../fixtures.ts';

test('a notification opens the task in its course, and a reminder asks for notifications', async ({
  phone,
  school,
  signIn,
}) => {
  await signIn('zofia');
  const task = { assignmentId: assignmentId('zgadnij'), courseId: courseIds.python };
  await phone.tapNotification({ type: 'ASSIGNMENT_PUBLISHED', ...task });
  await phone.sees('Gra: zgadnij liczbę');
  await phone.press('Zamknij');
  await phone.sees('Python od zera do węża');

  await phone.press('Seria: …');
  await phone.sees('Twoja seria');
  await phone.press('Przypomnienie o nauce');
  await phone.sees('Jedno powiadomienie dziennie…');
  const devices = async () => (await school.control.requests('/devices')).length;
  const before = await devices();
  await phone.press('Przypomnienie o nauce');
  await phone.sees('Codziennie o 18:00. …');
  await expect.poll(devices).toBeGreaterThan(before);
  const saved = async () => {
    const requests = await school.control.requests('/practice/me/reminder');
    return requests.flatMap(({ body }) => (body ? [body] : []));
  };
  await expect.poll(saved).toMatchObject([
    { enabled: false, time: '18:00' },
    { enabled: true, time: '18:00' },
  ]);
});
