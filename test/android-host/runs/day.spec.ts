// A day at the school, as a teacher and his student live it on their phones. Nobody reloads anything, but phones end
// the app when they need its room, in the middle of what somebody does.

import { at } from '../../../school/base/index.ts';
import { expect, test } from '../fixtures.ts';
import type { Phone } from '../phone.ts';

const UNTIL_EVENING_MS = (7 * 60 + 25) * 60_000;
const PHOTO = { name: 'ogrodek.jpg', type: 'image/jpeg', size: 3_000_000, width: 4032, height: 3024 };
const NOTES = 'Żagiel to pół prostokąta.';
const SOLUTION = '34 metry, bo furtka też się liczy.';

/** Presses one thing after the other. */
async function go(phone: Phone, ...names: string[]) {
  for (const name of names) await phone.press(name);
}

/** The pictures of a call: the other's and one's own. */
const seesBoth = (phone: Phone) =>
  expect.poll(async () => (await phone.screen()).match(/RTCVideoView/g)).toHaveLength(2);

const choose = (name: string) => (phone: Phone) => phone.press(name);
const skip = choose('Pomiń');
const know = (phone: Phone) => go(phone, 'Pokaż odpowiedź', 'Znam');
const write =
  (field: string, ...words: string[]) =>
  async (phone: Phone) => {
    for (const [place, word] of words.entries()) await phone.type(field.replace('#', String(place + 1)), word);
  };

/** To the questions of the test in their order: enough of them to pass. */
const ANSWERS = [
  choose('27'),
  write('Liczba…', '32'),
  skip,
  write('Luka # z 2', 'dodaje', 'odejmuje'),
  skip,
  skip,
  write('Liczba…', '28'),
  choose('Prawda'),
  skip,
  know,
  write('Liczba…', '500'),
  skip,
  choose('4 kg'),
  choose('Prawda'),
];

test('a day, from planning a lesson to the notification that leads back to it', async ({
  phone: teacher,
  school,
  signIn,
  comeAlong,
}) => {
  // Two people with all that they do, on a machine that may be busy.
  test.slow();
  await signIn('kacper');
  const student = await comeAlong('zofia');

  await test.step('a lesson is planned, and gets another time', async () => {
    await go(teacher, 'Lekcje', 'Nowa lekcja');
    await teacher.type('Szukaj…', 'zofia');
    await go(teacher, 'Zofia Lipka', 'Matematyka bez łez – klasa 8', 'Godzina: …');
    await teacher.pick(at(0, '16:30'));
    await go(teacher, 'Zaplanuj');

    await go(student, 'Lekcje', '16:30–17:30 · Dziś…', 'Przełóż lekcję', 'Wybierz termin …, 17:30…', 'Wyślij prośbę');
    await go(teacher, '16:30, Zofia Lipka…', 'Zaakceptuj');
    await student.sees('17:30–18:30 · Dziś…');
  });

  school.control.moveClock(UNTIL_EVENING_MS);
  await Promise.all([teacher, student].map((phone) => phone.restart(undefined, UNTIL_EVENING_MS)));

  await test.step('both hold it, and its summary arrives', async () => {
    await go(student, 'Wejdź do lekcji', 'Kamera wył.', 'Wejdź do poczekalni');
    await student.sees('Czekasz na prowadzącego');
    await go(teacher, 'Lekcje', '17:30, Zofia Lipka…', 'Otwórz pokój', 'Kamera wył.', 'Dołącz i prowadź');
    await seesBoth(teacher);
    await seesBoth(student);

    await go(teacher, 'Opuść', 'Opuść');
    await teacher.type('Notatki do analizy AI', NOTES);
    await go(teacher, 'Wyślij do analizy AI');
    await teacher.sees('Analiza zlecona');
    await go(teacher, 'Zapisz i zamknij lekcję', 'Dziś, …', 'Rozpatrz', 'Podsumowania · 2', 'Zatwierdź i wyślij: …');
    await student.sees('Podsumowanie lekcji …, śr …');
    await go(teacher, 'Zamknij');
  });

  await test.step('the student learns, and passes a test that the phone has interrupted', async () => {
    await go(student, 'Nauka, …', 'Popraw błędy · 3…');
    await go(student, 'Pokaż odpowiedź', 'Znam', 'Dalej', 'Pokaż odpowiedź', 'Znam', 'Dalej');
    await write('Luka # z 2', '36', '8')(student);
    await go(student, 'Sprawdź', 'Dalej', 'Gotowe');

    // Each lesson on the path takes a whole screen here.
    await student.scroll('Ścieżka lekcji', 9000);
    await go(student, 'Sprawdzian: od potęg do równań…', 'Zaczynam');
    for (const [place, answer] of ANSWERS.entries()) {
      await answer(student);
      if (answer === skip || answer === know) continue;
      await go(student, 'Zapisz odpowiedź');
      await student.sees(`Pytanie ${place + 1}, odpowiedziane`);
      if (place !== 1) continue;
      await student.restart();
      await go(student, 'Nauka, …', 'Sprawdzian w trakcie…');
      await student.sees('Pytanie 3, bieżące');
    }
    await go(student, 'Oddaj', 'Oddaj');
    await student.sees('Zaliczone.');
    await go(student, 'Gotowe');
  });

  await test.step('homework with a photo, during which the phone ends the app, is graded', async () => {
    const toTask = ['Prześlij zadanie…', 'Pierwiastki bez bólu…', 'Zadanie: Płotek dla ogródka babci…'];
    await go(student, ...toTask);
    await student.type('Rozwiązanie', SOLUTION);
    await go(student, 'Aparat');
    await student.photographTooLate(PHOTO);
    await student.restart();
    await go(student, 'Nauka, …', ...toTask);
    await student.sees('ogrodek.jpg, …');
    await go(student, 'Oddaj');

    await go(teacher, 'Prace, …', 'Zofia Lipka. Płotek dla ogródka babci…');
    await teacher.sees(SOLUTION);
    await teacher.sees('Otwórz ogrodek.jpg');
    await teacher.type('Punkty', '10');
    await go(teacher, 'Oceń');
    await teacher.sees('Zapisano. Następna praca.…');
  });

  await test.step('a message with a picture, written without a connection, arrives after another start', async () => {
    await go(student, 'Wiadomości, …', 'Kacper Wilczek…', 'Dodaj załącznik', 'Galeria');
    await student.choose(PHOTO);
    await student.sees('Zdjęcie ogrodek.jpg, gotowe, …');
    await student.connect(false);
    await student.type('Treść wiadomości', 'Tak wyszło!');
    await go(student, 'Wyślij');
    await student.restart();
    await go(teacher, 'Wiadomości, …', 'Zofia Lipka, …Tak wyszło!…', 'Zdjęcie');
  });

  await test.step('the notification leads back to the lesson', async () => {
    const [start] = (await school.control.requests()).filter(({ path }) => path.endsWith('/start'));
    await student.tapNotification({ type: 'AI_SUMMARY_READY', sessionId: start!.path.split('/')[2] });
    await student.sees(NOTES);
  });

  const writes = (await school.control.requests()).filter(({ method }) => method === 'POST');
  const once = ['/lessons', '/term-proposals', '/analysis', '/complete', '/end', '/submissions', '/grade', '/messages'];
  for (const path of once)
    expect(
      writes.filter((one) => one.path.endsWith(path)),
      path,
    ).toHaveLength(1);
});
