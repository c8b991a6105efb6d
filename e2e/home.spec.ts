/*
 * Goes through the page people see after signing in: lessons waiting for a mark, attendance, freed
 * times, the list of the day and term proposals. Trouble is arranged in two places:
 * school.control.fail makes the school refuse, delay or cut off its replies, while page.route
 * changes or refuses them in the browser. The tests then compare what the page says with what
 * reached the school, as school.control.requests returns it. A failure or a route must be in place
 * before the press or sign-in that sends the request it is meant for.
 */
import type { Page } from '@playwright/test';
import type { MarkResult } from '#/scheduling/todo/types.ts';
import { at } from '../school/base/index.ts';
import { user } from '../school/people/people.ts';
import { expect, test } from './fixtures.ts';
import { button, press } from './hands.ts';
import { idOfLesson } from './lessons.ts';

/**
 * The expectation is tried again until the text shows, so a call also waits for the page to catch
 * up after a mark.
 */
const waiting = (page: Page, count: number) => expect(page.getByText(`Do oznaczenia · ${count}`)).toBeVisible();
/**
 * A locator looks the boxes up anew at each use, so the same call finds fewer of them once lessons
 * are marked.
 */
const boxes = (page: Page) => page.getByRole('checkbox', { name: /^Zaznacz: / });

test('a teacher marks twelve lessons, takes three back, and tries again what could not be marked', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('kacper');
  await waiting(page, 13);
  await press(page, 'Pokaż kolejne (5)');
  // Thirteen lessons wait but only twelve have a box. The one without a box is not touched by
  // marking many at once, which is why the count ends at 1 and not at 0.
  await expect(boxes(page)).toHaveCount(12);
  await press(page, 'Zaznacz wszystkie');
  // A label may belong to more than the box, so only what matches both locators is pressed. All
  // twelve are ticked by now, and these three presses leave nine.
  for (const name of ['Emil Łoś', 'Eryk Malina', 'Filip Narcyz']) await boxes(page).and(page.getByLabel(name)).click();
  await press(page, 'Zaliczone (9)');
  await expect(page.getByText('9 lekcji oznaczonych (zaliczone).')).toBeVisible();
  await waiting(page, 4);

  await press(page, 'Zaznacz wszystkie');
  // Nothing is refused here, the reply only comes half a second late. Without the delay the boxes
  // could be enabled again before the check that they are disabled.
  school.control.fail({ path: '/lessons/outcomes', waitMs: 500 });
  await press(page, 'Nieobecność');
  await expect(boxes(page).first()).toBeDisabled();
  await expect(page.getByText('3 lekcje oznaczone (nieobecność).')).toBeVisible();
  await waiting(page, 1);
  // Takes back only the latest mark. The nine lessons from before stay marked, so three boxes
  // return and not twelve.
  await press(page, 'Cofnij');
  await expect(boxes(page)).toHaveCount(3);

  const marks = await school.control.requests('/lessons/outcomes');
  expect(marks.map(({ body }) => body)).toMatchObject([{ outcome: 'COMPLETED' }, { outcome: 'NO_SHOW' }]);
  const marked = marks.flatMap(({ body }) => (body as { lessonIds: string[] }).lessonIds);
  // Nine ids and then three make twelve different ones. A lesson sent in both batches would make
  // the set smaller.
  expect(new Set(marked).size).toBe(12);
  const [undo] = await school.control.requests('/lessons/outcomes/undo');
  // The first nine ids belong to the first request, so slice(9) leaves the three of the second.
  // The undo must name just these, in the same order, though each item may carry more fields.
  expect(undo?.body).toMatchObject({ items: marked.slice(9).map((lessonId) => ({ lessonId })) });

  // The school marks two of them and refuses the third.
  await page.route('**/lessons/outcomes', async (route) => {
    const { lessonIds, outcome } = route.request().postDataJSON() as { lessonIds: string[]; outcome: string };
    // The first id is kept from the school and the other two are really sent, so the school's own
    // records agree with the mixed reply that the page gets.
    const [refused, ...others] = lessonIds;
    const response = await route.fetch({ postData: { lessonIds: others, outcome } });
    const { results, succeeded } = (await response.json()) as MarkResult;
    // The count of successes stays as the school gave it, 2, because the refused lesson is added
    // to the results only. The page has to work out the one failure itself or from its status.
    await route.fulfill({ response, json: { results: [{ id: refused, status: 'LOCKED' }, ...results], succeeded } });
  });
  await press(page, 'Zaznacz wszystkie');
  await press(page, 'Zaliczone (3)');
  await expect(page.getByText('Oznaczono 2, nie udało się 1.')).toBeVisible();
  await waiting(page, 2);
  await expect(boxes(page)).toHaveCount(1);
  // The refused lesson keeps its tick, so the next press can send it again without choosing it
  // anew.
  await expect(boxes(page)).toBeChecked();
  // Has to go before the next try: with a single id the route would refuse that one and send the
  // school an empty list.
  await page.unroute('**/lessons/outcomes');
  await press(page, 'Zaliczone (1)');
  await expect(page.getByText('Lekcja zaliczona.')).toBeVisible();
  await waiting(page, 1);
});

