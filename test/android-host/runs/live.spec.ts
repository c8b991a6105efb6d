// What a video lesson asks of the phone. The room is the demo school's own.

import { idOf } from '../../../school/base/index.ts';
import { expect, test } from '../fixtures.ts';
import type { Phone } from '../phone.ts';

const openRoom = async (phone: Phone, lesson: string) => {
  await phone.openLink(`pelvan2://lessons/${idOf(`lesson/${lesson}`)}`);
  await phone.press('Otwórz pokój');
};

const soon = (ms: number) => new Promise((next) => setTimeout(next, ms));

test.beforeEach(async ({ phone, signIn }) => {
  await signIn('kacper');
  await openRoom(phone, 'running');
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
  expect(diary.filter((line) => /^sound|ended/.test(line)).toSorted()).toEqual([
    'service ended',
    'sound off',
    'sound on: bluetooth',
    'task ended',
  ]);
});

test.describe('in the light theme', () => {
  test.use({ beginning: { memory: { 'plain pelvan-theme': 'light' } } });

  test('clock and battery can be read above the dark room, and above the app', async ({ phone }) => {
    await phone.press('Dołącz i prowadź');
    await phone.press('Zwiń rozmowę');
    await expect.poll(phone.statusBar).toBe('dark-content');
    await phone.press('Wróć do lekcji z: Antoni Mazurek');
    await expect.poll(phone.statusBar).toBe('light-content');
  });
});

test('the notification of a call names nobody whose name has still to come', async ({ school, comeAlong }) => {
  school.control.fail({ path: '/users/names', waitMs: 20_000, times: 9 });
  const phone = await comeAlong('kacper');
  await openRoom(phone, 'running');
  await phone.press('Dołącz i prowadź');
  const notification = 'Twierdzenie Pitagorasa i drabina\nDotknij, aby wrócić do pokoju';
  await expect.poll(phone.notifications).toEqual([notification]);
});

test('whoever gives up joining never comes in', async ({ phone, school }) => {
  school.control.fail({ path: `/lessons/${idOf('lesson/running')}/join`, waitMs: 1500, times: 2 });
  for (const giveUp of [phone.goBack, () => phone.press('Anuluj')]) {
    await phone.press('Dołącz i prowadź');
    await phone.sees('Łączenie z pokojem…');
    await giveUp();
    await openRoom(phone, 'running');
  }
  await soon(2000);
  expect(await phone.diary()).not.toContain('uses audio');
});

test('a notification opens its screen beside the call', async ({ phone }) => {
  await phone.press('Dołącz i prowadź');
  await phone.sees('Czekamy na Antoni Mazurek…');
  await phone.tapNotification({ type: 'MESSAGE_RECEIVED' });
  await phone.press('Pokój nauczycielski…');
  await phone.press('Wróć do lekcji z: Antoni Mazurek');
  await phone.press('Opuść');
  await phone.press('Opuść');

  // The form at the end stays until it is closed. A lesson opens over it, and Back leads to it again.
  await phone.tapNotification({ type: 'LESSON_REMINDER', lessonId: idOf('lesson/next') });
  await phone.sees('Przełóż');
  await phone.goBack();
  await phone.sees('Lekcja zakończona');
  await phone.tapNotification({ type: 'CHAT' });
  await phone.press('Wróć bez kończenia');
  await phone.seesNoMore('Lekcja zakończona');
});

test('the room of another lesson opens when the running one was left and its form is closed', async ({
  phone,
  school,
}) => {
  const next = idOf('lesson/next');
  const started = async () => (await school.control.requests(`/lessons/${next}/start`)).length;
  await phone.press('Dołącz i prowadź');
  await phone.sees('Czekamy na Antoni Mazurek…');
  await phone.press('Zwiń rozmowę');
  await openRoom(phone, 'next');
  await phone.press('Zostań');
  await phone.press('Otwórz pokój');
  await phone.press('Opuść');
  await phone.sees('Lekcja zakończona');
  expect(await started()).toBe(0);
  await phone.press('Zapisz i zamknij lekcję');
  await phone.sees('Dołącz i prowadź');
  await phone.sees('Zofia Lipka…');
  expect(await started()).toBe(1);
});

test('a room that does not open, or opens late, takes nobody out of a running lesson', async ({ phone, school }) => {
  const next = idOf('lesson/next');
  await phone.press('Dołącz i prowadź');
  for (const [fault, told] of [
    [
      { path: `/lessons/${next}/start`, status: 409 },
      'Nie udało się otworzyć pokoju następnej lekcji. Lekcja została…',
    ],
    [{ path: `/lessons/${next}/live`, waitMs: 2500 }, 'Pokój lekcji jest otwarty…'],
  ] as const) {
    await phone.sees('Czekamy na Antoni Mazurek…');
    await phone.press('Zwiń rozmowę');
    await openRoom(phone, 'next');
    await phone.press('Opuść');
    school.control.fail(fault);
    await phone.press('Wróć bez kończenia');
    await openRoom(phone, 'running');
    await phone.press('Dołącz i prowadź');
    await phone.press(told);
  }
  await phone.sees('Czekamy na Antoni Mazurek…');
});

