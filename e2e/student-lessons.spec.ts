/*
 * Plays a student, signed in as zofia, who asks for, moves and cancels lessons in a real browser,
 * while the teacher acts through a second page or straight on the school with `school.call`. Most
 * scenarios set up a fault with `school.control.fail`, press the button that runs into it, and
 * then check both what the page says and what `school.control.requests` recorded. A fault
 * therefore has to be in place before the press that should meet it. Each test signs in for
 * itself, and what they share is the locator for free terms.
 */
import type { Page } from '@playwright/test';
import { idOf } from '../school/base/index.ts';
import { user } from '../school/people/people.ts';
import { comeAlong, expect, test } from './fixtures.ts';
import { button, press } from './hands.ts';
import { idOfLesson, openLesson } from './lessons.ts';

/**
 * A locator is looked up anew at each use, so `first()` and `nth(1)` mean the list as it stands at
 * that moment. A term that is already chosen matches too.
 */
const freeTerm = (page: Page) => page.getByRole('dialog').getByRole('button', { name: /^Wybierz termin / });

test('a student asks for another term, the teacher agrees, later cancels, and both see it at once', async ({
  page,
  browser,
  school,
  signIn,
}) => {
  // The address comes before the sign-in, which has to lead back to this lesson: the next press on
  // this page expects it to be open.
  await page.goto(`/lessons/${idOfLesson('far')}`);
  await signIn('zofia');
  const teacher = await comeAlong(browser, 'kacper');
  await openLesson(teacher, 'far');

  await press(page, 'Przełóż lekcję');
  await freeTerm(page).first().click();
  // Narrows the terms to the pressed one. Being looked up anew, the same locator later proves that
  // the choice is gone.
  const chosen = page.getByRole('dialog').getByRole('button', { pressed: true, name: /^Wybierz termin / });
  await expect(chosen.first()).toBeVisible();
  // Without `times` the fault is spent on one request, so the second sending below gets through.
  school.control.fail({ path: '/term-proposals', method: 'POST', status: 409, problem: { code: 'slot_taken' } });
  await press(page, 'Wyślij prośbę');
  await expect(page.getByRole('alert')).toHaveText('Ten termin jest już zajęty. Wybierz inny.');
  // A refused term must not stay chosen, or the next press would send it again.
  await expect(chosen).toHaveCount(0);
  await freeTerm(page).nth(1).click();
  await press(page, 'Wyślij prośbę');
  await expect(page.getByText('Prośba wysłana')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Wycofaj prośbę' })).toBeVisible();

  await press(teacher, 'Zaakceptuj');
  await expect(teacher.getByText('Zmiana terminu przyjęta')).toBeVisible();
  // The student's page was not reloaded since the request went out, so this text has to arrive by
  // itself.
  await expect(page.getByText('przeniesiona z')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Przełóż lekcję' })).toBeVisible();

  // A lesson that its list leaves out can still be open.
  await page.getByRole('tab', { name: /^Dziś/ }).click();
  await page.getByRole('button', { name: /^Najbliższa lekcja, / }).click();
  const sheet = page.getByRole('dialog');
  await expect(sheet.getByRole('button', { name: 'Odwołaj lekcję' })).toBeVisible();
  await openLesson(teacher, 'next');
  await press(teacher, 'Więcej');
  await press(teacher, 'Odwołaj lekcję…');
  await press(teacher, 'Odwołaj');
  await expect(sheet.getByText('odwołana — bezpłatna')).toBeVisible();
  // The sheet was open before the teacher cancelled. It must drop the action that no longer
  // applies and keep the way to the teacher.
  await expect(sheet.getByRole('button', { name: 'Odwołaj lekcję' })).toHaveCount(0);
  await expect(sheet.getByRole('button', { name: 'Napisz do nauczyciela' })).toBeVisible();
  await teacher.context().close();
});

test('a late cancellation names its price first, and is not sent without a connection', async ({
  page,
  context,
  school,
  signIn,
}) => {
  const path = `/lessons/${idOfLesson('next')}/cancel`;
  await signIn('zofia');
  await page.getByRole('button', { name: /^Najbliższa lekcja, / }).click();
  await press(page, 'Odwołaj lekcję');
  // The lesson's own sheet has a button of the same name as the form's. Filtering by the message
  // label makes `send` the one that submits.
  const sheet = page.getByRole('dialog').filter({ hasText: 'Wiadomość do nauczyciela' });
  await expect(sheet.getByText('Ta lekcja przepada i jest płatna (95,00 zł).')).toBeVisible();
  await sheet.getByLabel('Wiadomość do nauczyciela').fill(' Boli mnie gardło. ');

  const send = sheet.getByRole('button', { name: 'Odwołaj lekcję' });
  await context.setOffline(true);
  await send.click();
  await expect(sheet.getByRole('alert')).toHaveText('Brak połączenia z serwerem. Sprawdź internet i spróbuj ponownie.');
  // Has to be read before the connection returns, to show that the press made offline reached
  // nobody.
  expect(await school.control.requests(path)).toHaveLength(0);
  await context.setOffline(false);
  await send.click();
  await expect(page.getByText('Nauczyciel dostanie powiadomienie. Odwołanie jest płatne.')).toBeVisible();
  // One entry in the list shows that the offline press was not sent later on top of the second
  // one. The spaces typed around the note are gone from the body.
  expect((await school.control.requests(path)).map(({ body }) => body)).toEqual([{ note: 'Boli mnie gardło.' }]);
});

test('nobody pays for a cancellation that was free when they read of it', async ({ page, school, signIn }) => {
  // Without live events the form can't know.
  await page.routeWebSocket(/.*/, () => {});
  // The socket route is set before this, because it applies to sockets opened after it.
  await signIn('zofia');
  const path = `/lessons/${idOfLesson('far')}`;
  await page.goto(path);
  await press(page, 'Odwołaj lekcję');
  const sheet = page.getByRole('dialog');
  await expect(sheet.getByText('Odwołanie jest bezpłatne.')).toBeVisible();
  // Gives a lesson of one hour that begins three hours from now: 3 × 3,600,000 ms and 4 ×
  // 3,600,000 ms are added to the present. That is near enough to make the cancellation a paid
  // one.
  const [startsAt, endsAt] = [3, 4].map((hours) => new Date(Date.now() + hours * 3_600_000).toISOString());
  await school.call('kacper', `${path}/move`, { startsAt, endsAt, force: true, scope: 'OCCURRENCE' });

  const send = sheet.getByRole('button', { name: 'Odwołaj lekcję' });
  await send.click();
  await expect(sheet.getByText('Ta lekcja przepada i jest płatna (95,00 zł).')).toBeVisible();
  await expect(sheet.getByRole('alert')).toContainText('Odwołanie jest teraz płatne.');
  // The first press must stop at the new price and send nothing. The second press, made with that
  // price in view, is what cancels.
  expect(await school.control.requests(`${path}/cancel`)).toHaveLength(0);
  await send.click();
  await expect(page.getByText('Odwołanie jest płatne.')).toBeVisible();
});

test('a form about a lesson that the teacher cancels meanwhile says so, and names no price any more', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('zofia');
  const form = page.getByRole('dialog');
  // Both forms go through the same steps: one starts from a paid cancellation, the other from a
  // request to move. The sign-in before the loop serves both rounds.
  for (const { lesson, action, before } of [
    { lesson: 'next', action: 'Odwołaj lekcję', before: 'Ta lekcja przepada i jest płatna' },
    { lesson: 'far', action: 'Przełóż lekcję', before: 'Lekcja zostaje na' },
  ]) {
    await page.goto(`/lessons/${idOfLesson(lesson)}`);
    await press(page, action);
    await expect(form.getByText(before)).toBeVisible();
    await school.call('kacper', `/lessons/${idOfLesson(lesson)}/cancel`, {});
    await expect(form.getByText('Ta lekcja jest już odwołana. Odwołanie jest bezpłatne.')).toBeVisible();
    await expect(form.getByText(before)).toHaveCount(0);
    // One pattern covers the send button of either form. The check needs exactly one match, so
    // another button of these names left in a dialog would fail it as well.
    await expect(form.getByRole('button', { name: /^(Odwołaj lekcję|Wyślij prośbę)$/ })).toBeDisabled();
  }
});

test('a request that failed says nothing more of that once the teacher cancels the lesson', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('zofia');
  await page.goto(`/lessons/${idOfLesson('far')}`);
  await press(page, 'Przełóż lekcję');
  await freeTerm(page).first().click();
  school.control.fail({ path: '/term-proposals', method: 'POST', status: 503 });
  await press(page, 'Wyślij prośbę');
  await expect(page.getByRole('alert')).toBeVisible();
  await school.call('kacper', `/lessons/${idOfLesson('far')}/cancel`, {});
  // Waiting for this first makes sure the missing alert is judged after the news has arrived, not
  // before.
  await expect(page.getByText(/^Ta lekcja jest już odwołana\./)).toBeVisible();
  await expect(page.getByRole('alert')).toHaveCount(0);
});

