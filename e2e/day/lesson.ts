// What the two of them do about a lesson.

import { button, openTab, press, seen, until, type Person } from './person.ts';

/**
 * Leaves the lesson at 16:30 in the teacher's list. The teacher's buttons start with "16:30, Zofia
 * Lipka", the student's with "16:30–17:30 · Dziś"; later steps find the lesson by these
 * beginnings.
 */
export async function plan(teacher: Person) {
  const { page } = teacher;
  await openTab(teacher, 'Lekcje');
  await press(teacher, 'Nowa lekcja');
  await page.getByLabel('Szukaj po imieniu lub nazwisku').fill('zofia');
  await press(teacher, 'Zofia Lipka');
  await press(teacher, 'Matematyka bez łez – klasa 8');
  await page.getByLabel(/^Godzina:/).fill('16:30');
  await until(teacher, button(teacher, /^16:30, Zofia Lipka/), () => press(teacher, 'Zaplanuj'));
}

export async function askForAnotherTime(student: Person) {
  await openTab(student, 'Lekcje');
  await press(student, /^16:30–17:30 · Dziś/);
  await press(student, /^Przełóż lekcję/);
  await press(student, /^Wybierz termin śr 13 sty, 17:30/);
  // The lesson keeps its old time until the teacher agrees, and its button was there before. The
  // sign therefore asks for "zmiana terminu" too; without it the old button could pass for
  // success.
  await until(student, button(student, /^16:30–17:30 · Dziś.*zmiana terminu/), () => press(student, 'Wyślij prośbę'));
}

export async function agree(teacher: Person) {
  await press(teacher, /^16:30, Zofia Lipka/);
  await until(teacher, button(teacher, /^17:30, Zofia Lipka/), () => press(teacher, 'Zaakceptuj'));
}

const waiting = ({ page }: Person) => page.getByRole('heading', { name: 'Czekasz na prowadzącego' });
/**
 * Stands for the screen before joining, where both of them arrive first. It takes the person, not
 * a page, so it looks at the page that is open now.
 */
const microphone = ({ page }: Person) => page.getByRole('switch', { name: 'Mikrofon wł.' });

/**
 * Has to come before the teacher's begin: it ends when the student is seen waiting for the one who
 * leads.
 */
export async function comeEarly(student: Person) {
  await openTab(student, 'Dziś');
  await until(student, microphone(student), () => press(student, 'Wejdź do lekcji'));
  await press(student, 'Wejdź do poczekalni');
  await until(student, waiting(student));
}

export async function begin(teacher: Person) {
  await press(teacher, /^17:30, Zofia Lipka/);
  const sheet = teacher.page.getByRole('dialog');
  // The button is looked for within the dialog, and the locator is resolved anew whenever until
  // repeats the click.
  await until(teacher, microphone(teacher), () => sheet.getByRole('button', { name: 'Otwórz pokój' }).click());
  await press(teacher, 'Dołącz i prowadź');
}

/** They talk; pictures have tests of their own. */
export async function meet(teacher: Person, student: Person) {
  // Each side has to show the other's name, which proves the connection both ways.
  await until(student, seen(student, 'Kacper Wilczek ma wyłączoną kamerę'));
  await until(teacher, seen(teacher, 'Zofia Lipka ma wyłączoną kamerę'));
}

export async function end(teacher: Person, notes: string) {
  const { page } = teacher;
  await press(teacher, 'Opuść');
  // Leaving is asked twice under the same name, so the second press is bound to the alert dialog.
  await page.getByRole('alertdialog').getByRole('button', { name: 'Opuść' }).click();
  await page.getByLabel('Notatki do analizy AI').fill(notes);
  // The notes go to the analysis before the lesson is closed, and the sign shows that the order
  // was taken.
  await until(teacher, button(teacher, 'Analiza zlecona'), () => press(teacher, 'Wyślij do analizy AI'));
  await until(teacher, button(teacher, /^17:30, Zofia Lipka/), () => press(teacher, 'Zapisz i zamknij lekcję'));
}

export async function approveSummary(teacher: Person) {
  const { page } = teacher;
  await openTab(teacher, 'Dziś');
  await press(teacher, 'Rozpatrz');
  // The count is part of the name, so the click waits until two summaries are there. Approving one
  // must bring it down to 1.
  await page.getByRole('radio', { name: 'Podsumowania · 2' }).click();
  const oneLeft = page.getByRole('radio', { name: 'Podsumowania · 1' });
  // The newest is the first.
  await until(teacher, oneLeft, () => press(teacher, /^Zatwierdź i wyślij: /));
  await press(teacher, 'Zamknij');
}
