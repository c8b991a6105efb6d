// What a video lesson asks of the phone. The room is the demo school's own.
import { idOf } from '../../../school/base/index.ts';
import { expect, test } from '../fixtures.ts';

test.beforeEach(async ({ phone, signIn }) => {
  await signIn('kacper');
  await phone.openLink(`pelvan2://lessons/${idOf('lesson/running')}`);
  await phone.press('Otwórz pokój');
});

const COMING_IN = [
  'asked for POST_NOTIFICATIONS',
  'asked for RECORD_AUDIO',
  'sound on: bluetooth',
  // one to send, one to receive
  'connection',
  'connection',
  'uses audio',
  'notification of a service for 2, 128',
];

test('a call lasts behind other apps, loses its connection there, and leaves nothing behind', async ({
  phone,
  school,
}) => {
  await phone.plugIn('bluetooth');
  await phone.press('Dołącz i prowadź');
  await phone.sees('Czekamy na Antoni Mazurek…');
  await expect.poll(phone.diary).toEqual(COMING_IN);
  expect(await phone.notifications()).toEqual(['Twierdzenie Pitagorasa i drabina\nRozmowa z Antoni Mazurek']);

  await phone.press('Kamera');
  await phone.sees('Twój obraz');
  const withCamera = [...COMING_IN, 'asked for CAMERA', 'uses video', 'notification of a service for 2, 128, 64'];
  await expect.poll(phone.diary).toEqual(withCamera);

  await phone.press('Zwiń rozmowę');
  const small = 'Wróć do lekcji z: Antoni Mazurek';
  await phone.drag(small, { y: -200 });
  await phone.press(small);

  await phone.show(false);
  school.control.cutRooms();
  const again = ['connection', 'connection', 'uses audio', 'uses video', 'notification'];
  await expect.poll(phone.diary).toEqual([...withCamera, ...again]);
  await phone.show(true);
  await phone.sees('Twój obraz');

  await phone.press('Opuść');
  await phone.press('Opuść');
  await phone.sees('Lekcja zakończona');
  await expect.poll(phone.notifications).toEqual([]);
  const diary = await phone.diary();
  expect(diary.filter((line) => /^sound|ended/.test(line))).toEqual([
    'sound on: bluetooth',
    'sound off',
    'service ended',
  ]);
});

for (const { refused, types, texts } of [
  { refused: ['CAMERA'], types: '2, 128', texts: ['Aplikacja nie ma zgody na kamerę. Inni Cię nie widzą.'] },
  {
    refused: ['CAMERA', 'RECORD_AUDIO'],
    types: '2',
    texts: [
      'Aplikacja nie ma zgody na kamerę. Inni Cię nie widzą.',
      'Aplikacja nie ma zgody na mikrofon. Inni Cię nie słyszą.',
    ],
  },
] as const)
  test(`one comes in without ${refused.join(' and ')}`, async ({ phone }) => {
    for (const permission of refused) await phone.permit(permission, false);
    await phone.press('Kamera wył.');
    await phone.press('Dołącz i prowadź');
    for (const text of texts) await phone.sees(text);
    await phone.sees('Czekamy na Antoni Mazurek…');
    await expect.poll(phone.diary).toContain(`notification of a service for ${types}`);
  });

test("a permission that is given in the phone's settings reaches the running call", async ({ phone }) => {
  await phone.permit('RECORD_AUDIO', false);
  await phone.press('Dołącz i prowadź');
  await expect.poll(phone.diary).toContain('notification of a service for 2');
  await phone.show(false);
  await phone.permit('RECORD_AUDIO', true);
  await phone.show(true);
  await expect.poll(phone.diary).toContain('notification of a service for 2, 128');
});

test('a camera that was switched on as the connection went comes with the next one', async ({ phone, school }) => {
  await phone.press('Dołącz i prowadź');
  await phone.sees('Czekamy na Antoni Mazurek…');
  await phone.press('Kamera');
  school.control.cutRooms();
  await phone.sees('…Łączymy ponownie…');
  await phone.sees('Twój obraz');
  await phone.seesNoMore('Nie udało się włączyć kamery…');
});
