/*
 * Drives one conversation in a real browser and checks what its messages page does when sending,
 * reading or uploading goes wrong. The tests start signed in on that conversation and then disturb
 * it in one of two places: in the browser, by going offline or intercepting requests, or in the
 * school itself, through its control object. They then compare two views of the outcome, the text
 * on screen and the school's own log of requests. Since sending goes on in the background, the log
 * is mostly polled until it holds what is expected.
 */
import type { Page } from '@playwright/test';
import { idOf } from '../school/base/index.ts';
import type { DemoSchool } from '../school/school.ts';
import { expect, test } from './fixtures.ts';
import { attach, picture, send, write } from './hands.ts';

const conversation = idOf('conversation/kacper-zofia');
const path = `/conversations/${conversation}/messages`;
/** The last message, as it is read out. */
const last = /^(Ty|Kacper Wilczek): I weź cyrkiel/;

/**
 * Lists the POSTs that reached the school, refused ones included, so a retried message appears
 * twice. Requests aborted in the browser never get this far.
 */
const sent = (school: DemoSchool) => school.control.requests(path, 'POST');

/** The last one in the thread. */
const pictureIn = (page: Page) => page.getByRole('button', { name: 'Zdjęcie', exact: true }).locator('img').last();

test.beforeEach(async ({ page, signIn }) => {
  await page.goto(`/messages/${conversation}`);
  await signIn('kacper');
});

test('the last message stays in view while what one writes takes its room', async ({ page }) => {
  await expect(page.getByRole('button', { name: /^Przypięta wiadomość 1 z 11/ })).toBeVisible();
  await expect(page.getByLabel(last)).toBeInViewport({ ratio: 1 });
  // Five lines of text and a picture make the field taller and leave less room for the thread. A
  // ratio of 1 asks for the whole last message to be visible, not just an edge of it.
  await page.getByLabel('Treść wiadomości').fill('Plan:\n1. Walec\n2. Stożek\n3. Kula\n4. Obiad');
  await attach(page, 'Galeria', picture('bryły.png'));
  await expect(page.getByLabel(/bryły\.png, gotowe/)).toBeVisible();
  await expect(page.getByLabel(last)).toBeInViewport({ ratio: 1 });
});

test('what a message changes is read once', async ({ page, school }) => {
  await expect(page.getByLabel(last)).toBeVisible();
  // That it was opened is told to the school, and read again too.
  await page.waitForTimeout(1000);
  const reads = async () => (await school.control.requests(path, 'GET')).length;
  // The pause above lets the reads caused by opening settle; a late one would otherwise be counted
  // as caused by the message.
  const before = await reads();
  await write(page, 'Przyjdę.');
  await expect.poll(reads).toBeGreaterThan(before);
  // The poll ends at the first new read, so this second gives a surplus one time to show up. With
  // 3 reads before, 4 passes here and 5 fails.
  await page.waitForTimeout(1000);
  expect(await reads()).toBe(before + 1);
});

test('messages written without a connection, or to a school in trouble, go out by themselves in their order', async ({
  page,
  context,
  school,
}) => {
  await expect(page.getByLabel(last)).toBeVisible();
  await context.setOffline(true);
  await write(page, 'Nie.');
  await write(page, 'Tak, przyjdę.');
  await expect(page.getByText('Brak połączenia. Spróbuj ponownie.')).toHaveCount(2);
  await context.setOffline(false);
  // Nothing is clicked in between: being online again has to be enough to send both.
  await expect(page.getByText('Brak połączenia. Spróbuj ponownie.')).toHaveCount(0);
  await expect
    .poll(async () => (await sent(school)).map(({ body }) => body))
    .toEqual([{ body: 'Nie.' }, { body: 'Tak, przyjdę.' }]);
  await expect(page.getByText('Tak, przyjdę.', { exact: true })).toHaveCount(1);

  // The log still holds the two messages from above, hence the slice(2). The 502 hits the first
  // POST, so its text is logged twice, and the second message must wait until that retry is
  // through.
  school.control.fail({ path, method: 'POST', status: 502 });
  await write(page, 'O piątej?');
  await write(page, 'Nie, o szóstej.');
  await expect
    .poll(async () => (await sent(school)).slice(2).map(({ body }) => body))
    .toEqual([{ body: 'O piątej?' }, { body: 'O piątej?' }, { body: 'Nie, o szóstej.' }]);
});