test('a teacher records who was absent from a group’s lesson, also after a failed try', async ({
  page,
  school,
  signIn,
}) => {
  const path = `/lessons/${idOfLesson('group')}/attendance`;
  // Both failures must be used up by the first press of the save button, because the second press
  // is expected to succeed.
  school.control.fail({ path, cut: 'before', times: 2 });
  await signIn('kacper');
  await press(page, /^Obecność/);
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('checkbox', { name: /Antoni Mazurek/ }).click();
  await press(page, 'Zapisz obecność');
  await expect(sheet.getByRole('alert')).toHaveText(
    'Nie udało się zapisać obecności. Sprawdź internet i spróbuj ponownie.',
  );
  await press(page, 'Zapisz obecność');
  await expect(sheet).toHaveCount(0);
  await waiting(page, 12);
  const [, saved] = await school.control.requests(path);
  // The whole body is compared, so another id or an extra field would fail the test. Only absent
  // students are sent, not the whole group.
  expect(saved?.body).toEqual({ absentStudentIds: [user('antek').id] });
});

test('attendance that a colleague has recorded a moment earlier is not said to be one’s own', async ({
  page,
  school,
  signIn,
}) => {
  // Without live events the sheet can't know.
  await page.routeWebSocket(/.*/, () => {});
  await signIn('kacper');
  await press(page, /^Obecność/);
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('checkbox', { name: /Antoni Mazurek/ }).click();
  const path = `/lessons/${idOfLesson('group')}/attendance`;
  // Comes after the sheet was opened and changed, so the sheet still holds the state from before
  // the colleague's record when it is saved.
  await school.call('jadwiga', path, { absentStudentIds: [user('zofia').id] }, 'PUT');
  await press(page, 'Zapisz obecność');
  await expect(sheet.getByText(/^Zapisane/)).toBeVisible();
  // A text given as a string must match in full, so the advice to check the internet, seen after a
  // lost connection, must not appear here.
  await expect(sheet.getByRole('alert')).toHaveText('Nie udało się zapisać obecności.');
  // In a long group the error is seen only above the button.
  await expect(button(page, 'Zapisz obecność')).toBeDisabled();
  // A button that becomes disabled can't keep the focus. It has to land on something else inside
  // the sheet, or people using a keyboard would lose their place.
  await expect(sheet.locator(':focus')).toHaveCount(1);
});

