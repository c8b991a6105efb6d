// Learning, homework and what is written about it.

import type { Page } from '@playwright/test';
import { expect } from '../fixtures.ts';
import { choosePicture } from '../hands.ts';
import { button, onSheet, openTab, press, seen, until, type Person } from './person.ts';

/**
 * Goes through three cards: two are turned over and marked as known, the third is answered in text
 * boxes. "Dalej" shows up after each answer and serves as the sign that it was taken.
 */
export async function mendMistakes(student: Person) {
  const { page } = student;
  await press(student, /^Popraw błędy · 3/);
  for (let card = 0; card < 2; card++) {
    await press(student, 'Pokaż odpowiedź');
    await until(student, button(student, 'Dalej'), () => press(student, 'Znam'));
    await press(student, 'Dalej');
  }
  await page.getByRole('textbox').first().fill('36');
  await page.getByRole('textbox').last().fill('8');
  await until(student, button(student, 'Dalej'), () => press(student, 'Sprawdź'));
  await press(student, 'Dalej');
  await press(student, 'Gotowe');
}

/**
 * Like write and pair, this does nothing yet: it gives a function that answers once it gets the
 * page. The exact name keeps "27" from matching a longer option.
 */
const choose = (name: string) => (page: Page) => page.getByRole('radio', { name, exact: true }).click();
/**
 * Words go to the boxes by position: "dodaje" to the first, "odejmuje" to the second.
 */
const write =
  (...words: string[]) =>
  async (page: Page) => {
    for (const [place, word] of words.entries()) await page.getByRole('textbox').nth(place).fill(word);
  };

/**
 * Names come in twos, an equation and then its solution: "2x = 16" is followed by "8". The order
 * of the clicks makes the pairs.
 */
const pair =
  (...names: string[]) =>
  async (page: Page) => {
    for (const name of names) await page.getByRole('button', { name, exact: true }).click();
  };
const turn = (page: Page) => page.getByRole('button', { name: 'Pokaż odpowiedź' }).click();
/**
 * Used in ANSWERS as it is, like turn, because answerQuestion recognises both by identity. A
 * wrapper around either would no longer be recognised.
 */
const skip = (page: Page) => page.getByRole('button', { name: 'Pomiń' }).click();

/** To the questions in their order: enough of them to pass. */
const ANSWERS = [
  choose('27'),
  write('32'),
  skip,
  write('dodaje', 'odejmuje'),
  skip,
  skip,
  write('28'),
  choose('Prawda'),
  skip,
  turn,
  write('500'),
  skip,
  choose('4 kg'),
  choose('Prawda'),
  pair('x + 4 = 9', '5', '2x = 16', '8', 'x − 3 = 4', '7'),
];

/**
 * Places count from 1 as on the screen, so question 1 takes ANSWERS[0]. The wait for the current
 * question comes first, or the answer could land in the one before.
 */
async function answerQuestion(student: Person, place: number) {
  const how = ANSWERS[place - 1]!;
  await until(student, button(student, `Pytanie ${place}, bieżące`));
  await how(student.page);
  // A skipped question never gets the sign of an answer. That the skip worked shows when the next
  // call finds its own question current.
  if (how === skip) return;
  const stored = button(student, `Pytanie ${place}, odpowiedziane`);
  // A turned card is stored by saying that one knows it, the others by saving the answer. Waiting
  // for the stored sign keeps the next step from overtaking the reply.
  await until(student, stored, () => press(student, how === turn ? 'Znam' : 'Zapisz odpowiedź'));
}

/**
 * Stops after one stored answer, so the test is left in progress for passTest.
 */
export async function beginTest(student: Person) {
  await press(student, /^Sprawdzian: od potęg do równań/);
  await press(student, 'Zaczynam');
  await answerQuestion(student, 1);
}

export async function passTest(student: Person) {
  // Starts at 2, as beginTest has answered the first, and runs to 15, the length of ANSWERS.
  for (let place = 2; place <= ANSWERS.length; place++) await answerQuestion(student, place);
  await press(student, 'Oddaj');
  // The first "Oddaj" is on the page and opens a sheet; this one on the sheet confirms it.
  await until(student, seen(student, 'Zaliczony'), () => onSheet(student, 'Oddaj').click());
  await press(student, 'Gotowe');
}

const answerField = ({ page }: Person) => page.getByRole('textbox', { name: 'Rozwiązanie' });

/**
 * Starts from the tab, so it also serves after the app was opened again. Each onSheet looks at the
 * topmost dialog.
 */
export async function openHomework(student: Person) {
  await openTab(student, 'Nauka');
  await press(student, /^Prześlij zadanie/);
  await onSheet(student, /^Pierwiastki bez bólu/).click();
  await onSheet(student, /^Zadanie: Płotek dla ogródka babci/).click();
  await until(student, answerField(student));
}

export const writeHomework = (student: Person, answer: string) => answerField(student).fill(answer);

export async function handIn(student: Person, answer: string) {
  // Checked before anything is added: the text must have outlived whatever came between writing
  // and handing in.
  await expect(answerField(student)).toHaveValue(answer);
  await choosePicture(student.page, onSheet(student, 'Galeria'), 'ogrodek.png');
  // Waits for the button to be enabled, which comes after the picture was chosen.
  await until(student, student.page.getByRole('button', { name: 'Oddaj', exact: true, disabled: false }));
  await until(student, button(student, /^Prześlij zadanie\. 3 otwarte/), () => onSheet(student, 'Oddaj').click());
}

export async function grade(teacher: Person, answer: string) {
  const { page } = teacher;
  await openTab(teacher, 'Prace');
  await press(teacher, /^Zofia Lipka\. Płotek dla ogródka babci/);
  await until(teacher, seen(teacher, answer));
  await expect(button(teacher, 'Otwórz ogrodek.png').locator('img')).toHaveJSProperty('naturalWidth', 480);
  await page.getByRole('textbox', { name: 'Punkty' }).fill('10');
  await page.getByRole('textbox', { name: 'Komentarz' }).fill('Babcia dziękuje.');
  // The next work opens; after a lost reply the graded one stays.
  const isGraded = seen(teacher, 'Adam Bąk · ').or(seen(teacher, 'Ocena: 10 / 10 pkt')).first();
  // Either sign will do, and it is narrowed to one element because isVisible in until fails on
  // several.
  await until(teacher, isGraded, () => press(teacher, 'Oceń'));
}