test('whoever has joined a lesson meanwhile stays there when another room has opened', async ({ phone, school }) => {
  await phone.press('Anuluj');
  await openRoom(phone, 'next');
  await phone.tapNotification({ type: 'CHAT' });
  await phone.press('Wstecz');
  school.control.fail({ path: `/lessons/${idOf('lesson/running')}/live`, waitMs: 2500 });
  await phone.press('Otwórz pokój');
  await phone.press('Wróć do dołączania');
  await phone.press('Dołącz i prowadź');
  await phone.press('Pokój lekcji jest otwarty…');
  await phone.sees('Czekamy na Zofia Lipka…');
});

test('what fails in a call is heard', async ({ phone, school }) => {
  const running = `/lessons/${idOf('lesson/running')}`;
  const isHeard = (text: string, times = 1) =>
    expect.poll(async () => (await phone.heard()).filter((one) => one.includes(text)).length).toBe(times);
  school.control.fail({ path: `${running}/join`, status: 500, times: 2 });
  await phone.permit('RECORD_AUDIO', false);
  await phone.press('Dołącz i prowadź');
  await isHeard('Nie udało się dołączyć. Serwer jest chwilowo niedostępny.');
  await phone.press('Spróbuj ponownie');
  await isHeard('Aplikacja nie ma dostępu do mikrofonu.');
  await phone.press('Mikrofon');
  await isHeard('Aplikacja nie ma dostępu do mikrofonu.', 2);

  await phone.press('Więcej');
  for (const times of [1, 2]) {
    school.control.fail({ path: `${running}/ai`, method: 'PUT', status: 503 });
    await phone.press('Wyłącz AI na tej lekcji');
    await phone.press('Zachowaj dotychczasowy');
    await isHeard('Serwer jest chwilowo niedostępny. Spróbuj za chwilę.', times + 1);
  }
});

test('the transcription pauses and goes on', async ({ phone }) => {
  await phone.press('Dołącz i prowadź');
  await phone.press('Więcej');
  await phone.press('Wstrzymaj transkrypcję');
  await phone.press('Wznów transkrypcję');
  await phone.sees('Wstrzymaj transkrypcję');
  expect((await phone.heard()).join()).not.toContain('Nie udało się');
});

test('a room that has started late is not opened for a teacher who has gone on to something else', async ({
  phone,
  school,
}) => {
  const next = idOf('lesson/next');
  const startLate = async () => {
    school.control.fail({ path: `/lessons/${next}/live`, waitMs: 2000 });
    await openRoom(phone, 'next');
    await phone.goBack();
  };
  /** Closes the toast, so that the next one is another. */
  const isTold = () => phone.press('Pokój lekcji jest otwarty…');
  await phone.press('Anuluj');
  await startLate();
  await phone.press('Wiadomości…');
  await isTold();
  expect(await phone.countAll('Dołącz i prowadź')).toBe(0);

  school.control.fail({ path: `/lessons/${idOf('lesson/running')}/live`, waitMs: 2000 });
  await phone.press('Dziś…');
  await phone.press('Otwórz pokój');
  await phone.press('Więcej');
  await isTold();
  expect(await phone.countAll('Dołącz i prowadź')).toBe(0);
  await phone.goBack();

  await startLate();
  await openRoom(phone, 'running');
  await isTold();
  await phone.press('Dołącz i prowadź');
  await phone.sees('Czekamy na Antoni Mazurek…');
});

for (const { refused, types, texts } of [
  { refused: ['CAMERA'], types: '2, 128', texts: ['Aplikacja nie ma dostępu do kamery. Inni Cię nie widzą.'] },
  {
    refused: ['CAMERA', 'RECORD_AUDIO'],
    types: '2',
    texts: [
      'Aplikacja nie ma dostępu do kamery. Inni Cię nie widzą.',
      'Aplikacja nie ma dostępu do mikrofonu. Inni Cię nie słyszą.',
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

test('a call goes on once a lost connection is back', async ({ phone }) => {
  await phone.press('Dołącz i prowadź');
  await phone.sees('Czekamy na Antoni Mazurek…');
  await phone.connect(false);
  await phone.sees('…Łączymy ponownie…');
  // Some tries fail until then.
  await soon(2000);
  await phone.connect(true);
  await phone.seesNoMore('…Łączymy ponownie…');
  await phone.sees('Czekamy na Antoni Mazurek…');
});
