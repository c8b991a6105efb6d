/*
 * Plays whole conversations in a real browser, from sending and reading to channels, pins, muting
 * and words that could not be sent. Each test signs one person in on its own `page`; a second
 * person comes on a page with a separate browser context, which the test closes when done.
 * `school.control` steers the server side: it writes messages as other people, delays or fails
 * chosen requests, and gives back the requests it received. `page.route` does the same between one
 * page and the server, which lets a test hold back a reply. Both have to be set up before the
 * action they are meant for, so the order of the lines matters.
 */
import type { Browser, Page } from '@playwright/test';
import { idOf } from '../school/base/index.ts';
import type { AccountName } from '../school/people/people.ts';
import { comeAlong, expect, test } from './fixtures.ts';
import { attach, picture, send, write } from './hands.ts';

/** Somebody else, at their messages. */
async function another(browser: Browser, person: AccountName): Promise<Page> {
  // The page has a browser context of its own, so the caller ends the visit with
  // `context().close()`, which leaves the first person's page untouched.
  const page = await comeAlong(browser, person);
  await page.getByRole('tab', { name: /^Wiadomości/ }).click();
  return page;
}

test('two people write to each other, and each sees what is new and what was read', async ({
  page,
  browser,
  school,
  signIn,
}) => {
  await signIn('kacper');
  await page.getByRole('tab', { name: /^Wiadomości/ }).click();
  await page.getByRole('button', { name: /^Zofia Lipka/ }).click();

  const other = await another(browser, 'zofia');
  await expect(other.getByRole('button', { name: /^Kacper Wilczek, 2 nieprzeczytane/ })).toBeVisible();

  // The upload is slowed down by two seconds. Without that, the progress bar could be gone before
  // the next lines look for it.
  school.control.fail({ path: '/conversations/*/attachments', waitMs: 2000 });
  await attach(page, 'Galeria', picture('kąt.png'));
  await expect(page.getByRole('progressbar', { name: /^Zdjęcie kąt\.png, wysyłanie \d+ %$/ })).toBeVisible();
  await expect(page.getByLabel(/^Zdjęcie kąt\.png, gotowe/)).toBeVisible();
  await write(page, 'Cześć :)');
  const sent = page.getByLabel(/^Ty: Cześć 🙂\. 1 zdjęcie, \d\d:\d\d$/u);
  await expect(sent).toBeVisible();
  // The tab counts over all conversations, the row only its own. Two messages were unread here and
  // one comes in, which makes 3 in the row, while the tab says 4. Once this conversation is read,
  // 4 - 3 leaves the 1 expected at the end.
  await expect(other.getByRole('tab', { name: 'Wiadomości, 4 nowe' })).toBeVisible();
  await other.getByRole('button', { name: /^Kacper Wilczek, 3 nieprzeczytane, Cześć 🙂/u }).click();
  await expect(other.getByLabel(/^Kacper Wilczek: Cześć 🙂/u)).toBeVisible();
  // Under the last of one's own messages, once it is read.
  await expect(page.getByText('Przeczytane', { exact: true })).toBeVisible();
  await expect(other.getByRole('tab', { name: 'Wiadomości, 1 nowa' })).toBeVisible();
  await other.context().close();
});

