import { expect, test } from './fixtures';

test('a notification is read and opens its screen', async ({ page, signIn }) => {
  await signIn('zofia');
  await page.goto('/notifications');
  await page.getByRole('button', { name: /^Matematyka już pojutrze. nowe. Otwórz lekcję$/ }).click();
  await expect(page).toHaveURL(/\/lessons\/.+/);
  await page.goto('/notifications');
  await expect(page.getByRole('button', { name: /^Matematyka już pojutrze. Otwórz lekcję$/ })).toBeVisible();
  await page.getByRole('button', { name: 'Oznacz wszystkie' }).click();
  await expect(page.getByRole('button', { name: 'Oznacz wszystkie' })).toBeHidden();
});

test('settings are saved at each tap, and return when that fails', async ({ page, school, signIn }) => {
  await signIn('kacper');
  await page.goto('/settings/notifications');
  const push = page.getByRole('switch', { name: 'Lekcje: Push' });
  await push.click();
  await expect(push).not.toBeChecked();

  // Both before the first answer is there.
  school.control.fail({ path: '/assistant/settings', method: 'PUT', waitMs: 500 });
  await page.getByRole('switch', { name: 'Podsumowanie asystenta w aplikacji' }).click();
  await page.getByRole('switch', { name: 'Podsumowanie asystenta e-mailem' }).click();
  await expect(page.getByRole('switch', { name: 'Podsumowanie asystenta w aplikacji' })).not.toBeChecked();
  await expect(page.getByRole('switch', { name: 'Podsumowanie asystenta e-mailem' })).toBeChecked();

  school.control.fail({ path: '/notification-preferences', method: 'PUT', status: 500 });
  await push.click();
  await expect(page.getByText('Nie udało się zapisać zmiany.')).toBeVisible();
  await expect(push).not.toBeChecked();
  await push.click();
  await expect(push).toBeChecked();
  await expect(page.getByText('Nie udało się zapisać zmiany.')).toBeHidden();
});

test('quiet hours go over midnight, and quick changes add up', async ({ page, school, signIn }) => {
  await signIn('zofia');
  await page.goto('/settings/notifications');
  school.control.fail({ path: '/notification-preferences', method: 'PUT', waitMs: 500 });
  await page.getByLabel('Od: 22:00').fill('21:30');
  await page.getByLabel('Do: 07:00').fill('06:15');
  await expect(page.getByLabel('Od: 21:30')).toBeVisible();
  await page.reload();
  await expect(page.getByLabel('Od: 21:30')).toBeVisible();
  await expect(page.getByLabel('Do: 06:15')).toBeVisible();
});

test('the calendar link is made, replaced after a question, and switched off', async ({ page, school, signIn }) => {
  await signIn('zofia');
  // A link without an address is none.
  await page.route('**/calendar-feed/token', (route) =>
    route.request().method() === 'GET' ? route.fulfill({ json: { active: true } }) : route.continue(),
  );
  await page.goto('/settings/calendar');
  school.control.fail({ path: '/calendar-feed/token', status: 500 });
  await page.getByRole('button', { name: 'Utwórz link' }).click();
  await expect(page.getByText('Nie udało się wykonać operacji.')).toBeVisible();
  await page.unroute('**/calendar-feed/token');
  await page.getByRole('button', { name: 'Utwórz link' }).click();
  const link = page.getByRole('textbox', { name: 'Link do subskrypcji' });
  const first = await link.inputValue();
  await page.getByRole('button', { name: 'Wygeneruj nowy' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Wygeneruj nowy' }).click();
  await expect(link).not.toHaveValue(first);
  await page.getByRole('button', { name: 'Wyłącz' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Wyłącz' }).click();
  await expect(page.getByRole('button', { name: 'Utwórz link' })).toBeVisible();
});

test('a deletion is asked for once; the next time the school remembers it', async ({ page, school, signIn }) => {
  await signIn('zofia');
  await page.getByRole('tab', { name: 'Ty' }).click();
  const ask = async () => {
    await page.getByRole('button', { name: 'Usuń konto' }).click();
    await page.getByRole('checkbox', { name: 'Potwierdzam, że chcę usunąć konto' }).click();
    await page.getByRole('button', { name: 'Wyślij wniosek' }).click();
  };
  school.control.fail({ path: '/me/account-deletion', status: 503 });
  await ask();
  await expect(page.getByText('Nie udało się wysłać wniosku. Spróbuj ponownie.')).toBeVisible();
  await page.getByRole('button', { name: 'Wyślij wniosek' }).click();
  await expect(page.getByText('Wniosek wysłany. Trafił do administracji szkoły i do pelvan.')).toBeVisible();
  const asked = (await school.control.requests()).filter(({ path }) => path.endsWith('/me/account-deletion'));
  expect(new Set(asked.map(({ headers }) => headers['idempotency-key'])).size).toBe(1);
  await page.getByRole('button', { name: 'Gotowe' }).click();
  await ask();
  await expect(page.getByText('czeka na rozpatrzenie')).toBeVisible();
});

test('staff find a student with their courses and lessons, and write to them', async ({ page, signIn }) => {
  await signIn('jadwiga');
  await page.goto('/people');
  await page.getByRole('button', { name: /^Adam Bąk/ }).hover();
  await page.mouse.wheel(0, 2000);
  const further = page.getByRole('button', { name: /^Lidia Babka/ });
  await further.click();
  // The list has such a button too.
  await expect(page.getByRole('heading', { name: 'Lidia Babka' })).toBeVisible();
  await page.getByRole('button', { name: 'Wstecz' }).click();
  await expect(further).toBeInViewport();

  await page.getByRole('searchbox').fill('zofia');
  await page.getByRole('button', { name: /^Zofia Lipka/ }).click();
  await expect(page.getByText('Matematyka bez łez – klasa 8').first()).toBeVisible();
  await expect(page.getByText('aktywny').first()).toBeVisible();

  await page
    .getByRole('button', { name: /Pole trójkąta i żagiel/ })
    .first()
    .click();
  await page.getByRole('dialog').getByRole('button', { name: 'Zamknij' }).click();
  await expect(page).toHaveURL(/\/people\/.+/);

  await page.getByRole('button', { name: 'Napisz' }).click();
  await expect(page).toHaveURL(/\/messages\/.+/);
});

test('staff are not offered to write to a colleague, which the school would refuse', async ({ page, signIn }) => {
  await signIn('jadwiga');
  await page.goto('/people');
  await page.getByRole('radio', { name: 'Zespół' }).click();
  await page.getByRole('button', { name: /^Kacper Wilczek/ }).click();
  await expect(page.getByRole('heading', { name: 'Kacper Wilczek' })).toBeVisible();
  await expect(page.getByText('Najbliższe lekcje')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Napisz' })).toHaveCount(0);
});