test('a freed time is offered once', async ({ page, school, signIn }) => {
  const path = `/calendar-optimizer/freed-slots/${idOfLesson('cancelled')}/proposals`;
  // Refuses the first offer only. The second press reaches the school, which makes two requests in
  // all, and a third would mean that the page had sent one by itself.
  school.control.fail({ path, status: 409, problem: { code: 'plan_stale' } });
  await signIn('kacper');
  await press(page, /^Zaproponuj/);
  await expect(page.getByText('Ten termin przestał pasować — lista się odświeży.')).toBeVisible();
  await press(page, /^Zaproponuj/);
  await expect(page.getByText('wysłano')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Zaproponuj' })).toHaveCount(0);
  expect(await school.control.requests(path)).toHaveLength(2);
});

test('a freed time can be offered to the next student who could come', async ({ page, school, signIn }) => {
  // Without live events the list still has the student whom somebody else has asked.
  await page.routeWebSocket(/.*/, () => {});
  const move = { startsAt: at(3, '20:00'), endsAt: at(3, '21:00'), force: true, scope: 'OCCURRENCE' };
  // Moves the lesson before the teacher signs in, so the list already names this student, with
  // 20:00 as the time to be given up.
  await school.call('jadwiga', `/lessons/${idOfLesson('tomorrow')}/move`, move);
  await signIn('kacper');
  await expect(page.getByText('zamiast 20:00')).toBeVisible();
  // The same student is asked by somebody else while the page is open. The teacher's press then
  // brings up the next one, whose lesson is at 18:30.
  await school.call('jadwiga', '/term-proposals', { lessonId: idOfLesson('tomorrow'), openChoice: true });
  await press(page, /^Zaproponuj/);
  await expect(page.getByText('zamiast 18:30')).toBeVisible();
  await expect(button(page, /^Zaproponuj/)).toBeEnabled();
});

test('the day shows what it holds, and an error only while there is nothing to show', async ({
  page,
  school,
  signIn,
}) => {
  // The question mark in the pattern limits it to requests for lists. Addresses such as
  // /lessons/outcomes are left alone.
  const lists = /\/v1\/lessons\?/;
  let refused = 0;
  const refuse = () =>
    page.route(lists, (route) => {
      refused += 1;
      return route.fulfill({ status: 500 });
    });
  await refuse();
  await signIn('kacper');
  await expect(page.getByRole('alert')).toContainText('Serwer jest chwilowo niedostępny.');
  await expect(page.getByText('Dziś bez lekcji.')).toBeHidden();
  await page.unroute(lists);
  await press(page, 'Spróbuj ponownie');
  const running = page.getByRole('button', { name: /Antoni Mazurek, .*trwa/ });
  await expect(running).toBeVisible();
  // The hour beside a lesson is heard as a part of it.
  expect(await page.getByRole('main').ariaSnapshot()).not.toMatch(/text: "?\d\d:\d\d/);

  await refuse();
  const before = refused;
  school.control.emit(`user:${user('kacper').id}`, 'lessons');
  // Waits for at least two more refusals: if 3 were counted before, 5 are needed. Without this
  // wait the checks below could pass before the new loading had failed at all.
  await expect.poll(() => refused).toBeGreaterThan(before + 1);
  await expect(running).toBeVisible();
  await expect(page.getByRole('alert')).toHaveCount(0);

  await page.unroute(lists);
  await running.click();
  await expect(page.getByRole('dialog').getByText('Kacper Wilczek')).toBeVisible();
});

test('the day keeps its place while what waits is still being counted', async ({ page, school, signIn }) => {
  for (const path of ['/todo', '/term-proposals', '/ai-artifacts'])
    school.control.fail({ path, method: 'GET', waitMs: 1500, times: 2 });
  await signIn('kacper');
  const room = page.getByRole('button', { name: 'Otwórz pokój' });
  const place = async () => (await room.boundingBox())?.y ?? 0;
  // Measured while the three delayed replies are still on their way. The button Rozpatrz shows
  // that they have come, and only then is the place measured again.
  const before = await place();
  await expect(page.getByRole('button', { name: 'Rozpatrz' })).toBeVisible();
  // A second line in the banner is all that may come.
  expect(Math.abs((await place()) - before)).toBeLessThan(20);
});

test('on a tablet an owner’s lesson takes no more room for a guessed topic', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 1024, height: 900 });
  await page.route(/\/v1\/lessons\?/, async (route) => {
    const response = await route.fetch();
    const list = (await response.json()) as { items: { id: string; topic?: string }[] };
    // A field set to undefined is left out of the JSON, so the page gets this lesson without a
    // topic and shows a guess, marked with ~.
    const items = list.items.map((one) => (one.id === idOfLesson('next') ? { ...one, topic: undefined } : one));
    await route.fulfill({ response, json: { ...list, items } });
  });
  await signIn('jadwiga');
  const heightOf = async (name: RegExp) => (await page.getByRole('button', { name }).boundingBox())?.height;
  // The heights below are read once and not tried again, so the guess has to be on the page first.
  await expect(page.getByRole('button', { name: /Zofia Lipka, .* · ~/ })).toBeVisible();
  expect(await heightOf(/Zofia Lipka, .* · ~/)).toBe(await heightOf(/Antoni Mazurek, .*trwa/));
});

test('a ticked lesson is in view on a small phone, and so is what can be done with it', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await signIn('kacper');
  const box = boxes(page).first();
  // The lowest place where it can be pressed.
  await box.evaluate((element) => element.scrollIntoView({ block: 'end' }));
  await box.click();
  const mark = page.getByRole('button', { name: 'Zaliczone (1)' });
  await expect(mark).toBeInViewport({ ratio: 1 });
  const gap = async () => (await mark.boundingBox())!.y - (await box.boundingBox())!.y;
  // Compares the top edges of the two: a box at 500 and a button at 560 give 60, which is enough.
  // It is polled because the page may still be scrolling after the tick.
  await expect.poll(gap).toBeGreaterThan(44);
  await press(page, 'Nieobecność');
  await expect(page.getByRole('button', { name: 'Cofnij' })).toBeInViewport({ ratio: 1 });
});

test('a term whose replies were lost shows as it is stored, without an error and without a success', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('kacper');
  await press(page, 'Rozpatrz');
  await press(page, 'Inny termin: Antoni Mazurek');
  await page
    .getByRole('button', { name: /^Wybierz termin / })
    .first()
    .click();
  // The school stores the proposal, but its reply never arrives. The page can learn the outcome
  // only by asking again, and the button for withdrawing shows that it did.
  school.control.fail({ path: '/term-proposals/*/counter', cut: 'after', times: 2 });
  await press(page, 'Wyślij propozycję');
  const withdraw = page.getByRole('button', { name: 'Wycofaj propozycję: Antoni Mazurek' });
  await expect(withdraw).toBeVisible();
  // An absence is confirmed at once, so this check means something only after the stored proposal
  // has appeared.
  await expect(page.getByRole('alert')).toHaveCount(0);
  await expect(page.getByText('Propozycja wysłana.')).toHaveCount(0);
  // And can be taken back at once.
  await withdraw.click();
  // The name is matched exactly, so this presses the confirming button and not the one that also
  // names the student.
  await press(page, 'Wycofaj propozycję');
  await expect(page.getByText('Propozycja wycofana.')).toBeVisible();
});
