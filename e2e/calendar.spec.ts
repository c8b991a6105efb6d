import type { Page } from '@playwright/test';
import { at } from '../school/base/index.ts';
import { user } from '../school/people/people.ts';
import { expect, fieldsOf, test } from './fixtures.ts';
import { button, drag, press } from './hands.ts';
import { idOfLesson, openLesson } from './lessons.ts';

const HOUR_HEIGHT = 56;

const openCalendar = (page: Page) => page.getByRole('tab', { name: /Lekcje/ }).click();
const mode = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click();

test('a lesson that is dragged an hour down asks to be moved there, and stays until that is saved', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('kacper');
  await openCalendar(page);
  await button(page, 'Później').click();
  const lesson = button(page, /Hanna Kruk.*Przytrzymaj, aby przenieść$/);
  const before = await lesson.getAttribute('aria-label');

  await drag(page, lesson, 0, HOUR_HEIGHT);
  const sheet = page.getByRole('dialog');
  await expect(sheet.getByRole('heading', { name: 'Przełóż lekcję' })).toBeVisible();
  const { day, clock } = fieldsOf(at(1, '17:30'));
  await expect(sheet.getByLabel(/^Dzień:/)).toHaveValue(day);
  await expect(sheet.getByLabel(/^Godzina:/)).toHaveValue(clock);
  await button(page, 'Anuluj').click();
  await expect(sheet).toHaveCount(0);
  expect(await lesson.getAttribute('aria-label')).toBe(before);

  await drag(page, lesson, 0, HOUR_HEIGHT);
  await button(page, 'Przenieś teraz').click();
  await expect(page.getByText('Lekcja przeniesiona')).toBeVisible();
  await expect(button(page, new RegExp(`^${clock}, Hanna Kruk`))).toBeVisible();
  const moves = await school.control.requests(`/lessons/${idOfLesson('tomorrow')}/move`);
  expect(moves.map(({ body }) => body)).toEqual([
    { startsAt: at(1, '17:30'), endsAt: at(1, '18:30'), force: false, scope: 'OCCURRENCE' },
  ]);
  expect(moves[0]?.headers['idempotency-key']).toBeTruthy();
});

test('the hours stay in view when a lesson is dragged to another day', async ({ page, school, signIn }) => {
  const early = { startsAt: at(1, '07:00'), endsAt: at(1, '08:00'), force: false, scope: 'OCCURRENCE' };
  await school.call('jadwiga', `/lessons/${idOfLesson('far')}/move`, early);
  await signIn('kacper');
  await openCalendar(page);
  await mode(page, '3 dni');
  const lesson = button(page, /^07:00, Zofia Lipka/);
  await lesson.evaluate((tile) => tile.scrollIntoView({ block: 'center' }));
  const { x, y, width } = (await lesson.boundingBox())!;
  await drag(page, lesson, width, 0);
  await press(page, 'Przenieś teraz');
  await expect(page.getByText('Lekcja przeniesiona')).toBeVisible();
  await expect.poll(async () => (await lesson.boundingBox())?.x ?? 0).toBeGreaterThan(x);
  expect((await lesson.boundingBox())!.y).toBe(y);
});

test('a drag ends when the days change their width; a mouse that pulls without moving anything presses nothing', async ({
  page,
  signIn,
}) => {
  await page.setViewportSize({ width: 1100, height: 900 });
  await signIn('kacper');
  await openCalendar(page);
  const lesson = button(page, /Przytrzymaj, aby przenieść$/).last();
  await lesson.hover();
  await page.mouse.down();
  await page.waitForTimeout(400);
  await page.mouse.move(500, 500, { steps: 4 });
  await page.setViewportSize({ width: 950, height: 900 });
  await page.waitForTimeout(300);
  await page.mouse.move(400, 500, { steps: 4 });
  await page.mouse.up();

  await drag(page, lesson, 20, 0, { hold: 0 });
  await page.waitForTimeout(300);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await lesson.click();
  await expect(page.getByRole('dialog')).toBeVisible();
});

