/*
 * Drives the sheet that moves a lesson, in a browser against a demo school, and then reads in the
 * school's record of requests what was sent. The screen proves what the teacher is told, and the
 * record proves the body, the scope and the idempotency key behind it. Refusals and lost replies
 * are queued with `school.control.fail` before the press that is to meet them. A move by somebody
 * else goes through `school.call`, past the page.
 */
import { at, idOf } from '../school/base/index.ts';
import { expect, fieldsOf, test } from './fixtures.ts';
import { button, press } from './hands.ts';
import { chooseTerm, idOfLesson, openLesson } from './lessons.ts';

test('a lesson moves over another one only when the teacher insists', async ({ page, school, signIn }) => {
  await signIn('kacper');
  await openLesson(page, 'tomorrow');
  await press(page, 'Przełóż');
  await chooseTerm(page, at(2, '17:00'));
  await press(page, 'Przenieś teraz');

  const clash = page.getByRole('alert');
  await expect(clash).toContainText('Ten termin koliduje z lekcją:');
  await expect(clash).toContainText('Zofia Lipka');
  // The refused term can't be sent again as it was: the plain button stays locked while the clash
  // stands, and insisting has a button of its own.
  await expect(page.getByRole('button', { name: 'Przenieś teraz', exact: true })).toBeDisabled();
  await press(page, 'Zapisz mimo to');
  await expect(page.getByText('Lekcja przeniesiona')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  // The rest pattern catches a third request, so an empty `more` proves that exactly two went out.
  const [refused, forced, ...more] = await school.control.requests(`/lessons/${idOfLesson('tomorrow')}/move`);
  const term = { startsAt: at(2, '17:00'), endsAt: at(2, '18:00'), scope: 'OCCURRENCE' };
  expect(refused?.body).toEqual({ ...term, force: false });
  expect(forced?.body).toEqual({ ...term, force: true });
  // The forced move is a new request and needs a new key. Under the old one it could be taken for
  // a repeat of the refused move. Two missing keys would fail here as well, both being undefined.
  expect(refused?.headers['idempotency-key']).not.toBe(forced?.headers['idempotency-key']);
  expect(more).toHaveLength(0);
});

test('a move whose reply is lost is stored once', async ({ page, school, signIn }) => {
  await signIn('kacper');
  await openLesson(page, 'tomorrow');
  await press(page, 'Przełóż');
  await chooseTerm(page, at(3, '11:00'));
  const path = `/lessons/${idOfLesson('tomorrow')}/move`;
  // The move is stored and only its reply is dropped, for the first two attempts.
  school.control.fail({ path, cut: 'after', times: 2 });
  await press(page, 'Przenieś teraz');
  // The sheet follows the lesson, which has the term already.
  await expect(page.getByText(/, 11:00/)).toBeVisible();
  await expect(button(page, 'Przenieś teraz')).toBeDisabled();
  await expect(page.getByRole('alert')).toHaveCount(0);
  const keys = (await school.control.requests(path)).map(({ headers }) => headers['idempotency-key']);
  // Equal keys collapse in the set: three attempts under one key give 1, a fresh key for a retry
  // gives 2, and no request at all gives 0.
  expect(new Set(keys).size).toBe(1);
});

test('the sheet follows a lesson that somebody else moves, until a term was chosen', async ({
  page,
  school,
  signIn,
}) => {
  const path = `/lessons/${idOfLesson('tomorrow')}/move`;
  // Forced, so that no clash can stop the move that the test needs.
  const moveTo = (startsAt: string, endsAt: string) =>
    school.call('jadwiga', path, { startsAt, endsAt, force: true, scope: 'OCCURRENCE' });
  await signIn('kacper');
  await openLesson(page, 'tomorrow');
  await press(page, 'Przełóż');
  const save = page.getByRole('button', { name: 'Przenieś teraz', exact: true });
  const hour = page.getByLabel(/^Godzina:/);
  await expect(save).toBeDisabled();
  await moveTo(at(1, '11:00'), at(1, '12:00'));
  await expect(hour).toHaveValue(fieldsOf(at(1, '11:00')).clock);
  // The field went along with the lesson, so the form again holds the term that the lesson has,
  // and there is nothing to save.
  await expect(save).toBeDisabled();

  // Filling the hour counts as choosing a term. 12:20 is the start of neither move, so it can't
  // have come from the school.
  await hour.fill('12:20');
  await moveTo(at(1, '10:00'), at(1, '11:00'));
  // The new hours have to be on the page first. Before that, an unchanged field would prove
  // nothing.
  await expect(page.getByText(/, 10:00–\s?11:00$/)).toBeVisible();
  await expect(hour).toHaveValue('12:20');
  await save.click();
  await expect(page.getByText('Lekcja przeniesiona')).toBeVisible();
  // `moveTo` uses the same path, so the last request is taken. Only its start is compared.
  expect((await school.control.requests(path)).at(-1)?.body).toMatchObject({ startsAt: at(1, '12:20') });
});

test('a series comes to the time of its lesson that was moved alone', async ({ page, school, signIn }) => {
  const path = `/lessons/${idOfLesson('zofia/8')}/move`;
  const term = { startsAt: at(16, '12:00'), endsAt: at(16, '13:00') };
  await school.call('jadwiga', path, { ...term, force: true, scope: 'OCCURRENCE' });
  await signIn('kacper');
  await openLesson(page, 'zofia/8');
  await press(page, 'Przełóż');
  // The form holds the lesson's own term, which is no change for this lesson alone. For the whole
  // series it is one, so the wider scope below unlocks the button.
  await expect(button(page, 'Przenieś teraz')).toBeDisabled();
  await page.getByRole('radio', { name: /^Tę i następne/ }).click();
  await press(page, 'Przenieś teraz');
  await expect(page.getByText('Cykl zmieniony')).toBeVisible();
  // The term is the one that the lesson had already. Only the scope differs from the earlier call.
  expect((await school.control.requests(path)).at(-1)?.body).toEqual({ ...term, force: false, scope: 'FOLLOWING' });

  // It stands at the time of its series now. The one before was never moved.
  for (const name of ['zofia/8', 'zofia/7']) {
    // The same choice that unlocked the button before now leaves it locked, since lesson and
    // series agree.
    await openLesson(page, name);
    await press(page, 'Przełóż');
    await page.getByRole('radio', { name: /^Tę i następne/ }).click();
    await expect(button(page, 'Przenieś teraz')).toBeDisabled();
  }
});

test('no lesson moves into the past', async ({ page, school, signIn }) => {
  await signIn('kacper');
  await openLesson(page, 'tomorrow');
  await press(page, 'Przełóż');
  await chooseTerm(page, at(-1, '12:00'));
  await press(page, 'Przenieś teraz');
  await expect(page.getByRole('alert')).toHaveText('Ten termin już minął. Wybierz późniejszy.');
  // The page refuses by itself: the alert is up and nothing was sent.
  expect(await school.control.requests(`/lessons/${idOfLesson('tomorrow')}/move`)).toHaveLength(0);
});

test.describe('by touch', () => {
  // `tap()` throws in a context without touch.
  test.use({ hasTouch: true, viewport: { width: 360, height: 640 } });

  test('a request that is accepted over one lesson may still clash with the next', async ({ page, school, signIn }) => {
    const path = `/term-proposals/${idOf('proposal/antek')}/accept`;
    // Two refusals wait on one path and are used up in turn: the first attempt meets Adam, the
    // second Alicja, and the third goes through.
    for (const studentName of ['Adam Bąk', 'Alicja Dzik'])
      school.control.fail({
        path,
        status: 409,
        problem: {
          code: 'time_conflict',
          conflicts: [{ studentName, startsAt: at(6, '17:00'), endsAt: at(6, '18:00') }],
        },
      });
    await signIn('kacper');
    await page.goto('/lessons?inbox=1');
    const card = page.getByRole('dialog');
    await card.getByRole('button', { name: 'Zaakceptuj' }).nth(1).tap();
    const clash = page.getByRole('alert');
    const insist = clash.getByRole('button', { name: 'Zapisz mimo to' });
    await expect(clash).toContainText('Adam Bąk');
    await insist.tap();
    // This wait has to come before the next tap, which could otherwise hit the button of the first
    // clash. The locator is resolved anew at each use.
    await expect(clash).toContainText('Alicja Dzik');
    await insist.tap();
    await expect(page.getByText('Zmiana terminu przyjęta')).toBeVisible();
    expect((await school.control.requests(path)).map(({ body }) => body)).toEqual([
      { force: false },
      { force: true },
      { force: true },
    ]);
  });
});