test('a cancellation that failed after one had left is warned of until the teacher cancels', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('zofia');
  await page.goto(`/lessons/${idOfLesson('far')}`);
  await press(page, 'Odwołaj lekcję');
  await page.getByRole('textbox', { name: 'Wiadomość do nauczyciela' }).fill('Mam gorączkę.');
  const path = `/lessons/${idOfLesson('far')}/cancel`;
  // The delay leaves half a second to close the form while the request is still on its way, so the
  // failure arrives with the form gone.
  school.control.fail({ path, waitMs: 500, status: 500 });
  // The lesson's sheet and the form on it both have this button; the last one belongs to the form.
  await page.getByRole('button', { name: 'Odwołaj lekcję' }).last().click();
  await press(page, 'Zamknij');
  await expect(page.getByText('Nie udało się odwołać lekcji.')).toBeVisible();

  await page.getByRole('tab', { name: /^Ty/ }).click();
  // Opens the question about signing out, reads it and stays signed in, so it leaves the page
  // ready to be asked again.
  const warning = async () => {
    await press(page, 'Wyloguj');
    const question = page.getByRole('alertdialog', { name: 'Wylogować się?' });
    const text = await question.textContent();
    await question.getByRole('button', { name: 'Zostań' }).click();
    return text;
  };
  expect(await warning()).toContain('przepadną');
  await school.call('kacper', path, {});
  // The news of the cancellation takes a moment, so the whole round of opening, reading and
  // closing is repeated until the warning is gone.
  await expect.poll(warning).not.toContain('przepadną');
});

