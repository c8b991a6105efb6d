import type { Page } from '@playwright/test';
import type { SentTemplate, UnavailabilityPeriod } from '#/scheduling/availability/types.ts';
import { at } from '../school/base/index.ts';
import { user } from '../school/people/people.ts';
import type { DemoSchool } from '../school/school.ts';
import { expect, fieldsOf, test } from './fixtures.ts';
import { button } from './hands.ts';
import { idOfLesson } from './lessons.ts';

async function openAvailability(page: Page, tab: string) {
  await page.goto('/lessons?availability=1');
  await page.getByRole('radio', { name: tab, exact: true }).click();
}

/** What the school has stored. */
const stored = async <T>(school: DemoSchool, path: string) => (await school.call<{ items: T[] }>('kacper', path)).items;

for (const [name, fault] of Object.entries({
  'the new hours are refused': { path: '/availability-templates', method: 'POST' },
  'the old hours are refused': { path: '/availability-templates/*', method: 'DELETE' },
}))
  test(`duty hours that were saved in part are finished by the next save: ${name}`, async ({
    page,
    school,
    signIn,
  }) => {
    await signIn('kacper');
    await openAvailability(page, 'Dyżury');
    const save = button(page, 'Zapisz dyżury');
    await expect(save).toBeDisabled();
    await page.getByLabel('Od: 13:00').fill('14:00');
    await button(page, 'Dodaj blok').click();
    await expect(page.getByText('8.5 h dyżuru')).toBeVisible();

    school.control.fail({ ...fault, status: 503 });
    await save.click();
    await expect(page.getByRole('alert')).toBeVisible();
    await expect(page.getByLabel('Od: 14:00')).toBeVisible();

    await save.click();
    await button(page, 'Dyżury zapisane').click();
    await expect(page.getByRole('alert')).toHaveCount(0);
    await expect(save).toBeDisabled();
    await expect(page.getByLabel('Od: 14:00')).toBeVisible();

    const query = `?active=true&instructorId=${user('kacper').id}`;
    const monday = (await stored<SentTemplate>(school, `/availability-templates${query}`))
      .filter(({ weekday }) => weekday === 'MONDAY')
      .map(({ startTime, endTime }) => `${startTime}–${endTime}`);
    expect(monday.toSorted()).toEqual(['14:00–20:30', '21:30–23:30']);
  });

test('time off over a lesson three weeks ahead is stored once, and the lesson decided once', async ({
  page,
  school,
  signIn,
}) => {
  const lessonId = idOfLesson('zofia/9');
  const { day } = fieldsOf(at(23, '17:00'));
  await signIn('kacper');
  await openAvailability(page, 'Wolne');
  await page.getByLabel(/^Od:/).fill(day);
  await expect(page.getByText('Kolidujące lekcje (1)')).toBeVisible();
  const decision = page.getByRole('radiogroup', { name: /Zofia Lipka$/ });
  await expect(decision.getByRole('radio', { name: /^Poproś ucznia/ })).toBeChecked();
  const note = page.getByLabel('Notatka');
  await note.fill('Konferencja');
  await decision.getByRole('radio', { name: /^Odwołaj lekcję/ }).click();

  const save = button(page, 'Zapisz wolne i 1 decyzję');
  const problem = page.getByRole('alert');
  school.control.fail({ path: '/unavailability', method: 'POST', cut: 'after' });
  school.control.fail({ path: '/lessons/*/cancel', status: 503 });
  await save.click();
  await expect(problem).toHaveText(/ Zofia Lipka: Serwer chwilowo nie odpowiada/);
  await expect(note).toHaveValue('Konferencja');

  await save.click();
  await button(page, 'Wolne zapisane').click();
  await expect(button(page, 'Zapisz wolne')).toBeDisabled();
  await expect(problem).toHaveCount(0);
  await expect(note).toHaveValue('');
  // Whoever falls ill on a holiday can say so.
  await button(page, 'Choroba').click();
  await expect(button(page, 'Zapisz wolne')).toBeEnabled();

  const midnight = await page.evaluate((date) => new Date(`${date}T00:00`).toISOString(), day);
  const off = await stored<UnavailabilityPeriod>(school, `/unavailability?instructorId=${user('kacper').id}`);
  expect(off.filter(({ startsAt }) => startsAt === midnight)).toMatchObject([{ note: 'Konferencja' }]);
  const cancelled = await school.control.requests(`/lessons/${lessonId}/cancel`);
  expect(cancelled.map(({ body }) => body)).toEqual([{ note: 'Konferencja' }, { note: 'Konferencja' }]);
});

test('time off whose replies were lost says that its lessons are left, and another choice keeps the note', async ({
  page,
  school,
  signIn,
}) => {
  const dayOff = {
    instructorId: user('kacper').id,
    kind: 'VACATION',
    startsAt: at(24, '00:00'),
    endsAt: at(25, '00:00'),
  };
  await school.call('kacper', '/unavailability', dayOff);
  await signIn('kacper');
  await openAvailability(page, 'Wolne');
  const first = page.getByLabel(/^Od:/);
  await first.fill(fieldsOf(at(23, '17:00')).day);
  await button(page, 'Wszystkie: odwołaj lekcję').click();
  const note = page.getByLabel('Notatka');
  await note.fill('Konferencja');
  school.control.fail({ path: '/unavailability', method: 'POST', cut: 'after', times: 2 });
  await button(page, 'Zapisz wolne i 1 decyzję').click();
  // It stands among the planned time off.
  await expect(page.getByText(/Konferencja$/)).toBeVisible();
  const problem = page.getByRole('alert');
  await expect(problem).toHaveText('Nie udało się zapisać wolnego. Sprawdź internet i spróbuj ponownie.');

  await first.fill(fieldsOf(dayOff.startsAt).day);
  await expect(page.getByText('zapisano', { exact: true })).toBeVisible();
  await expect(problem).toHaveCount(0);
  await expect(note).toHaveValue('Konferencja');

  // Nor does the note go with a decision that leaves nothing to save.
  await first.fill(fieldsOf(at(23, '17:00')).day);
  school.control.fail({ path: '/lessons/*/cancel', status: 503 });
  await button(page, /^Zapisz/).click();
  await expect(problem).toBeVisible();
  await page.getByRole('radio', { name: /^Przeniosę później/ }).click();
  await expect(problem).toHaveCount(0);
  await expect(note).toHaveValue('Konferencja');
});

