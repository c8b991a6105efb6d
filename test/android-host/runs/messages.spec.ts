import { idOf } from '../../../school/base/index.ts';
import type { DemoSchool } from '../../../school/school.ts';
import { expect, test } from '../fixtures.ts';

const conversation = idOf('conversation/kacper-zofia');
const PHOTO = { name: 'tablica.jpg', type: 'image/jpeg', size: 3_000_000, width: 4032, height: 3024 };
const sent = async (school: DemoSchool) =>
  (await school.control.requests(`/conversations/${conversation}/messages`, 'POST')).map(({ body }) => body);
const link = `https://sowa.pelvan.example/app/wiadomosci/${conversation}`;

test('messages written without a connection outlive the app, and arrive in their order', async ({
  phone,
  school,
  signIn,
}) => {
  await signIn('kacper');
  await phone.openLink(link);
  await phone.sees('I weź cyrkiel. Ten, który jeszcze kręci.');
  await phone.connect(false);
  for (const text of ['Nie.', 'Tak, przyjdę.']) {
    await phone.type('Treść wiadomości', text);
    await phone.press('Wyślij');
  }
  await expect.poll(() => phone.heard()).toContain('Nie wysłano. Brak połączenia. Spróbuj ponownie.');
  await phone.restart();
  await expect.poll(() => sent(school)).toEqual([{ body: 'Nie.' }, { body: 'Tak, przyjdę.' }]);
});

test('a press without a finger opens the actions of a message, a tap does nothing', async ({ phone, signIn }) => {
  await signIn('kacper');
  await phone.openLink(link);
  const message = 'Ty: I weź cyrkiel…';
  await phone.press(message);
  await phone.settle();
  expect(await phone.countAll('Przypnij')).toBe(0);
  await phone.pressByKey(message);
  await phone.sees('Przypnij');
});

test('what others write is heard, a message is one stop, and so is each failed press', async ({
  phone,
  school,
  signIn,
}) => {
  await signIn('kacper');
  await phone.openLink(link);
  await phone.sees('I weź cyrkiel. Ten, który jeszcze kręci.');
  await phone.settle();
  school.control.write('zofia', 'kacper', 'Mam dwa!');
  await phone.sees('Zofia Lipka: Mam dwa!, …');
  const isHeard = (text: string, times = 1) =>
    expect.poll(async () => (await phone.heard()).filter((one) => one.includes(text)).length).toBe(times);
  await isHeard('Zofia Lipka: Mam dwa!');
  expect(await phone.screen()).not.toMatch(/“\d\d:\d\d”/);

  await phone.press('Wszystkie przypięte');
  await phone.press('Przesuń niżej');
  await isHeard('Miejsce 2 z 10');
  school.control.fail({ path: '/conversations/*/messages/*/pin', status: 500, times: 2 });
  for (const times of [1, 2]) {
    await phone.press('Odepnij');
    await isHeard('Nie udało się zapisać zmian.', times);
  }
  await phone.press('Zamknij');
  await phone.press('Wstecz');

  await phone.press('Nowy kanał');
  for (const times of [1, 2]) {
    await phone.press('Utwórz kanał');
    await isHeard('Podaj nazwę kanału.', times);
  }
});

test('emoji, the keyboard and the attach sheet take turns below a message', async ({ phone, signIn }) => {
  await signIn('kacper');
  await phone.openLink(link);
  await phone.sees('Treść wiadomości');
  await phone.keyboard(310);
  await phone.press('Emoji');
  await phone.press('szeroko uśmiechnięta twarz');
  await phone.goBack();
  await phone.seesNoMore('Panel emoji');

  await phone.press('Emoji');
  await phone.press('Klawiatura');
  await phone.sees('Panel emoji');
  await phone.keyboard(310);
  await phone.seesNoMore('Panel emoji');

  await phone.press('Dodaj załącznik');
  await phone.press('Galeria');
  await phone.choose(PHOTO);
  await phone.sees('Zdjęcie tablica.jpg, gotowe, …');

  // The panel belongs to the conversation in view, and covers the tabs only there.
  await phone.press('Emoji');
  await phone.tapNotification({ type: 'UNMARKED_LESSONS_REMINDER' });
  await phone.press('Ty');
});

test('a message waits for the photo that was just picked', async ({ phone, school, signIn }) => {
  await signIn('kacper');
  await phone.openLink(link);
  await phone.type('Treść wiadomości', 'Tak to widzę:');
  await phone.press('Dodaj załącznik');
  await phone.press('Galeria');
  await phone.choose(PHOTO);
  await phone.press('Wyślij');
  await expect.poll(() => sent(school)).toMatchObject([{ body: 'Tak to widzę:', attachmentIds: [expect.any(String)] }]);
});

test('a photo comes into its message though the system ended the app behind the camera', async ({
  phone,
  school,
  signIn,
}) => {
  await signIn('kacper');
  await phone.openLink(link);
  await phone.type('Treść wiadomości', 'Tak to widzę:');
  await phone.press('Dodaj załącznik');
  await phone.press('Aparat');
  await phone.photographTooLate(PHOTO);
  await phone.restart(link);
  await phone.sees('Zdjęcie tablica.jpg, gotowe, …');
  await phone.press('Wyślij');
  await expect.poll(() => sent(school)).toMatchObject([{ body: 'Tak to widzę:', attachmentIds: [expect.any(String)] }]);
});
