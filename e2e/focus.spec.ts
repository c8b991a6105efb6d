// Whoever works by keyboard, or listens to a screen reader, goes on from where they were.

import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import { attach, picture, send } from './hands.ts';
import { openLesson } from './lessons.ts';

/**
 * The exact flag counts only for names given as strings; patterns match as they are written. Where
 * several buttons fit, the first in the document is taken, as more than one match would make an
 * action fail.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).first();
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });

// press() puts the focus on its element and then sends the key, so nothing here is clicked. What
// is checked is where the focus lands after the app has reacted.
test('an answer leads to the next request, and a panel to its title', async ({ page, signIn }) => {
  await signIn('kacper');
  await expect(page.getByRole('heading', { level: 1 })).toBeFocused();
  await button(page, 'Rozpatrz').press('Enter');
  await button(page, /^Zaakceptuj: /).press('Enter');
  // toBeFocused asks for the very element that holds this text, so focus on a button inside the
  // same request wouldn't do.
  await expect(page.getByText('Antoni Mazurek').last()).toBeFocused();

  await button(page, 'Inny termin: Antoni Mazurek').press('Enter');
  await expect(page.getByText('Zaproponuj inny termin')).toBeFocused();
  // Days, and the terms of one, are a stop each.
  for (const stop of [/^Wolne terminy/, /, polecany$/, /^\S+\s\d+\s\S+$/, /^Wybierz termin/, 'Wróć']) {
    // Five presses have to meet these five stops in this order. One more stop in between, such as
    // a second day, would shift the rest and fail the next name.
    await page.keyboard.press('Tab');
    await expect(page.locator(':focus')).toHaveAccessibleName(stop);
  }
  // Back from 'Wróć' into the terms. The arrow key moves within their group, so the focus must
  // still be on a term and not on what comes after it.
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('ArrowRight');
  await expect(page.locator(':focus')).toHaveAccessibleName(/^Wybierz termin/);

  await page.keyboard.press('Escape');
  await expect(button(page, 'Rozpatrz')).toBeFocused();
});

test('sheets, tabs and screens take the focus over and give it back', async ({ page, signIn }) => {
  await signIn('kacper');
  await button(page, 'Więcej').press('Enter');
  const sheet = page.getByRole('dialog');
  // Looked for inside the dialog, since the page below has a button of the same name and button()
  // would take that one. One Escape then closes the whole sheet, not just its second view.
  await sheet.getByRole('button', { name: 'Więcej' }).press('Enter');
  await expect(heading(page, 'Więcej')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(button(page, 'Więcej')).toBeFocused();

  // The row whose button opened the sheet has gone by then.
  await button(page, /^Obecność: /).press('Enter');
  await button(page, 'Zapisz obecność').press('Enter');
  // Waits until the list has been counted anew. Before that the old row may still be there, and
  // the focus would be read too early.
  await expect(page.getByText('Do oznaczenia · 12')).toBeVisible();
  await expect(page.locator(':focus')).toHaveAccessibleName(/^Zaznacz: /);

  // A locator is looked up again at each use, so the same constant finds the bell also after its
  // screen was left and drawn again.
  const bell = button(page, /^Powiadomienia/);
  await bell.press('Enter');
  await expect(heading(page, 'Powiadomienia')).toBeFocused();
  await button(page, 'Wstecz').press('Enter');
  await expect(bell).toBeFocused();

  const lessons = page.getByRole('tab', { name: 'Lekcje' });
  await lessons.press('Enter');
  await expect(button(page, 'Nowa lekcja')).toBeVisible();
  // Unlike a screen, a tab keeps the focus on itself. The button of the new list is awaited first,
  // so that this is read after the change.
  await expect(lessons).toBeFocused();

  // What opened the sheet is on another tab, and there are more that don't show.
  for (const tab of [/^Prace/, /^Ty/]) await page.getByRole('tab', { name: tab }).press('Enter');
  await button(page, /^Prośby i propozycje/).press('Enter');
  await expect(heading(page, 'Skrzynka')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(button(page, 'Wróć do dziś')).toBeFocused();
});

/**
 * The ways of one person run one after another on the same page, so each has to end on its list
 * again. A title of /./ asks for any text at all.
 */
