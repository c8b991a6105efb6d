import { idOf } from '../../../school/base/index.ts';
import { courseIds } from '../../../school/courses/courses.ts';
import { assignmentId } from '../../../school/learning/homework-records.ts';
import { expect, test } from '../fixtures.ts';

const PHOTO = { name: 'ogrodek.jpg', type: 'image/jpeg', size: 3_000_000, width: 4032, height: 3024 };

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

test('what is handed in has the photos that were just picked, and a sheet asks before it loses them', async ({
  phone,
  school,
  signIn,
}) => {
  await signIn('zofia');
  const task = { assignmentId: assignmentId('plotek'), courseId: courseIds.matematyka };
  await phone.tapNotification({ type: 'ASSIGNMENT_PUBLISHED', ...task });
  await phone.type('Rozwiązanie', '34 metry.');
  await phone.press('Galeria');
  await phone.choose();
  await phone.press('Galeria');
  await phone.choose(PHOTO, { ...PHOTO, name: 'plot.jpg' });
  await phone.settle();
  await phone.goBack();
  await phone.press('Zostań');
  await phone.press('Galeria');
  await phone.choose({ ...PHOTO, name: 'brama.jpg' });
  await phone.press('Oddaj');
  await phone.sees('Praca oddana');
  expect(await school.control.requests('/submissions', 'POST')).toMatchObject([
    { body: { attachmentIds: { length: 3 } } },
  ]);
});

test('a recording ends where a notification leads away, and is there to listen to', async ({ phone, signIn }) => {
  await signIn('zofia');
  const task = { assignmentId: assignmentId('plotek'), courseId: courseIds.matematyka };
  await phone.tapNotification({ type: 'ASSIGNMENT_PUBLISHED', ...task });
  await phone.press('Nagranie');
  await phone.press('Nagrywaj');
  await phone.sees('Zakończ nagranie');
  await phone.tapNotification({ type: 'MESSAGE_RECEIVED', conversationId: idOf('conversation/kacper-zofia') });
  await phone.sees('Treść wiadomości');
  await phone.press('Nauka, …');
  await phone.press('Odsłuchaj');
  await phone.press('Dodaj');
  await phone.sees('1 z 10 plików');
});

test('a notification asks before it takes photos away; those on their way are there again if that fails', async ({
  phone,
  school,
  signIn,
}) => {
  await signIn('zofia');
  const openTask = (task: string, courseId = courseIds.matematyka) =>
    phone.tapNotification({ type: 'ASSIGNMENT_PUBLISHED', assignmentId: assignmentId(task), courseId });
  await openTask('plotek');
  await phone.type('Rozwiązanie', '34 metry.');
  await phone.press('Galeria');
  await phone.choose(PHOTO);
  await phone.sees('1 z 10 plików');
  await openTask('zgadnij', courseIds.python);
  await phone.sees('Dodane pliki nie zostaną zapisane.');
  await phone.press('Zostań');

  school.control.fail({ path: '/submissions', method: 'POST', waitMs: 1500, status: 500 });
  await phone.press('Oddaj');
  await phone.tapNotification({ type: 'MESSAGE_RECEIVED', conversationId: idOf('conversation/kacper-zofia') });
  await phone.sees('Nie udało się oddać pracy.');
  await openTask('plotek');
  await phone.sees('1 z 10 plików');
  await phone.press('Oddaj');
  await phone.sees('Praca oddana');
  expect(await school.control.requests('/submissions', 'POST')).toMatchObject([{}, { body: { content: '34 metry.' } }]);
});