test('a term that a student chooses for the teacher is sent once, also when its reply is lost', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('zofia');
  await page.goto(`/lessons/${idOfLesson('zofia/to-choose')}`);
  await press(page, 'Wybierz nowy termin');
  await freeTerm(page).first().click();
  // With `after` the school has handled the request and just the reply is lost, which is why the
  // proposal already shows behind the sheet below.
  school.control.fail({ path: '/term-proposals/*/counter', cut: 'after', times: 2 });
  // Nor can the school be asked what it holds.
  school.control.fail({ path: '/term-proposals', method: 'GET', cut: 'before' });
  await press(page, 'Wyślij termin');
  await expect(page.getByRole('alert')).toContainText('Brak połączenia z serwerem.');
  // By now the lesson behind the sheet waits for the teacher.
  await expect(page.getByText('Wycofaj prośbę')).toBeAttached();
  await press(page, 'Wyślij termin');
  await expect(page.getByText('Termin wysłany')).toBeVisible();
  const counters = await school.control.requests(`/term-proposals/${idOf('proposal/zofia')}/counter`);
  const keys = counters.map(({ headers }) => headers['idempotency-key']);
  // Every sending must carry the same key, so that the school can tell a repeat from a new
  // request. With no requests at all the size would be 0 and fail too.
  expect(new Set(keys).size).toBe(1);
});

test('whoever chooses another term after a lost reply is told that the first one is booked', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('zofia');
  await page.getByRole('tab', { name: /^Lekcje/ }).click();
  await press(page, 'Poproś o termin');
  await press(page, 'Matematyka bez łez – klasa 8');
  await press(page, 'Oliwia Żuraw');
  // Keeps the start of the term: a label like "Wybierz termin pt 5 mar 17:00–18:00" would become
  // "pt 5 mar 17:00". It is read before the click, while this term is surely the first.
  const first = (await freeTerm(page).first().getAttribute('aria-label'))!.replace(/^Wybierz termin |–.*/g, '');
  await freeTerm(page).first().click();
  const path = '/term-proposals';
  school.control.fail({ path, method: 'POST', cut: 'after', times: 2 });
  await press(page, 'Wyślij prośbę');
  await expect(page.getByRole('alert')).toContainText('Brak połączenia z serwerem.');

  await freeTerm(page).nth(1).click();
  await press(page, 'Wyślij prośbę');
  await expect(page.getByText('Lekcja umówiona')).toBeVisible();
  // The second term was pressed last, yet the message has to name the first, since that is the one
  // the school booked.
  await expect(button(page, new RegExp(`^Lekcja umówiona. ${first}`))).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  const keys = (await school.control.requests(path, 'POST')).map(({ headers }) => headers['idempotency-key']);
  // Two requests with one key use up both lost replies. So the page learned of the booking in some
  // other way than from a reply to its POST, and the second term was not sent under a key of its
  // own.
  expect([keys.length, new Set(keys).size]).toEqual([2, 1]);
});