test('a swipe turns the page and presses nothing; a tap on free time plans a lesson then', async ({ page, signIn }) => {
  // The whole day at once: a page that is still loading scrolls to where its lessons begin.
  await page.setViewportSize({ width: 390, height: 1800 });
  await signIn('kacper');
  await openCalendar(page);
  const title = button(page, 'Wróć do dziś');
  const today = await title.textContent();
  const free = button(page, /— dodaj lekcję$/);

  // Nobody has lessons early in the morning, but for those that the demo school places around the present moment.
  const hour = new Date().getHours() < 7 ? 10 : 3;
  const position = { x: 170, y: hour * HOUR_HEIGHT + 20 };
  await drag(page, free, -150, 0, { hold: 0, position });
  await expect(title).not.toHaveText(today!);
  await drag(page, free, 150, 5, { hold: 0, position });
  await expect(title).toHaveText(today!);
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await free.click({ position });
  const sheet = page.getByRole('dialog');
  await expect(sheet.getByRole('heading', { name: 'Nowa lekcja' })).toBeVisible();
  await expect(sheet.getByLabel(/^Godzina:/)).toHaveValue(hour === 3 ? '03:15' : '10:15');
});

test('a link shows the day of a lesson and opens it, once', async ({ page, signIn }) => {
  await signIn('kacper');
  await page.goto(`/lessons?at=${encodeURIComponent(at(1, '16:30'))}`);
  const sheet = page.getByRole('dialog');
  await expect(sheet.getByRole('heading', { name: 'Procenty na wyprzedaży' })).toBeVisible();
  await expect(page).not.toHaveURL(/at=2/);
  await page.keyboard.press('Escape');
  await expect(sheet).toHaveCount(0);
  await expect(button(page, /Hanna Kruk/)).toBeVisible();
});

test('the days wait for their lessons also when a lesson has lain over them from the start', async ({
  page,
  signIn,
}) => {
  await signIn('kacper');
  const { promise: isTime, resolve: answer } = Promise.withResolvers<void>();
  await page.route(/\/v1\/lessons\?/, async (route) => {
    await isTime;
    await route.continue();
  });
  await openLesson(page, 'tomorrow');
  await button(page, 'Zamknij').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(button(page, 'Pokaż odwołane')).toBeVisible();
  const free = button(page, /— dodaj lekcję$/);
  await expect(free).toHaveCount(0);
  answer();
  await expect(free).toBeVisible();
});

test('the keyboard reaches lessons and free time', async ({ page, signIn }) => {
  await signIn('kacper');
  await openCalendar(page);
  await button(page, 'Później').click();
  await button(page, /— dodaj lekcję$/).press('Enter');
  await expect(page.getByRole('heading', { name: 'Nowa lekcja' })).toBeVisible();
  await page.keyboard.press('Escape');
  await button(page, /Hanna Kruk/).press('Enter');
  await expect(page.getByRole('dialog').getByRole('heading', { name: 'Procenty na wyprzedaży' })).toBeVisible();
});

test('a week that fails to load says so and not that it is empty; old lessons outlive a failed refresh', async ({
  page,
  school,
  signIn,
}) => {
  school.control.fail({ path: '/lessons', status: 503, times: 6 });
  await signIn('kacper');
  await openCalendar(page);
  await mode(page, 'Lista');
  const failed = page.getByText('Nie udało się pobrać lekcji.');
  await expect(failed).toBeVisible();
  await expect(page.getByText('Brak lekcji w tym tygodniu.')).toHaveCount(0);

  school.control.reset();
  await page.getByRole('alert').filter({ has: failed }).getByRole('button').click();
  await expect(failed).toHaveCount(0);
  const rows = page.getByRole('button', { name: /^\d\d:\d\d, / });
  await expect(rows.first()).toBeVisible();

  school.control.fail({ path: '/lessons', status: 503, times: 100 });
  await expect(async () => {
    school.control.emit(`user:${user('kacper').id}`, 'lessons');
    await expect(page.getByText('Nie udało się odświeżyć, widać ostatnie dane.')).toBeVisible({ timeout: 2000 });
  }).toPass();
  await expect(rows.first()).toBeVisible();
});