test('a picture is looked at closely, also without two fingers', async ({ page, signIn }) => {
  await page.goto(`/messages/${idOf('conversation/kacper-hania')}`);
  await signIn('hania');
  await attach(page, 'Galeria', picture('kąt.png'), picture('bryła.png'));
  // Both uploads have to be finished before sending, since the message is meant to carry two
  // pictures.
  await expect(page.getByLabel(/, gotowe/)).toHaveCount(2);
  await send(page);
  // The Tab key stops only at what has a name.
  await expect(page.locator('[role="log"] [tabindex="0"]:not([role])')).toHaveCount(0);
  // Opening the second of two pictures leaves one to go back to, and the swipe below then leads
  // forward again.
  await page.getByRole('button', { name: 'Zdjęcie 2 z 2' }).click();
  const viewer = page.getByRole('dialog', { name: 'Podgląd zdjęcia' });
  await expect(viewer.getByText('bryła.png')).toBeVisible();
  await viewer.getByRole('button', { name: 'Powiększ' }).click();
  await viewer.getByRole('button', { name: 'Pomniejsz' }).click();
  await viewer.getByRole('button', { name: 'Poprzednie zdjęcie' }).click();
  await expect(viewer.getByText('kąt.png')).toBeVisible();
  // Playwright's own touchscreen can only tap, so the swipe is sent through the DevTools protocol,
  // which ties this test to Chromium.
  const finger = await page.context().newCDPSession(page);
  // Touch is switched on here because this file does not set `hasTouch`.
  await finger.send('Emulation.setTouchEmulationEnabled', { enabled: true });
  // A finger that comes while the page still turns only stops it.
  await expect(async () => {
    // The finger goes down near the right edge and moves left in steps, from 330 to 40, which is
    // 290 pixels. Several moves make it a drag that the viewer can follow, where a single jump
    // might not count as one.
    await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: 330, y: 400 }] });
    for (const x of [300, 260, 200, 140, 80, 40])
      await finger.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x, y: 400 }] });
    // An empty list of points means that no finger is left on the screen, which ends the swipe.
    await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
    // The short timeout gives up on a swipe that turned nothing, so that `toPass` soon tries the
    // whole gesture again.
    await expect(viewer.getByText('bryła.png')).toBeVisible({ timeout: 1000 });
  }).toPass();
  await page.keyboard.press('Escape');
  await expect(viewer).toBeHidden();
});

test('a message is reported once, however often it takes', async ({ page, school, signIn }) => {
  await page.goto(`/messages/${idOf('conversation/oliwia-zofia')}`);
  await signIn('zofia');
  const message = page.getByLabel(/^Oliwia Żuraw: /).last();
  // Holding the message down for 600 ms opens what can be done with it; a plain click would not be
  // held long enough to count on.
  await message.click({ delay: 600 });
  await page.getByRole('button', { name: /^Zgłoś/ }).click();
  await page.getByRole('radio', { name: 'Spam lub oszustwo' }).click();
  // Without `times` a single request fails, so the second press on the same button gets through.
  school.control.fail({ path: '/conversations/*/messages/*/report', status: 503 });
  await page.getByRole('button', { name: 'Wyślij zgłoszenie' }).click();
  await expect(page.getByText('Nie udało się wysłać zgłoszenia. Spróbuj ponownie.')).toBeVisible();
  await page.getByRole('button', { name: 'Wyślij zgłoszenie' }).click();
  await expect(page.getByText('Zgłoszenie wysłane. Administracja szkoły je sprawdzi.')).toBeVisible();
  // The refused request is on record as well, so two reports are expected here.
  const reports = (await school.control.requests()).filter(({ path }) => path.endsWith('/report'));
  expect(reports.map(({ body }) => body)).toEqual([{ reason: 'SPAM' }, { reason: 'SPAM' }]);
  // Both attempts carry the same key. That is how a server can tell a repeated report from a
  // second one, should the first have arrived although its reply said otherwise.
  expect(new Set(reports.map(({ headers }) => headers['idempotency-key'])).size).toBe(1);
});

