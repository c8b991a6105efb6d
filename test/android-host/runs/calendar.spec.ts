import { at } from '../../../school/base/index.ts';
import { expect, test } from '../fixtures.ts';

const LESSON = '…, Zofia Lipka, …';
/** Such as “śr 3, 4 lekcje”, above its lessons. */
const DAY = '…, … lekcj…';

test.beforeEach(async ({ phone, signIn }) => {
  await signIn('kacper');
  await phone.press('Lekcje');
});

test("a lesson's sheet closes by Back and by a drag", async ({ phone }) => {
  await phone.press(LESSON);
  await phone.sees('Zamknij');
  await phone.goBack();
  await phone.seesNoMore('Zamknij');
  await phone.press(LESSON);
  await phone.drag('Zamknij', { y: 200 });
  await phone.seesNoMore('Zamknij');
});

test('a swipe turns the page, and a drag moves a lesson', async ({ phone }) => {
  await phone.press('3 dni');
  await phone.sees(LESSON);
  await phone.drag(DAY, { x: -200 });
  await phone.seesNoMore(LESSON);
  await phone.drag(DAY, { x: 200 });
  await phone.drag(LESSON, { y: 120 });
  await phone.sees('Przełóż lekcję');
});

test("a new lesson takes a text and a day of the system's calendar", async ({ phone }) => {
  await phone.press('Nowa lekcja');
  await phone.type('Szukaj…', 'zof');
  await phone.seesNoMore('Adam…');
  await phone.press('Dzień: …');
  await phone.pick('2030-05-06T12:00Z');
  await phone.sees('Dzień: pon 6 maj');
});

test('a new lesson that gives way to another one tells its new hour', async ({ phone }) => {
  await phone.press('Nowa lekcja');
  await phone.press('Adam Bąk');
  await phone.press('Dzień: …');
  await phone.pick(at(1, '12:00'));
  await phone.press('Godzina: …');
  await phone.pick(at(1, '16:30'));
  await phone.press('Zaraz po tej lekcji');
  await phone.sees('Godzina: 17:30');
  expect((await phone.heard()).at(-1)).toMatch(/^czw .*, 17:30$/);
});

test('the calendar shows a day or a week, as the window has room', async ({ phone }) => {
  for (const _ of ['unfolded', 'and again']) {
    await phone.resize(840, 900);
    await phone.sees('pon …, … lekcj…');
    await phone.resize(412, 915);
    await phone.seesNoMore('pon …, … lekcj…');
  }
});