test('an admin narrows the week to one teacher, and cancelled lessons show when asked for', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('jadwiga');
  await openCalendar(page);
  await mode(page, 'Lista');
  await button(page, 'Później').click();
  const rows = page.getByRole('button', { name: /^\d\d:\d\d, / });
  await expect(rows.filter({ hasText: '· Oliwia' }).first()).toBeVisible();
  await page.getByRole('tab', { name: 'Oliwia Żuraw' }).click();
  await expect(rows.filter({ hasText: '· Oliwia' })).toHaveCount(0);
  await expect(rows.first()).toBeVisible();

  await button(page, 'Pokaż odwołane').click();
  await expect
    .poll(async () => (await school.control.requests('/lessons')).at(-1)?.query.statuses ?? 'all')
    .toBe('all');
  await page.reload();
  await expect(button(page, 'Pokaż odwołane')).toHaveAttribute('aria-pressed', 'true');
});

test('the list opens at the present day, another week at its first', async ({ page, beginAt, signIn }) => {
  await beginAt('2027-01-13T14:20:00+01:00');
  await signIn('kacper');
  await openCalendar(page);
  await mode(page, 'Lista');
  const day = (name: string) => page.getByRole('heading', { name });
  await expect(day('Dziś')).toBeInViewport();
  await expect(day('Wczoraj')).not.toBeInViewport();
  await button(page, 'Później').click();
  await expect(day('Poniedziałek, 18 stycznia')).toBeInViewport();

  // Left at today over night, the calendar shows the new day in the morning.
  const title = button(page, 'Wróć do dziś');
  await title.click();
  await mode(page, 'Dzień');
  await expect(title).toContainText('śr 13');
  await page.clock.setSystemTime('2027-01-14T07:00:00+01:00');
  await page.clock.runFor(30_000);
  await expect(title).toContainText('czw 14');
});

test('the way back from a lesson leads to the hours of work, not to midnight', async ({ page, beginAt, signIn }) => {
  await beginAt('2027-01-13T14:20:00+01:00');
  await signIn('kacper');
  await page.goto(`/lessons/${idOfLesson('tomorrow')}`);
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByText('14:00', { exact: true })).toBeInViewport();
  await expect(page.getByText('01:00', { exact: true })).not.toBeInViewport();
});

test('a phone held sideways still shows the day', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 740, height: 360 });
  await signIn('kacper');
  await openCalendar(page);
  const header = page.getByRole('heading', { name: /lekcj/ }).first();
  await expect(page.getByText('2 prośby o termin czekają')).toBeVisible();
  const { y, height } = (await header.boundingBox())!;
  expect(y + height).toBeLessThan(230);
});

test('the day stays where somebody has scrolled it to, whatever they open over it', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 1000, height: 700 });
  await signIn('kacper');
  await openCalendar(page);
  const noon = page.getByText('12:00', { exact: true }).first();
  const free = button(page, /— dodaj lekcję$/).first();
  await free.hover();
  const before = await noon.boundingBox();
  await page.mouse.wheel(0, 150);
  await expect.poll(async () => (await noon.boundingBox())!.y).toBe(before!.y - 150);
  await button(page, 'Dostępność').click();
  await expect(page.getByRole('dialog')).toBeVisible();
  expect((await noon.boundingBox())!.y).toBe(before!.y - 150);
});

test('on a phone the header makes way for the day while that scrolls, and comes back', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await signIn('kacper');
  await openCalendar(page);
  const days = page.getByRole('tab', { name: /^pt \d/ });
  const free = button(page, /— dodaj lekcję$/);
  await expect(days).toBeInViewport();
  await free.hover();
  await page.mouse.wheel(0, 200);
  await expect(days).not.toBeInViewport();
  await page.mouse.wheel(0, -100);
  await expect(days).toBeInViewport();
  await page.mouse.wheel(0, 200);
  await expect(days).not.toBeInViewport();
  // This waits until the scrolling has come to rest.
  await free.hover();
  // Whoever comes by keyboard sees where the focus is.
  await days.focus();
  await expect(days).toBeInViewport();
});