test('a teacher makes a channel for a course, and sees who has read what they write there', async ({
  page,
  browser,
  school,
  signIn,
}) => {
  await signIn('kacper');
  await page.getByRole('tab', { name: /^Wiadomości/ }).click();
  // Two requests for the courses fail before one is answered. The form has to stay usable
  // meanwhile: it names the failure on the choice itself and offers another try.
  school.control.fail({ path: '/conversations/candidates', status: 500, times: 2 });
  await page.getByRole('button', { name: 'Nowy kanał' }).click();
  await page.getByRole('radio', { name: /^Kurs\. Nie udało się pobrać kursów/ }).click();
  await page.getByRole('button', { name: 'Spróbuj ponownie' }).click();
  await expect(page.getByRole('radio', { name: /^Matematyka/ })).toBeVisible();
  await page.getByRole('button', { name: 'Wstecz' }).click();
  // The channel has no name yet, so this press must only bring up the message about it.
  await page.getByRole('button', { name: 'Utwórz kanał' }).click();
  await expect(page.getByText('Podaj nazwę kanału.')).toBeVisible();
  await page.getByRole('textbox', { name: 'Nazwa kanału' }).fill('Matura 2027');
  await page.getByRole('radio', { name: /^Kurs/ }).click();
  await page.getByRole('radio', { name: /^Matematyka/ }).click();
  // Closing a form that holds input asks first. After "Zostań" the name and the course have to be
  // there still, because the next press on "Utwórz kanał" sends them without filling anything in
  // again.
  await page.getByRole('button', { name: 'Zamknij' }).click();
  await page.getByRole('alertdialog', { name: 'Odrzucić zmiany?' }).getByRole('button', { name: 'Zostań' }).click();
  school.control.fail({ path: '/conversations/groups', status: 500 });
  await page.getByRole('button', { name: 'Utwórz kanał' }).click();
  await expect(page.getByText('Nie udało się utworzyć kanału.')).toBeVisible();
  // A refused creation keeps the form open with what was typed, so pressing once more is all it
  // takes.
  await expect(page.getByRole('textbox', { name: 'Nazwa kanału' })).toHaveValue('Matura 2027');
  await page.getByRole('button', { name: 'Utwórz kanał' }).click();

  await write(page, 'Zaczynamy w poniedziałek.');

  // A student finds it where the teacher writes to them.
  const student = await another(browser, 'zofia');
  await student.getByRole('button', { name: /^Kacper Wilczek, .*Zaczynamy w poniedziałek/ }).click();
  await expect(student.getByLabel(/Zaczynamy w poniedziałek.*ogłoszenie z kanału Matura 2027/)).toBeVisible();
  await student.context().close();
  // One person has read it, out of however many the channel has. `\s` also accepts a non-breaking
  // space between the words. The student's page is closed by now, so the count cannot depend on
  // their still being there.
  await expect(page.getByText(/^1\sz\s\d+$/)).toBeVisible();
  await page.getByRole('button', { name: 'Kto przeczytał' }).click();
  const reads = page.getByRole('dialog', { name: 'Kto przeczytał' });
  await expect(reads.getByText('Przeczytali · 1')).toBeVisible();
  await expect(reads.getByText('Zofia Lipka')).toBeVisible();
});