const OPENS: [person: 'kacper' | 'zofia', ways: [tab: string, row: RegExp, title: RegExp][]][] = [
  [
    'kacper',
    [
      ['Wiadomości', /^Zofia Lipka, /, /Zofia Lipka/],
      ['Prace', /^Adam Bąk\. Ułamki/, /Ułamki/],
      ['Ty', /^Ustawienia powiadomień/, /Powiadomienia/],
      ['Ty', /^Uczniowie/, /Uczniowie/],
    ],
  ],
  [
    'zofia',
    [
      ['Nauka', /^Ułamki na pizzy, opanowanie/, /Ułamki na pizzy/],
      ['Lekcje', /jest podsumowanie/, /./],
    ],
  ],
];
for (const [person, ways] of OPENS)
  test(`what ${person} opens over a list has its title read, and leads back to its row`, async ({ page, signIn }) => {
    await signIn(person);
    for (const [tab, row, title] of ways) {
      // Only the beginning of a tab's name is compared, so whatever follows it there doesn't
      // matter.
      await page.getByRole('tab', { name: new RegExp(`^${tab}`) }).press('Enter');
      await button(page, row).press('Enter');
      await expect(page.locator(':focus')).toHaveRole('heading');
      await expect(page.locator(':focus')).toHaveText(title);
      await button(page, /^(Wstecz|Wróć)$/).press('Enter');
      // The pattern that found the row is used again: the focus has to be back on that row, not
      // merely somewhere in the list.
      await expect(page.locator(':focus')).toHaveAccessibleName(row);
    }
  });

test('what comes from elsewhere has its title read: a summary, a notification, a small call', async ({
  page,
  signIn,
}) => {
  await signIn('zofia');
  const focused = page.locator(':focus');
  await button(page, /^Podsumowanie lekcji/).press('Enter');
  await expect(focused).toHaveText('Równania z wagą kuchenną');
  // Goes back through the browser's history, not by a button of the app.
  await page.goBack();
  await button(page, /^Powiadomienia/).press('Enter');
  await button(page, /Otwórz lekcję$/).press('Enter');
  await expect(focused).toHaveRole('heading');
  // The title of the notifications is a heading too and could satisfy the line before. This one
  // waits until the focus has moved on to the lesson.
  await expect(focused).not.toHaveText('Powiadomienia');
});

test('a call keeps the focus when it is closed or made small, and so does whoever closes a short message', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('kacper');
  // Stands for whatever has the focus when it is used, so it can also be pressed, as the small
  // call is below.
  const focused = page.locator(':focus');
  await button(page, 'Więcej').press('Enter');
  await page.getByRole('dialog').getByRole('button', { name: 'Otwórz pokój' }).press('Enter');
  await expect(focused).toHaveRole('heading');
  await button(page, 'Anuluj').press('Enter');
  await expect(button(page, 'Więcej')).toBeFocused();

  await openLesson(page, 'running');
  await button(page, 'Otwórz pokój').press('Enter');
  await expect(focused).toHaveRole('heading');
  await button(page, 'Dołącz i prowadź').press('Enter');
  await button(page, 'Zwiń rozmowę').press('Enter');
  await expect(focused).toHaveAccessibleName(/^Wróć do lekcji/);
  await focused.press('Enter');
  await expect(page.getByText(/^Czekamy na Antoni/)).toBeVisible();
  await button(page, 'Opuść').press('Enter');
  // The question starts on the answer that changes nothing, so an Enter too many doesn't end the
  // call.
  await expect(focused).toHaveAccessibleName('Zostań');
  await page.getByRole('button', { name: 'Opuść' }).last().press('Enter');
  await button(page, 'Wróć bez kończenia').press('Enter');
  await expect(button(page, 'Wróć do dziś')).toBeFocused();

  // Set up before the page is opened, because the page asks for the link while it loads. The retry
  // then succeeds, and its button gives way to 'Utwórz link', which takes the focus over.
  school.control.fail({ path: '/calendar-feed/token', status: 500 });
  await page.goto('/settings/calendar');
  await button(page, 'Spróbuj ponownie').press('Enter');
  await expect(button(page, 'Utwórz link')).toBeFocused();
  await button(page, 'Utwórz link').press('Enter');
  await button(page, 'Wygeneruj nowy').press('Enter');
  // The question repeats the name of the button that raised it, hence the search inside the
  // alertdialog.
  await page.getByRole('alertdialog').getByRole('button', { name: 'Wygeneruj nowy' }).press('Enter');
  await button(page, /^Nowy link jest gotowy/).press('Enter');
  await expect(button(page, 'Wygeneruj nowy')).toBeFocused();
});