test('a refused message is told wherever its writer is, and comes back into the field', async ({ page, school }) => {
  // The refusal is held back for a second, which leaves time to go back to the list before it
  // arrives. Unlike the 502 above, a 400 leaves the message with its writer to correct.
  school.control.fail({ path, method: 'POST', status: 400, waitMs: 1000 });
  await write(page, 'Nie da się?');
  await page.getByRole('button', { name: 'Wstecz' }).click();
  await expect(page.getByRole('button', { name: 'Nie wysłano wiadomości. Zofia Lipka' })).toBeVisible();
  await page.getByRole('button', { name: /^Zofia Lipka/ }).click();
  await page.getByRole('button', { name: 'Popraw' }).click();
  await expect(page.getByLabel('Treść wiadomości')).toHaveValue('Nie da się?');
  await expect(page.getByLabel('Treść wiadomości')).toBeFocused();
  await write(page, 'Da się.');
  await expect(page.getByLabel(/^Ty: Da się/)).toBeVisible();
  await expect(page.getByText('Nie wysłano', { exact: true })).toBeHidden();
});

test('a refused message whose pictures have no room in the field stays whole', async ({ page, school }) => {
  school.control.fail({ path, method: 'POST', status: 400 });
  await attach(page, 'Galeria', ...['a.png', 'b.png', 'c.png'].map(picture));
  await expect(page.getByLabel(/\.png, gotowe/)).toHaveCount(3);
  await send(page);
  await expect(page.getByText('Nie wysłano', { exact: true })).toBeVisible();
  await attach(page, 'Galeria', ...['d.png', 'e.png', 'f.png'].map(picture));
  // Still three, as the refused message keeps its own pictures outside the field.
  await expect(page.getByLabel(/\.png, gotowe/)).toHaveCount(3);
  const correct = page.getByRole('button', { name: 'Popraw' });
  await correct.click();
  await expect(page.getByText('Możesz dołączyć najwyżej 5 plików.')).toBeVisible();
  // Three pictures in the field and three in the message make 6, over the limit of 5. Without
  // d.png it is 2 + 3 = 5, and the same button works.
  await page.getByRole('button', { name: 'Usuń d.png' }).click();
  await correct.click();
  await expect(page.getByLabel(/\.png, gotowe/)).toHaveCount(5);
  await expect(page.getByText('Możesz dołączyć najwyżej 5 plików.')).toBeHidden();
});

test('a message sent before its conversation could be read stays in view, and is there once', async ({
  page,
  school,
}) => {
  let isDown = true;
  let reads = 0;
  // Matches the reads, which carry a query after the path. The POST has none, so it gets through
  // while reading is down.
  await page.route(`**${path}?*`, (route) => {
    reads++;
    return isDown ? route.abort() : route.continue();
  });
  await page.reload();
  await expect(page.getByText('Nie udało się pobrać wiadomości.')).toBeVisible();
  await write(page, 'Już jestem.');
  await expect.poll(async () => (await sent(school)).length).toBe(1);
  // The conversation is read again once the message is there, and after a second once more.
  const readsBefore = reads;
  // Waits for at least two further reads: with 4 so far, it goes on until there are 6. Both are
  // aborted, and the message must outlast them.
  await expect.poll(() => reads).toBeGreaterThan(readsBefore + 1);
  const message = page.getByText('Już jestem.', { exact: true });
  await expect(page.getByText('Nie udało się pobrać wiadomości.')).toBeVisible();
  await expect(message).toBeVisible();
  isDown = false;
  await page.getByRole('button', { name: 'Spróbuj ponownie' }).click();
  await expect(page.getByLabel(last)).toBeVisible();
  // The school's copy has now been read as well, and must replace the one kept on the page rather
  // than join it.
  await expect(message).toHaveCount(1);
});

test('a message with a picture whose page was reloaded after the school had it exists once', async ({
  page,
  school,
}) => {
  await attach(page, 'Galeria', picture('kąt.png'));
  await expect(page.getByLabel(/kąt.png, gotowe/)).toBeVisible();

  const { promise: stored, resolve: reload } = Promise.withResolvers<void>();
  let isHeld = false;
  await page.route(`**${path}`, async (route) => {
    if (isHeld || route.request().method() !== 'POST') return route.continue();
    isHeld = true;
    // Passes the first POST on to the school but never hands the answer to the page, which
    // therefore can't know that the message was stored. Later POSTs go straight through, as isHeld
    // is set before the wait.
    await route.fetch();
    reload();
  });
  await write(page, 'Tu jest kąt prosty.');
  await stored;
  await page.reload();

  const sentPicture = pictureIn(page);
  await expect(sentPicture).toBeVisible();
  await expect.poll(async () => (await sent(school)).length).toBeGreaterThan(1);
  // One key across all the POSTs is what lets the resent message be recognised as the same one.
  expect(new Set((await sent(school)).map(({ headers }) => headers['idempotency-key'])).size).toBe(1);
  await expect(page.getByText('Brak połączenia. Spróbuj ponownie.')).toHaveCount(0);
  await expect(page.getByText('Tu jest kąt prosty.', { exact: true })).toHaveCount(1);
  // A broken image has a naturalWidth of 0, so this shows that the picture really loaded.
  await expect(sentPicture).toHaveJSProperty('naturalWidth', 480);
});