test('a channel keeps what is pinned, gets another name, and is archived and brought back', async ({
  page,
  school,
  signIn,
}) => {
  await page.goto(`/messages/${idOf('conversation/matematyka')}`);
  await signIn('kacper');
  await page.getByLabel(/^Ty: Na najbliższych/).click({ delay: 600 });
  // This request is made to fail with `cut: 'after'`, yet the message has to turn up as pinned all
  // the same.
  school.control.fail({ path: '/conversations/*/messages/*/pin', cut: 'after' });
  await page.getByRole('button', { name: /^Przypnij/ }).click();
  // One message was pinned before, so the new one makes two. The bar shows the first, and this
  // button moves it on to the second.
  await page.getByRole('button', { name: 'Następna przypięta, 1 z 2' }).click();
  await expect(page.getByRole('button', { name: /^Przypięta wiadomość 2 z 2: Na najbliższych/ })).toBeVisible();
  await page.getByRole('button', { name: 'Wszystkie przypięte' }).click();
  const pins = page.getByRole('dialog', { name: 'Przypięte' });
  // With two pins, moving the last one up puts it first. It is done by keyboard, because the
  // checks that follow are about where the focus goes.
  await pins.getByRole('button', { name: 'Przesuń wyżej' }).last().press('Enter');
  await expect(pins.getByRole('button', { name: /: Na najbliższych/ }).first()).toBeVisible();
  // The button that was pressed is of no more use there.
  await expect(pins.locator(':focus')).toHaveCount(1);
  // The pin is now at the top and cannot go higher. Tab has to reach "Przesuń niżej" of that same
  // first row, which shows that the focus stayed with the pin that was moved and did not fall back
  // to the start of the page.
  await page.keyboard.press('Tab');
  await expect(pins.getByRole('button', { name: 'Przesuń niżej' }).first()).toBeFocused();
  await page.keyboard.press('Escape');
  // A locator is looked up again at each use, so this one still works after the channel has got
  // its new name.
  const options = page.getByRole('button', { name: 'Opcje rozmowy' });
  await options.click();
  await page.getByRole('button', { name: 'Zmień nazwę' }).click();
  await page.getByRole('textbox', { name: 'Nazwa kanału' }).fill(' Mistrzowie ułamków ');
  await page.getByRole('button', { name: 'Zapisz' }).click();
  await expect(page.getByRole('heading', { name: 'Mistrzowie ułamków' })).toBeVisible();
  await options.click();
  await page.getByRole('button', { name: /^Archiwizuj/ }).click();
  await expect(page.getByText('Kanał jest zarchiwizowany. Nowych wiadomości nie wyślesz.')).toBeVisible();
  const bringBack = page.getByRole('button', { name: 'Przywróć z archiwum' });
  // The address alone also fits requests that only read the channel. Naming the method limits the
  // failure to the change.
  school.control.fail({ path: '/conversations/*', method: 'PATCH', status: 500 });
  await bringBack.click();
  await expect(page.getByText('Nie udało się przywrócić kanału.')).toBeVisible();
  await bringBack.click();
  await expect(page.getByLabel('Treść wiadomości')).toBeVisible();
});

test('the reply to what was pressed for one message leaves the next one alone', async ({ page, school, signIn }) => {
  await page.goto(`/messages/${idOf('conversation/kacper-hania')}`);
  await signIn('kacper');
  school.control.write('hania', 'kacper', 'Mam pytanie.', 'Już wiem!');
  const open = (text: RegExp) => page.getByLabel(text).click({ delay: 600 });
  const sheet = page.getByRole('dialog', { name: 'Wiadomość', exact: true });
  // The first round has the pin refused, the second lets it through. The same message can be used
  // twice because the refusal left it unpinned.
  for (const status of [409, undefined]) {
    // The reply takes 1.5 seconds, which leaves time to close the sheet of the first message and
    // open that of the second before it arrives.
    school.control.fail({ path: '/conversations/*/messages/*/pin', waitMs: 1500, status });
    await open(/: Mam pytanie\./);
    await sheet.getByRole('button', { name: /^Przypnij/ }).click();
    await page.keyboard.press('Escape');
    await open(/: Już wiem!/);
    // The outcome is told in words that name the pin, since the sheet now open belongs to another
    // message and a general "change not saved" would seem to be about that one.
    const told = status ? 'Nie udało się przypiąć wiadomości.' : 'Wiadomość przypięta.';
    await expect(page.getByText(told).first()).toBeVisible();
    await expect(page.getByText('Nie udało się zapisać zmiany.')).toHaveCount(0);
    // The late reply must neither close the second sheet nor put the first message back into it.
    await expect(sheet.getByText('Już wiem!')).toBeVisible();
    // The sheet has to be closed, or it would lie over the message that the next round holds down.
    await page.keyboard.press('Escape');
  }
});

async function chooseOption(page: Page, name: RegExp) {
  await page.getByRole('button', { name: 'Opcje rozmowy' }).click();
  await page.getByRole('button', { name }).click();
}