test('a weekly series over the school’s limit is shortened before it is booked', async ({ page, school, signIn }) => {
  await signIn('zofia');
  await page.getByRole('tab', { name: /^Lekcje/ }).click();
  await press(page, 'Poproś o termin');
  await press(page, 'Matematyka bez łez – klasa 8');
  await press(page, 'Oliwia Żuraw');
  // What the form can't do without is asked for again by itself, and sooner after a press.
  school.control.fail({ path: '/student-request-policy', status: 500 });
  school.control.fail({ path: '/lesson-series/preview', status: 500 });
  await press(page, 'Co tydzień');
  // The wait starts before the click that causes the request; started afterwards, it could miss
  // the reply.
  const failure = page.waitForResponse('**/lesson-series/preview');
  await freeTerm(page).first().click();
  await (await failure).finished();
  // The failed preview must still read as counting, not as an error, because it is asked for
  // again.
  await expect(page.getByText('Liczenie cyklu…')).toBeVisible();
  const send = page.getByRole('button', { name: 'Wyślij prośbę' });
  // Pressing without a preview must explain itself and send nothing; the single request checked at
  // the end would otherwise have company.
  await send.click();
  await expect(page.getByRole('alert')).toHaveText('Przygotowywanie cyklu. Spróbuj za chwilę.');

  await expect(page.getByText('Ponad limit szkoły')).toBeVisible();
  await expect(send).toBeDisabled();
  await press(page, 'Liczba lekcji');
  await expect(page.getByText('8 lekcji').first()).toBeVisible();
  await expect(page.getByText('Ponad limit szkoły')).toHaveCount(0);
  await expect(page.getByText('Cykl umówiony od razu')).toBeVisible();
  await send.click();
  await expect(page.getByText('Cykl umówiony', { exact: true })).toBeVisible();
  const sent = await school.control.requests('/term-proposals', 'POST');
  // The lists must be equally long, so one request went out. The pattern wants the rule to end in
  // the shortened count: "COUNT=18" would not match.
  expect(sent.map(({ body }) => body)).toMatchObject([
    { newLesson: { instructorId: user('oliwia').id }, rrule: expect.stringMatching(/COUNT=8$/) },
  ]);
});

test('a past lesson keeps its summary, tasks and words, and leads to its teacher', async ({ page, signIn }) => {
  await signIn('zofia');
  await page.getByRole('tab', { name: /^Lekcje/ }).click();
  await expect(page.getByRole('button', { name: /, nieobecność$/ })).toBeVisible();
  await page.getByRole('radio', { name: 'Z zadaniami' }).click();
  await page.getByRole('button', { name: /, jest podsumowanie, 2 zadania$/ }).click();
  await expect(page.getByText('„Jeż waży tyle, ile trzeba.”')).toBeVisible();
  await expect(page.getByText('Rozwiąż trzy zagadki z wagą', { exact: true })).toBeVisible();
  const meaning = page.getByText('liczba, która jeszcze się ukrywa');
  // Checked before the glossary is opened, so that its later appearance is due to the press.
  await expect(meaning).toHaveCount(0);
  await press(page, 'Słowniczek, 2');
  await expect(meaning).toBeVisible();
  await press(page, 'Napisz do nauczyciela');
  await expect(page).toHaveURL(new RegExp(`/messages/${idOf('conversation/kacper-zofia')}`));
});

test('a history that failed no longer says so while it is read again', async ({ page, school, signIn }) => {
  await signIn('zofia');
  // The faults are met in turn: two failures bring up the error, then the reading started by the
  // button is held for 2000 ms.
  school.control.fail({ path: '/lessons/*/history', status: 503, times: 2 });
  school.control.fail({ path: '/lessons/*/history', waitMs: 2000 });
  await page.goto(`/lessons/${idOfLesson('far')}`);
  await press(page, 'Spróbuj ponownie');
  // The limit is shorter than that delay, so the error has to go while the reading is still under
  // way, not because it succeeded.
  await expect(page.getByText('Nie udało się pobrać historii.')).toBeHidden({ timeout: 1000 });
  await expect(page.getByText(/^Zaplanowana przez nauczyciela/)).toBeVisible();
});

test('earlier lessons stay where they are when their summaries come', async ({ page, signIn }) => {
  await signIn('zofia');
  // Holding the summaries for a second lets the list be drawn and measured without them. The route
  // must be set before the page is opened.
  await page.route('**/ai-artifacts?*', async (route) => {
    await new Promise((done) => setTimeout(done, 1000));
    await route.continue();
  });
  await page.goto('/lessons');
  const first = page.getByRole('button', { name: /^Ułamki na pizzy, / });
  await expect(first).toBeVisible();
  const place = await first.boundingBox();
  await expect(page.getByRole('button', { name: /, jest podsumowanie/ }).first()).toBeVisible();
  // Compares position and size, so a row that grows fails just like one that is pushed down.
  expect(await first.boundingBox()).toEqual(place);
});