test('a picture that never went up is kept with its message, and goes out after a reload', async ({ page, school }) => {
  const uploads = `**/conversations/${conversation}/attachments`;
  let isDown = true;
  await page.route(uploads, (route) => (isDown ? route.abort() : route.continue()));
  await attach(page, 'Galeria', picture('bryła.png'));
  await expect(page.getByLabel(/bryła.png, nie wysłano/)).toBeVisible();
  await write(page, 'To jest prostopadłościan.');
  await expect(page.getByText('Brak połączenia. Spróbuj ponownie.')).toBeVisible();
  // Only uploads are blocked, so an empty log means that the message itself waits for its picture.
  expect(await sent(school)).toEqual([]);
  // The school has neither text nor picture yet, so whatever appears after this must have been
  // kept in the browser. The route outlives the reload.
  await page.reload();
  isDown = false;
  await expect(pictureIn(page)).toHaveJSProperty('naturalWidth', 480);
  await expect.poll(async () => (await sent(school)).length).toBe(1);
  await expect(page.getByText('To jest prostopadłościan.', { exact: true })).toHaveCount(1);
  await expect(page.getByText('Brak połączenia. Spróbuj ponownie.')).toHaveCount(0);
});

test('in a full school the text goes out alone, and its file follows once there is room', async ({ page, school }) => {
  school.control.setStorageLimit(0);
  await attach(page, 'Plik', { name: 'bryły.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') });
  await expect(page.getByText('Pliki są chwilowo zablokowane.')).toBeVisible();
  await write(page, 'Zadania wyślę później.');
  await expect(page.getByLabel(/^Ty: Zadania wyślę później/)).toBeVisible();
  // The body holds the text and nothing about a file, which stays behind in the field.
  await expect
    .poll(async () => (await sent(school)).map(({ body }) => body))
    .toEqual([{ body: 'Zadania wyślę później.' }]);

  school.control.setStorageLimit(1e9);
  await page.getByRole('button', { name: 'Ponów wysyłanie bryły.pdf' }).click();
  await expect(page.getByLabel(/bryły\.pdf, gotowe/)).toBeVisible();
  await expect(page.getByText('Pliki są chwilowo zablokowane.')).toBeHidden();
  const uploads = await school.control.requests(`/conversations/${conversation}/attachments`, 'POST');
  const keys = uploads.map(({ headers }) => headers['idempotency-key']);
  // Exactly two uploads, the one turned away for lack of room and the retry, under the same key.
  expect(keys).toEqual([keys[0], keys[0]]);
  await send(page);
  await expect(page.getByRole('button', { name: /^Plik bryły\.pdf/ })).toBeVisible();
});

test('what somebody has not sent leaves with them', async ({ page, school, signIn }) => {
  await page.route(`**${path}`, (route) => (route.request().method() === 'POST' ? route.abort() : route.continue()));
  await write(page, 'Tylko dla Zosi.');
  await expect(page.getByText('Brak połączenia. Spróbuj ponownie.')).toBeVisible();
  await page.getByRole('tab', { name: 'Ty' }).click();
  await page.getByRole('button', { name: 'Wyloguj' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Wyloguj' }).click();
  await expect(page.getByRole('button', { name: 'Zaloguj się' })).toBeVisible();
  // With the block gone, a message left over from the first account could now reach the school,
  // and would show in the log below.
  await page.unroute(`**${path}`);
  await page.goto(`/messages/${conversation}`);
  await signIn('zofia');
  // Waits for the thread to load; on a still empty page the count of 0 below would prove nothing.
  await expect(page.getByLabel(last)).toBeVisible();
  await expect(page.getByText('Tylko dla Zosi.', { exact: true })).toHaveCount(0);
  expect(await sent(school)).toEqual([]);
});
