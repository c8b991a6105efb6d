// Adding files to homework, on the kit's page.

import { courseIds } from '../../../../school/courses/courses.ts';
import { assignmentId } from '../../../../school/learning/homework-records.ts';
import { expect, test as base } from '../../fixtures.ts';

const test = base.extend({
  beginning: async ({ school }, provide) => {
    const { access_token: token } = await school.signIn('zofia');
    const homework = { token, courseId: courseIds.matematyka, assignmentId: assignmentId('promocja') };
    await provide({
      link: 'pelvan2://parts?only=files',
      memory: { 'plain kit-homework': JSON.stringify(homework) },
    });
  },
});

const PHOTO = { name: 'IMG_1.jpg', type: 'image/jpeg', size: 3_000_000, width: 4032, height: 3024 };

test('a photo, a document and a voice are sent, and opened again', async ({ phone, school }) => {
  await phone.press('Aparat');
  await phone.choose(PHOTO);
  await phone.sees('IMG_1.jpg, 3,07 KB');
  await phone.press('Plik');
  await phone.choose({ name: 'Matura [PP]', type: 'application/pdf', size: 2048 });
  await phone.sees('Matura [PP].pdf, 2 KB');
  await phone.press('Nagranie');
  await phone.press('Nagrywaj');
  await phone.silence();
  await phone.press('Zakończ nagranie');
  await phone.sees('Nie udało się nagrać…');
  await phone.press('Nagrywaj');
  await phone.press('Zakończ nagranie');
  await phone.press('Odsłuchaj');
  await phone.press('Pauza');
  await phone.press('Dodaj');
  await phone.sees('nagranie-….m4a, 0:0… · 11,7 KB');
  // A call may be on.
  expect((await phone.diary()).filter((line) => line.startsWith('sound'))).toEqual([]);
  const sent = (await school.control.requests('/submissions/attachments')).map(({ body }) => body);
  expect(sent).toMatchObject([
    { file: { name: 'IMG_1.jpg', type: 'image/jpeg' } },
    { file: { name: 'Matura [PP].pdf', type: 'application/pdf', size: 2048 } },
    { file: { type: 'audio/mp4' } },
  ]);

  await phone.press('Oddaj');
  const reads = async () =>
    (await school.control.requests()).filter(({ method, path }) => method === 'GET' && path.includes('/attachments/'))
      .length;
  for (const _ of ['first', 'again']) {
    await phone.press('Otwórz Matura [PP].pdf');
    await expect.poll(reads).toBe(1);
    await phone.seesNoMore('Pobieram…');
  }
  await expect.poll(async () => (await phone.diary()).at(-1)).toBe('shown in another app: Matura [PP].pdf');
  await phone.seesNoMore('Nie udało się otworzyć pliku…');
});

test('a photo during which the system ended the app is there after the restart', async ({ phone }) => {
  await phone.press('Aparat');
  await phone.photographTooLate(PHOTO);
  await phone.restart('pelvan2://parts?only=files');
  await phone.sees('IMG_1.jpg, 3,07 KB');
});