test('whoever closes the sheet is not told that time off was not saved when only a lesson is left undecided', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('kacper');
  await openAvailability(page, 'Wolne');
  await page.getByLabel(/^Od:/).fill(fieldsOf(at(23, '17:00')).day);
  school.control.fail({ path: '/term-proposals', method: 'POST', status: 503, waitMs: 1000 });
  await button(page, 'Zapisz wolne i 1 decyzję').click();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  const told = button(page, /^Nie wszystko udało się zapisać/);
  await expect(told).toContainText('Zofia Lipka: Serwer chwilowo nie odpowiada.');
  await expect(told).not.toContainText('Nie udało się zapisać wolnego.');
});

test('planned time off can be removed once the lessons above it no longer push it away', async ({ page, signIn }) => {
  await signIn('kacper');
  await openAvailability(page, 'Dyżury');
  await expect(button(page, 'Dodaj blok')).toBeVisible();
  const { promise: known, resolve: tell } = Promise.withResolvers<void>();
  await page.route('**/lessons?*', async (route) => {
    await known;
    await route.fallback();
  });
  await page.getByRole('radio', { name: 'Wolne', exact: true }).click();
  await expect(page.getByText('Sprawdzanie lekcji w tym czasie…')).toBeVisible();
  await expect(button(page, 'Usuń')).toHaveCount(0);
  tell();
  await expect(page.getByText(/^Kolidujące lekcje/)).toBeVisible();
  await expect(button(page, 'Usuń').first()).toBeVisible();
});

test('midnight changes no day of the time off that is being planned', async ({ page, beginAt, signIn }) => {
  await beginAt('2027-01-13T23:58:00+01:00');
  await signIn('kacper');
  await openAvailability(page, 'Wolne');
  const [first, last] = [page.getByLabel(/^Od:/), page.getByLabel(/^Do \(włącznie\):/)];
  await expect(first).toHaveValue('2027-01-14');
  await page.clock.fastForward('05:00');
  await expect(first).toHaveValue('2027-01-14');
  await expect(last).toHaveValue('2027-01-14');

  // The next opening proposes the next day again.
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.clock.fastForward('01:00');
  await openAvailability(page, 'Wolne');
  await expect(first).toHaveValue('2027-01-15');

  // Days that were chosen stay until they are over.
  await last.fill('2027-01-16');
  for (const [hours, day] of [
    ['48:00:00', '2027-01-15'],
    ['24:00:00', '2027-01-18'],
  ] as const) {
    await page.keyboard.press('Escape');
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await page.clock.fastForward(hours);
    await button(page, 'Dostępność').click();
    await expect(first).toHaveValue(day);
  }
});

test('preferences wait until the stored ones are known', async ({ page, school, signIn }) => {
  await signIn('kacper');
  school.control.fail({ path: '/instructor-prefs', method: 'GET', status: 503, times: 2 });
  await openAvailability(page, 'Ustawienia');
  const save = button(page, 'Zapisz ustawienia');
  await expect(button(page, 'Spróbuj ponownie')).toBeVisible();
  await expect(save).toBeDisabled();
  await button(page, 'Spróbuj ponownie').click();
  await button(page, 'Zwiększ: przerwa między lekcjami').click();
  await save.click();
  await expect(page.getByText('zapisano', { exact: true })).toBeVisible();
  await button(page, 'Ustawienia zapisane').click();
  const sent = await school.control.requests('/instructor-prefs', 'PUT');
  expect(sent).toMatchObject([
    { body: { defaultLessonDurationMinutes: 60, breakMinutes: 5, slotGranularityMinutes: 30 } },
  ]);
});

test('hours that were changed and not saved are asked about before a sign-out', async ({ page, signIn }) => {
  await signIn('kacper');
  await page.getByRole('tab', { name: /^Lekcje/ }).click();
  await button(page, 'Dostępność').click();
  await button(page, 'Dodaj blok').click();
  await button(page, 'Zamknij').click();
  await page.getByRole('tab', { name: /^Ty/ }).click();
  await button(page, 'Wyloguj').click();
  await expect(page.getByRole('alertdialog')).toContainText('przepadną');
  await button(page, 'Zostań').click();
  await page.getByRole('tab', { name: /^Lekcje/ }).click();
  await button(page, 'Dostępność').click();
  // What is as it was is no change, whichever way it was put back.
  await button(page, /^Usuń blok/)
    .last()
    .click();
  await expect(button(page, 'Odrzuć zmiany')).toBeDisabled();
  await button(page, 'Zamknij').click();
  await page.getByRole('tab', { name: /^Ty/ }).click();
  await button(page, 'Wyloguj').click();
  await expect(page.getByRole('alertdialog')).not.toContainText('przepadną');
});