test('the reply to an earlier change does not bring back what a colleague has changed since', async ({
  page,
  browser,
  signIn,
}) => {
  await signIn('kacper');
  const colleague = await another(browser, 'jadwiga');
  await page.getByRole('tab', { name: /^Wiadomości/ }).click();
  for (const one of [page, colleague]) await one.getByRole('button', { name: /^Wycieczka do planetarium/ }).click();

  // The promise works as a gate: the held reply waits for it, and `answer` opens it further down.
  const { promise: isArchived, resolve: answer } = Promise.withResolvers<void>();
  // In this pattern `*` does not reach across a slash, so requests for the messages inside a
  // conversation pass by untouched.
  await page.route('**/conversations/*', async (route) => {
    if (route.request().method() !== 'PATCH') return route.continue();
    // The request goes to the server at once and only its reply is kept back. The new name is
    // therefore in force for everybody, while this page still waits to hear so. The reply kept
    // here describes the channel as it was before archiving.
    const response = await route.fetch();
    await isArchived;
    await route.fulfill({ response });
  });
  await chooseOption(page, /^Zmień nazwę/);
  await page.getByRole('textbox', { name: 'Nazwa kanału' }).fill('Wycieczka do gwiazd');
  await page.getByRole('button', { name: 'Zapisz' }).click();
  // Seeing the new name on the colleague's page proves that the server has made the change. Only
  // then is archiving certain to be the later of the two.
  await expect(colleague.getByRole('heading', { name: /^Wycieczka do gwiazd/ })).toBeVisible();
  await chooseOption(colleague, /^Archiwizuj/);
  const note = page.getByText('Kanał jest zarchiwizowany. Nowych wiadomości nie wyślesz.');
  // The page has to learn of the archiving by another way than the reply it waits for, and before
  // that reply is let go.
  await expect(note).toBeVisible();
  // The field might come back for a moment only, between two looks of the test. The observer runs
  // in the page after each change to its elements and leaves a mark on the body, which stays even
  // if the field is gone again.
  await page.evaluate(() => {
    const look = new MutationObserver(() => {
      if (document.querySelector('textarea')) document.body.dataset.reopened = '';
    });
    look.observe(document.body, { childList: true, subtree: true });
  });
  answer();
  // The dialog closes once the late reply has been dealt with. Checking for the mark before that
  // would prove nothing.
  await expect(page.getByRole('textbox', { name: 'Nazwa kanału' })).toBeHidden();
  await expect(note).toBeVisible();
  await expect(page.locator('[data-reopened]')).toHaveCount(0);
  await colleague.context().close();
});

test('each press on "Wycisz" counts, and the last choice stays', async ({ page, school, signIn }) => {
  await page.goto(`/messages/${idOf('conversation/kacper-zofia')}`);
  await signIn('kacper');
  await page.getByRole('button', { name: 'Opcje rozmowy' }).click();
  // Each of the three replies is slowed down, so a later press can come while an earlier choice is
  // still on its way.
  school.control.fail({ path: '/conversations/*/mute', waitMs: 700, times: 3 });
  // Each label is what the button says after the press before it, so the loop goes on only when
  // the button has changed. Muted, unmuted, muted: the last choice is muted.
  for (const label of [/^Wycisz/, /^Włącz powiadomienia/, /^Wycisz/]) {
    await page.getByRole('button', { name: label }).press('Enter');
  }
  const choices = async () => (await school.control.requests()).filter(({ path }) => path.endsWith('/mute'));
  // Three presses have to arrive as three requests; none may be dropped or merged with another.
  await expect.poll(async () => (await choices()).map(({ body }) => body)).toHaveLength(3);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('heading', { name: /Wyciszona$/ })).toBeVisible();
  // After a reload the heading can no longer rest on what the page held in memory, so it shows
  // whether the choice was really kept.
  await page.reload();
  await expect(page.getByRole('heading', { name: /Wyciszona$/ })).toBeVisible();
});

test('whoever closes a lesson before the conversation with its teacher opens is not taken there', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('zofia');
  await page.getByRole('button', { name: /^Najbliższa lekcja, / }).click();
  // The delay of one second makes sure that Escape is pressed before the conversation is there.
  school.control.fail({ path: '/conversations', method: 'POST', waitMs: 1000 });
  // The wait starts before the click, since a response that arrives earlier than the wait would be
  // missed. `endsWith` keeps out requests for single conversations.
  const opened = page.waitForResponse(
    (response) => response.url().endsWith('/conversations') && response.request().method() === 'POST',
  );
  await page.getByRole('button', { name: /^Napisz do nauczyciela/ }).click();
  await page.keyboard.press('Escape');
  // Only once the reply is in can it lead anywhere, so the check makes sense from here on.
  await opened;
  // The lesson can be opened again only from the view the person was in. Had the late reply taken
  // them to the conversation, this button would not be found.
  await page.getByRole('button', { name: /^Najbliższa lekcja, / }).click();
  await expect(page.getByRole('button', { name: /^Napisz do nauczyciela/ })).toBeVisible();
});

