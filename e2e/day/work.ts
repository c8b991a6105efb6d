// Learning, homework and what is written about it.
import type { Page } from '@playwright/test';
import { expect } from '../fixtures.ts';
import { choosePicture } from '../files.ts';
import { button, onSheet, openTab, press, seen, until, type Person } from './person.ts';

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

const choose = (name: string) => (page: Page) => page.getByRole('radio', { name, exact: true }).click();
const write =
  (...words: string[]) =>
  async (page: Page) => {
    for (const [place, word] of words.entries()) await page.getByRole('textbox').nth(place).fill(word);
  };

const know = async (page: Page) => {
  await page.getByRole('button', { name: 'Pokaż odpowiedź' }).click();
  await page.getByRole('button', { name: 'Znam', exact: true }).click();
};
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
  know,
  write('500'),
  skip,
  choose('4 kg'),
  choose('Prawda'),
];

export async function passTest(student: Person) {
  const { page } = student;
  await press(student, /^Sprawdzian: od potęg do równań/);
  await press(student, 'Zaczynam');
  for (const [place, answer] of ANSWERS.entries()) {
    await answer(page);
    if (answer === skip || answer === know) continue;
    await until(student, button(student, `Pytanie ${place + 1}, odpowiedziane`), () =>
      press(student, 'Zapisz odpowiedź'),
    );
  }
  await press(student, 'Oddaj');
  await until(student, seen(student, 'Zaliczony'), () =>
    page.getByRole('dialog').getByRole('button', { name: 'Oddaj' }).click(),
  );
  await press(student, 'Gotowe');
}

export async function handIn(student: Person, answer: string) {
  const { page } = student;
  await press(student, /^Prześlij zadanie/);
  await onSheet(student, /^Pierwiastki bez bólu/).click();
  await onSheet(student, /^Zadanie: Płotek dla ogródka babci/).click();
  await page.getByRole('textbox', { name: 'Rozwiązanie' }).fill(answer);
  await choosePicture(page, onSheet(student, 'Galeria'), 'ogrodek.png');
  await until(student, seen(student, 'Praca oddana'), () => onSheet(student, 'Oddaj').click());
}

export async function grade(teacher: Person, answer: string) {
  const { page } = teacher;
  await openTab(teacher, 'Prace');
  await press(teacher, /^Zofia Lipka\. Płotek dla ogródka babci/);
  await expect(seen(teacher, answer)).toBeVisible();
  await expect(button(teacher, 'Otwórz ogrodek.png').locator('img')).toHaveJSProperty('naturalWidth', 480);
  await page.getByRole('textbox', { name: 'Punkty' }).fill('10');
  await page.getByRole('textbox', { name: 'Komentarz' }).fill('Babcia dziękuje.');
  await until(teacher, seen(teacher, 'Zapisano. Następna praca.'), () => press(teacher, 'Oceń'));
}
