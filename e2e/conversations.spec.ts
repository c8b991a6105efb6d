import { idOf } from '../school/base/index.ts';
import { comeAlong, expect, test } from './fixtures.ts';

test('two people write to each other, and each sees what is new and what was read', async ({
  page,
  browser,
  signIn,
}) => {
  await signIn('kacper');
  await page.getByRole('tab', { name: /^Wiadomości/ }).click();
  await page.getByRole('button', { name: /^Zofia Lipka/ }).click();

  const other = await comeAlong(browser, 'zofia');
  await other.getByRole('tab', { name: /^Wiadomości/ }).click();
  await expect(other.getByRole('button', { name: /^Kacper Wilczek, 2 nieprzeczytane/ })).toBeVisible();

  await page.getByLabel('Treść wiadomości').fill('Weź też gumkę.');
  await page.getByRole('button', { name: 'Wyślij', exact: true }).click();
  const sent = page.getByLabel(/^Ty: Weź też gumkę\., \d\d:\d\d$/);
  await expect(sent).toBeVisible();
  await other.getByRole('button', { name: /^Kacper Wilczek, 3 nieprzeczytane, Weź też gumkę/ }).click();
  await expect(other.getByLabel(/^Kacper Wilczek: Weź też gumkę/)).toBeVisible();
  // Under the last of one's own messages, once it is read.
  await expect(sent.locator('..').getByText('Przeczytane')).toBeVisible();
  await other.context().close();
});

test('a message is reported once, however often it takes', async ({ page, school, signIn }) => {
  await page.goto(`/messages/${idOf('conversation/oliwia-zofia')}`);
  await signIn('zofia');
  const message = page.getByLabel(/^Oliwia Żuraw: /).last();
  await message.click({ delay: 600 });
  await page.getByRole('button', { name: /^Zgłoś/ }).click();
  await page.getByRole('radio', { name: 'Spam lub oszustwo' }).click();
  school.control.fail({ path: '/conversations/*/messages/*/report', status: 503 });
  await page.getByRole('button', { name: 'Wyślij zgłoszenie' }).click();
  await expect(page.getByText('Nie udało się wysłać zgłoszenia. Spróbuj ponownie.')).toBeVisible();
  await page.getByRole('button', { name: 'Wyślij zgłoszenie' }).click();
  await expect(page.getByText('Zgłoszenie wysłane. Administracja szkoły je sprawdzi.')).toBeVisible();
  const reports = (await school.control.requests()).filter(({ path }) => path.endsWith('/report'));
  expect(reports.map(({ body }) => body)).toEqual([{ reason: 'SPAM' }, { reason: 'SPAM' }]);
  expect(new Set(reports.map(({ headers }) => headers['idempotency-key'])).size).toBe(1);
});

test('a teacher makes a channel for a course, writes, pins, sees who reads, and archives it', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('kacper');
  await page.getByRole('tab', { name: /^Wiadomości/ }).click();
  await page.getByRole('button', { name: 'Nowy kanał' }).click();
  await page.getByRole('button', { name: 'Utwórz kanał' }).click();
  await expect(page.getByText('Podaj nazwę kanału.')).toBeVisible();
  await page.getByRole('textbox', { name: 'Nazwa kanału' }).fill('Matura 2027');
  await page.getByRole('radio', { name: /^Moi kursanci/ }).click();
  school.control.fail({ path: '/conversations/groups', status: 500 });
  await page.getByRole('button', { name: 'Utwórz kanał' }).click();
  await expect(page.getByText('Nie udało się utworzyć kanału.')).toBeVisible();
  await expect(page.getByRole('textbox', { name: 'Nazwa kanału' })).toHaveValue('Matura 2027');
  await page.getByRole('button', { name: 'Utwórz kanał' }).click();

  await page.getByLabel('Treść wiadomości').fill('Zaczynamy w poniedziałek.');
  await page.getByRole('button', { name: 'Wyślij', exact: true }).click();
  await page.getByRole('button', { name: 'Kto przeczytał' }).click();
  await expect(page.getByText('Nikt jeszcze nie przeczytał.')).toBeVisible();
  await page.getByRole('button', { name: 'Zamknij' }).click();
  await page.getByLabel(/^Ty: Zaczynamy w poniedziałek/).click({ delay: 600 });
  await page.getByRole('button', { name: /^Przypnij/ }).click();
  await expect(page.getByRole('button', { name: /^Przypięta wiadomość 1 z 1/ })).toBeVisible();

  await page.getByRole('button', { name: 'Opcje rozmowy' }).click();
  await page.getByRole('button', { name: /^Archiwizuj/ }).click();
  await expect(page.getByText('Kanał jest zarchiwizowany. Nowych wiadomości nie wyślesz.')).toBeVisible();
  await page.getByRole('button', { name: 'Przywróć z archiwum' }).click();
  await expect(page.getByLabel('Treść wiadomości')).toBeVisible();
});

test('a long thread is read back to its beginning, also after a page has failed', async ({ page, school, signIn }) => {
  school.control.write('kacper', 'hania', ...Array.from({ length: 120 }, (_, at) => `Zadanie ${at + 1}`));
  await page.goto(`/messages/${idOf('conversation/kacper-hania')}`);
  await signIn('hania');
  await expect(page.getByLabel(/: Zadanie 120, /)).toBeVisible();
  let hasFailed = false;
  await page.route(/\/messages\?.*cursor=/, (route) => {
    if (hasFailed) return route.continue();
    hasFailed = true;
    return route.abort();
  });
  const thread = page.getByLabel(/: Zadanie 119, /);
  await thread.hover();
  const again = page.getByRole('button', { name: 'Nie udało się. Spróbuj ponownie' });
  await expect(async () => {
    await page.mouse.wheel(0, -3000);
    await expect(again).toBeVisible({ timeout: 300 });
  }).toPass();
  await again.click();
  await expect(async () => {
    await page.mouse.wheel(0, -3000);
    await expect(page.getByLabel(/: Zadanie 1, /)).toBeAttached({ timeout: 300 });
  }).toPass();
});