/**
 * Both ends are included: `tasks(121, 180)` gives 60 messages, and `tasks(181, 181)` gives one.
 */
const tasks = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => `Zadanie ${first + index}`);

/** The numbers of the messages in view, as they are read out. */
const numbersIn = (page: Page) =>
  page.evaluate(() =>
    [...document.querySelectorAll('[aria-label*=": Zadanie "]')]
      .map((row) => ({ box: row.getBoundingClientRect(), label: row.getAttribute('aria-label')! }))
      .filter(({ box }) => box.bottom > 0 && box.top < innerHeight)
      .map(({ label }) => Number(/Zadanie (\d+)/.exec(label)![1])),
  );

test('a long thread is read back while new messages come: each is there once, and read once it is looked at', async ({
  page,
  school,
  signIn,
}) => {
  // The messages are written before the page opens, so the thread has a long past to load from the
  // start.
  school.control.write('kacper', 'hania', ...tasks(1, 120));
  const conversation = idOf('conversation/kacper-hania');
  await page.goto(`/messages/${conversation}`);
  await signIn('hania');
  await expect(page.getByLabel(/: Zadanie 120, /)).toBeVisible();

  // The refused message gets a "Usuń" button. Removing it must leave the thread at its foot, with
  // the focus back in the field.
  school.control.fail({ path: `/conversations/${conversation}/messages`, method: 'POST', status: 409 });
  await write(page, 'Które?');
  await page.getByRole('button', { name: 'Usuń', exact: true }).click();
  await expect(page.getByText('Które?')).toBeHidden();
  await expect(page.getByLabel('Treść wiadomości')).toBeFocused();
  await expect(page.getByLabel(/: Zadanie 120, /)).toBeInViewport({ ratio: 1 });
  // If 113 is the first number in view, `tasks(113, 120)` has eight entries and the expected list
  // runs from 113 to 120. A gap, a repeated message or a wrong order would each break the match.
  const inView = await numbersIn(page);
  expect(inView).toEqual(tasks(inView[0]!, 120).map((_, index) => inView[0]! + index));

  // The cursor of each request for a further page is noted, also when the request is then cut off,
  // so that the attempts can be compared.
  const cursors: (string | null)[] = [];
  let isCutOff = true;
  await page.route(/\/messages\?.*cursor=/, (route) => {
    cursors.push(new URL(route.request().url()).searchParams.get('cursor'));
    return isCutOff ? route.abort() : route.continue();
  });
  // Once a message was taken out, the list leads to its foot a moment later. Nobody scrolls as soon as a test does.
  await page.waitForTimeout(700);
  // The wheel acts on whatever lies under the pointer, so the pointer has to be over the list
  // first.
  await page.getByLabel(/: Zadanie 119, /).hover();
  // Older messages arrive in pages, so one turn of the wheel may not get there. The wheel is
  // turned again about every 100 ms until the condition holds; a negative `y` goes back towards
  // older messages.
  const scrollUntil = (y: number, isThere: () => Promise<boolean>) =>
    expect(async () => {
      await page.mouse.wheel(0, y);
      expect(await isThere()).toBe(true);
    }).toPass({ intervals: [100] });
  const again = page.getByRole('button', { name: 'Nie udało się. Spróbuj ponownie' });
  await scrollUntil(-3000, () => again.isVisible());
  // The list may still be moving, which has it tried again too.
  await again.click({ trial: true });
  // The way is opened only after the trial, which checks that the button can be pressed without
  // pressing it. Opened sooner, the list might load by itself and take the button away.
  isCutOff = false;
  await again.click();
  await scrollUntil(-500, async () => (await numbersIn(page))[0]! < 60);
  // The second attempt has to ask for the same page as the first. A cursor that moved on after the
  // failure would leave a hole in the thread.
  expect(cursors[1]).toBe(cursors[0]);

  // Whoever reads back keeps the place, though more come than are fetched at once.
  const place = page.getByLabel(new RegExp(`: Zadanie ${(await numbersIn(page))[5]}, `));
  school.control.write('kacper', 'hania', ...tasks(121, 180));
  // Counts the times this page has reported the conversation as read, so the test can wait for
  // reports instead of guessing a time.
  const reads = async () => (await school.control.requests(`/conversations/${conversation}/read`)).length;
  await expect.poll(reads).toBeGreaterThan(1);
  await expect(place).toBeVisible();

  await page.getByRole('tab', { name: /^Dziś/ }).click();
  const messages = page.getByRole('tab', { name: /^Wiadomości/ });
  // The one still new belongs to another conversation: it is left over again after this thread has
  // been opened below.
  await expect(messages).toHaveAccessibleName('Wiadomości, 1 nowa');
  school.control.write('kacper', 'hania', ...tasks(181, 181));
  // With another view open, the new message counts as unread, so 1 becomes 2. Going back to the
  // thread is what reads it and brings the count down to 1.
  await expect(messages).toHaveAccessibleName('Wiadomości, 2 nowe');
  await messages.click();
  await expect(messages).toHaveAccessibleName('Wiadomości, 1 nowa');

  // The set lives outside the retries, so numbers missed on one way through the thread can be
  // added on the next.
  const seen = new Set<number>();
  const look = async () => {
    const numbers = await numbersIn(page);
    // The numbers in view have to follow each other without a gap or a repeat at each look, for
    // instance 57, 58, 59. This is checked while scrolling, where newly loaded pages are joined to
    // the old ones.
    expect(numbers).toEqual(numbers.map((_, index) => numbers[0]! + index));
    numbers.forEach((number) => seen.add(number));
    return numbers;
  };
  // The click on the tab left the pointer there, and the wheel needs it over the messages again.
  await page.mouse.move(200, 400);
  // A busy browser may scroll past some between two looks. What is there is seen the next time.
  await expect(async () => {
    await scrollUntil(-400, async () => (await look())[0] === 1);
    await scrollUntil(400, async () => (await look()).at(-1) === 181);
    // The thread holds 120, then 60, then 1 message, which makes 181. As a set counts a number
    // once, this size means that each has been in view.
    expect(seen.size).toBe(181);
  }).toPass();
});

