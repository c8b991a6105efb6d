// What they write to each other, and what the school tells them.

import { expect } from '../fixtures.ts';
import { choosePicture } from '../hands.ts';
import { button, openTab, press, seen, until, type Person } from './person.ts';

export async function sendPicture(student: Person, words: string) {
  const { page } = student;
  await openTab(student, 'Wiadomości');
  await press(student, /^Kacper Wilczek/);
  await press(student, 'Dodaj załącznik');
  await choosePicture(page, button(student, 'Galeria'), 'ogrodek.png');
  // A message goes without what could not be sent.
  await until(student, page.getByLabel(/ogrodek\.png, gotowe/));
  await page.getByLabel('Treść wiadomości').fill(words);
  // Pressed outside of until, which gets no act here. After a failure it can use the app's own
  // button for trying again, but it won't press "Wyślij" a second time.
  await press(student, 'Wyślij');
  await until(student, page.getByLabel(new RegExp(`^Ty: ${words}`)));
}

export async function lookAtPicture(teacher: Person, words: string) {
  await openTab(teacher, 'Wiadomości');
  // The words have to stand in the conversation's button too, so the list must already show the
  // newest message.
  await press(teacher, new RegExp(`^Zofia Lipka, .*${words}`));
  await until(teacher, seen(teacher, words));
  // An image that failed to load has a natural width of 0, so 480 shows that the picture itself
  // has come, not just its frame.
  await expect(button(teacher, 'Zdjęcie').locator('img').last()).toHaveJSProperty('naturalWidth', 480);
}

export async function followNotification(student: Person, subject: RegExp) {
  await openTab(student, 'Dziś');
  await press(student, 'Powiadomienia');
  await press(student, subject);
}