test('Enter opens the actions of a message, also of a photo alone', async ({ page, signIn }) => {
  await signIn('kacper');
  await page.getByRole('tab', { name: /^Wiadomości/ }).press('Enter');
  await button(page, /^Zofia Lipka/).press('Enter');
  await attach(page, 'Plik', picture('tablica.png'));
  await send(page);
  // The line below the photo stands for the message.
  const photo = page.getByLabel(/^Ty: 1 zdjęcie, /);
  await expect(photo).toBeVisible();
  const text = page.getByLabel(/^Zofia Lipka: /).last();
  // The same steps for a message with text and for one without: Enter opens the actions, Escape
  // gives the focus back to that message.
  for (const message of [text, photo]) {
    await message.press('Enter');
    await expect(heading(page, 'Wiadomość')).toBeVisible();
    await page.keyboard.press('Escape');
    await expect(message).toBeFocused();
  }
});

test('the messages of a conversation are one stop on the way to the field, which has the focus again after sending', async ({
  page,
  signIn,
}) => {
  await signIn('zofia');
  await page.getByRole('tab', { name: /^Wiadomości/ }).press('Enter');
  await button(page, /^Kacper Wilczek/).press('Enter');
  const focused = page.locator(':focus');
  await expect(focused).toHaveRole('heading');
  const newest = /^Kacper Wilczek: I weź cyrkiel/;
  await expect(page.getByLabel(newest)).toBeVisible();
  // Sets a known place just before the messages, so that a single Tab shows which of them is the
  // stop.
  await button(page, 'Wszystkie przypięte').focus();
  await page.keyboard.press('Tab');
  await expect(focused).toHaveAccessibleName(newest);
  await page.keyboard.press('ArrowUp');
  const older = /^Kacper Wilczek: Dobry humor/;
  await expect(focused).toHaveAccessibleName(older);
  // From an older message Tab goes straight to the attachments and doesn't pass the newest one on
  // the way.
  await page.keyboard.press('Tab');
  await expect(focused).toHaveAccessibleName('Dodaj załącznik');
  // Only the Tab key itself leads to the newest one.
  await page.getByLabel(older).click();
  await expect(focused).toHaveAccessibleName(older);
  await page.keyboard.press('Tab');
  await page.keyboard.press('Tab');
  // Typed to whatever has the focus, so the text arrives only if the two Tabs have led to the
  // field.
  await page.keyboard.type('Mam dwa.');
  await button(page, 'Wyślij').press('Enter');
  await expect(page.getByLabel(/^Ty: Mam dwa/)).toBeVisible();
  // Pressing 'Wyślij' had taken the focus to that button, so finding it in the field proves that
  // the app moved it back.
  await expect(focused).toHaveAccessibleName('Treść wiadomości');
});