test('what somebody was writing where nobody can write any more can still be read, and thrown away', async ({
  page,
  browser,
  signIn,
}) => {
  await signIn('kacper');
  const colleague = await comeAlong(browser, 'jadwiga');
  // Both have the same channel open, so what the colleague does to it reaches somebody who is in
  // the middle of writing.
  for (const one of [page, colleague]) {
    await one.getByRole('tab', { name: /^Wiadomości/ }).click();
    await one.getByRole('button', { name: /^Wycieczka do planetarium/ }).click();
  }
  const field = page.getByLabel('Treść wiadomości');
  await field.fill('Kto bierze mapę nieba?');
  await attach(page, 'Galeria', picture('niebo.png'));
  await expect(page.getByLabel(/niebo\.png, gotowe/)).toBeVisible();
  await colleague.getByRole('button', { name: 'Opcje rozmowy' }).click();
  await colleague.getByRole('button', { name: /^Archiwizuj/ }).click();
  // The field goes away without a reload, yet what was in it has to remain readable, and its
  // picture can still be taken out.
  await expect(field).toBeHidden();
  await expect(page.getByText('Kto bierze mapę nieba?')).toBeVisible();
  await page.getByRole('button', { name: 'Usuń niebo.png' }).click();
  await colleague.getByRole('button', { name: 'Przywróć z archiwum' }).click();
  // Bringing the channel back returns the words to the field, where they can be edited again.
  await expect(field).toHaveValue('Kto bierze mapę nieba?');

  // Only sending fails; reading the messages goes on, so the conversation itself keeps working.
  await page.route('**/conversations/*/messages', (route) =>
    route.request().method() === 'POST' ? route.fulfill({ status: 503 }) : route.continue(),
  );
  // Three texts are left over in the end: the old draft sent here and the next one, both refused,
  // and a third that stays in the field. Each has to survive the loss of access.
  await page.getByRole('button', { name: 'Wyślij', exact: true }).click();
  await write(page, 'Kto lunetę?');
  await field.fill('Ja wezmę lornetkę.');
  await colleague.getByRole('button', { name: 'Opcje rozmowy' }).click();
  await colleague.getByRole('button', { name: /^Członkowie/ }).click();
  await colleague.getByRole('button', { name: 'Usuń: Kacper Wilczek' }).click();
  // The members each have a button such as "Usuń: Kacper Wilczek". The expression leaves out names
  // with a colon after the word and so finds the button that confirms the removal.
  await colleague.getByRole('button', { name: /^Usuń(?!:)/ }).click();
  await expect(page.getByRole('button', { name: 'Wróć do listy' })).toBeVisible();
  await colleague.context().close();

  // No list leads there any more, so whoever comes back is asked.
  await page.unrouteAll();
  // Loading the app anew shows that the three texts do not live only in the memory of the page.
  await page.goto('/');
  const told = page.getByRole('alertdialog', { name: 'Nie wysłano wiadomości' });
  await expect(told.getByText('Nie masz już dostępu do tej rozmowy.')).toBeVisible();
  await told.getByRole('button', { name: 'Pokaż' }).click();
  const words = ['Kto bierze mapę nieba?', 'Kto lunetę?', 'Ja wezmę lornetkę.'];
  for (const text of words) await expect(page.getByText(text).last()).toBeVisible();
  // Whoever leaves them there finds them again.
  await page.getByRole('button', { name: 'Wróć do listy' }).click();
  // Kept as a locator because it is used twice: to open the entry now, and to see it gone at the
  // end.
  const row = page.getByRole('button', { name: /^Nie wysłano wiadomości/ });
  await row.click();
  await page.getByRole('button', { name: 'Usuń', exact: true }).click();
  await expect(page.getByText('Ja wezmę lornetkę.')).toHaveCount(0);
  await page.getByRole('button', { name: 'Wróć do listy' }).click();
  // The list has to be there before the entry can be missed in it. Without this line the check
  // below would also pass while nothing is drawn yet.
  await expect(page.getByRole('button', { name: /^Zofia Lipka/ })).toBeVisible();
  await expect(row).toBeHidden();
});

test('what somebody typed before they could know that these are announcements can be read, and thrown away', async ({
  page,
  signIn,
}) => {
  const id = idOf('conversation/ogloszenia');
  // Holds the requests back until something has been typed; `load` lets them go.
  const { promise: isTyped, resolve: load } = Promise.withResolvers<void>();
  // Covers the list of conversations and this one conversation, with or without a query. Longer
  // addresses, such as that of its messages, do not match and are not held.
  await page.route(new RegExp(`/conversations(/${id})?(\\?|$)`), async (route) => {
    await isTyped;
    await route.continue();
  });
  await page.goto(`/messages/${id}`);
  await signIn('zofia');
  // The page does not know yet that nobody but the school writes here, so it still offers the
  // field.
  await page.getByLabel('Treść wiadomości').fill('Będzie sernik?');
  load();
  await expect(page.getByText(/^Tu szkoła publikuje ogłoszenia/)).toBeVisible();
  // Once that is known the field makes way for the notice, but the words typed into it must not
  // vanish with it.
  await expect(page.getByText('Będzie sernik?')).toBeVisible();
  await page.getByRole('button', { name: 'Usuń', exact: true }).click();
  await expect(page.getByText('Będzie sernik?')).toBeHidden();
});
