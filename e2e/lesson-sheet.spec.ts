/*
 * Drives the lesson sheet in a browser: marking, topics, term proposals, cancelling, opening the
 * room and attendance. The tests sign in, open a lesson by its name through openLesson, press
 * controls by their labels, and check what the page shows and, in several cases, which requests
 * the school has recorded. The school's control makes chosen requests fail, wait or lose their
 * reply; it is set just before the press that is to meet this, so that no earlier request uses it
 * up.
 */
import { at, idOf } from '../school/base/index.ts';
import { user } from '../school/people/people.ts';
import { expect, test } from './fixtures.ts';
import { press } from './hands.ts';
import { idOfLesson, openLesson } from './lessons.ts';

test('a mark saves the typed topic along, and can be taken back', async ({ page, school, signIn }) => {
  await signIn('kacper');
  await openLesson(page, 'to-mark/0');
  await press(page, 'Zmień');
  await page.getByLabel('Temat lekcji').fill('Ułamki na pizzy');
  await press(page, 'Zaliczona');
  await expect(page.getByRole('dialog')).toHaveCount(0);

  const sheet = await openLesson(page, 'to-mark/0');
  await expect(sheet.getByRole('heading', { name: 'Ułamki na pizzy' })).toBeVisible();
  await expect(sheet.getByText('zaliczona', { exact: true })).toBeVisible();
  await press(page, 'Cofnij oznaczenie');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Cofnij' }).click();
  await expect(page.getByText('Oznaczenie cofnięte')).toBeVisible();
  // toMatchObject allows more fields in an object but not more items in an array, so this also
  // says that one request was sent.
  expect(await school.control.requests(`/lessons/${idOfLesson('to-mark/0')}/revert`)).toMatchObject([
    { body: { force: false } },
  ]);
});

test('a lesson that was held since the calendar was opened says what it was about', async ({
  page,
  school,
  signIn,
}) => {
  const start = at(2, '17:00');
  await signIn('kacper');
  // The calendar goes by the time at which it was opened.
  school.control.moveClock(3 * 86_400_000);
  // The clock has moved by 3 * 86_400_000 ms, three days, so a lesson that starts on day 2 lies
  // behind it and can be completed. The call goes to the school directly, past the page.
  await school.call('kacper', `/lessons/${idOfLesson('zofia/6')}/complete`, {});
  await page.goto(`/lessons?at=${encodeURIComponent(start)}`);
  await expect(page.getByRole('dialog').getByText('z pokrycia programu')).toBeVisible();
});

test('a topic is written on from its end', async ({ page, signIn }) => {
  await signIn('kacper');
  await openLesson(page, 'tomorrow');
  await press(page, 'Zmień');
  // Keys go to whatever has the focus. Nothing is clicked or filled before, so Zmień itself must
  // put the caret behind the old topic.
  await page.keyboard.type(' i w domu');
  // With the caret at the start, or the old topic replaced, the value would begin with the typed
  // space, which \S refuses.
  await expect(page.getByLabel('Temat lekcji')).toHaveValue(/^\S.+ i w domu$/);
});

test('a student who asks for another term is offered a third one', async ({ page, school, signIn }) => {
  await signIn('kacper');
  const sheet = await openLesson(page, 'antek/to-move');
  await press(page, 'Zaproponuj inny termin');
  await press(page, 'Wyślij propozycję');
  await expect(page.getByRole('alert')).toHaveText('Wybierz termin.');
  await page
    .getByRole('button', { name: /^Wybierz termin .*polecany/ })
    .first()
    .click();

  // A link has opened the sheet, so the browser's Back would leave the app.
  const [question] = await Promise.all([page.waitForEvent('dialog'), page.evaluate(() => history.back())]);
  // waitForEvent is started together with the step back, or the question could come up unheard.
  // Dismissing it means staying, and the chosen term must outlive this question and the next, as
  // it is sent without being chosen again.
  await question.dismiss();
  await press(page, 'Zamknij');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Zostań' }).click();
  await press(page, 'Wyślij propozycję');
  await expect(page.getByText('Propozycja wysłana')).toBeVisible();
  await expect(sheet).toHaveCount(0);

  const again = await openLesson(page, 'antek/to-move');
  await expect(again.getByText('Propozycja czeka na ucznia')).toBeVisible();
  expect(await school.control.requests(`/term-proposals/${idOf('proposal/antek')}/counter`)).toHaveLength(1);
});

test('a decision that comes after the student has withdrawn says so', async ({ page, school, signIn }) => {
  // Without live events the sheet can't know.
  await page.routeWebSocket(/.*/, () => {});
  // The empty handler keeps the socket from reaching a server, so the page gets neither events nor
  // an error. It must be set before the app opens its socket, so before signing in.
  await signIn('kacper');
  await openLesson(page, 'antek/to-move');

  await school.call('antek', `/term-proposals/${idOf('proposal/antek')}/withdraw`, {});
  await press(page, 'Zaakceptuj');
  await expect(page.getByRole('alert')).toHaveText('Ta sprawa została już rozpatrzona. Odśwież skrzynkę.');
});

test('nobody agrees to a term that is over', async ({ page, school, signIn }) => {
  await page.clock.install();
  await signIn('kacper');
  await openLesson(page, 'antek/to-move');
  // setSystemTime changes what Date tells but fires no timers, so the jump itself wakes nothing in
  // the sheet. The term has to be compared with the time of the press.
  await page.clock.setSystemTime(at(6, '17:30'));
  await press(page, 'Zaakceptuj');
  await expect(page.getByRole('alert')).toHaveText('Ten termin już minął. Wybierz późniejszy.');
  // The jump was in the page's clock alone and the school's was not moved, so the refusal has to
  // come from the page.
  expect(await school.control.requests(`/term-proposals/${idOf('proposal/antek')}/accept`)).toHaveLength(0);
});

test('a cancellation that nobody could be asked about leads back to the lesson once it shows', async ({
  page,
  school,
  signIn,
}) => {
  const id = idOfLesson('tomorrow');
  await signIn('kacper');
  const sheet = await openLesson(page, 'tomorrow');
  await press(page, 'Więcej');
  await press(page, 'Odwołaj lekcję…');
  // The cancellation is carried out but its reply is lost, twice, so one repeat doesn't help
  // either.
  school.control.fail({ path: `/lessons/${id}/cancel`, cut: 'after', times: 2 });
  // The pattern ends with the id, so /cancel still gets through while reads of the lesson are
  // aborted. The page's own address fits it too, so it must not be set before openLesson.
  await page.route(`**/lessons/${id}`, (route) => route.abort());
  await press(page, 'Odwołaj');
  await expect(page.getByRole('alert')).toContainText('Brak połączenia z serwerem.');
  await page.unroute(`**/lessons/${id}`);
  // Nothing is pressed after the route is lifted: the sheet must find the cancellation by itself
  // and then drop its error.
  await expect(sheet.getByRole('button', { name: 'Przywróć lekcję' })).toBeVisible();
  await expect(page.getByRole('alert')).toHaveCount(0);
});

test('a decision whose reply is lost leaves no error once the lesson shows it', async ({ page, school, signIn }) => {
  await signIn('kacper');
  const sheet = await openLesson(page, 'antek/to-move');
  school.control.fail({ path: '/term-proposals/*/accept', cut: 'after', times: 2 });
  // Nor can the school be asked at once what it holds.
  school.control.fail({ path: '/term-proposals', method: 'GET', cut: 'before' });
  await press(page, 'Zaakceptuj');
  await expect(sheet.getByRole('button', { name: 'Zaakceptuj' })).toHaveCount(0);
  await expect(sheet.getByRole('button', { name: 'Przełóż' })).toBeEnabled();
  await expect(page.getByRole('alert')).toHaveCount(0);
});

test('a request for a new lesson is confirmed in the sheet itself', async ({ page, school, signIn }) => {
  await signIn('kacper');
  await openLesson(page, 'hania/requested');
  school.control.fail({ path: '/term-proposals/*/accept', status: 503 });
  await press(page, 'Potwierdź');
  await expect(page.getByRole('alert')).toHaveText('Serwer chwilowo nie odpowiada. Spróbuj za chwilę.');
  await press(page, 'Potwierdź');
  await expect(page.getByText('Termin potwierdzony')).toBeVisible();
  const sheet = await openLesson(page, 'hania/requested');
  await expect(sheet.getByText('zaplanowana')).toBeVisible();
});

test('a room that does not open leaves the sheet with the reason', async ({ page, school, signIn }) => {
  await signIn('kacper');
  const sheet = await openLesson(page, 'next');
  school.control.fail({ path: '/lessons/*/start', status: 500 });
  await press(page, 'Otwórz pokój');
  await expect(sheet.getByText('Serwer jest chwilowo niedostępny. Spróbuj za chwilę.')).toBeVisible();
  await press(page, 'Otwórz pokój');
  await expect(sheet).toHaveCount(0);
  expect(await school.control.requests(`/lessons/${idOfLesson('next')}/start`)).toHaveLength(2);
});

test('a room that opens after its sheet was closed leaves the screen beneath alone', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('kacper');
  await openLesson(page, 'next');
  school.control.fail({ path: '/lessons/*/start', waitMs: 500 });
  // Listening starts before the press, and the reply is held for 500 ms so that the sheet is
  // closed before it comes.
  const started = page.waitForResponse(/\/start$/);
  await press(page, 'Otwórz pokój');
  await press(page, 'Zamknij');
  await started;
  // If it led away, it would do so now.
  await page.waitForTimeout(300);
  // This check passes as soon as it is true, so without the pause it would be over before a late
  // move could happen.
  await expect(page).toHaveURL(/\/lessons/);
});

test('what comes in late moves nothing under the finger', async ({ page, signIn }) => {
  await signIn('kacper');
  // A gate: both requests wait at the route until texts.resolve() is called, which gives time to
  // measure the button without them.
  const texts = Promise.withResolvers<void>();
  await page.route(/\/brief$|\/ai-artifacts/, async (route) => {
    await texts.promise;
    await route.continue();
  });
  const sheet = await openLesson(page, 'next');
  const room = sheet.getByRole('button', { name: 'Otwórz pokój' });
  const place = await room.boundingBox();
  await expect(sheet.getByText('Przed lekcją')).toHaveCount(0);
  texts.resolve();
  await expect(sheet.getByText('Przed lekcją')).toBeVisible();
  expect(await room.boundingBox()).toEqual(place);
});

test('a topic that could not be saved stays typed, also where nothing else can be done', async ({
  page,
  school,
  signIn,
}) => {
  const path = `/lessons/${idOfLesson('group')}`;
  // The /v1 keeps the page's own address out, whose answer is no JSON. The real lesson passes with
  // an empty can, so the sheet is told that nothing is allowed.
  await page.route(`**/v1${path}`, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...(await response.json()), can: {} } });
  });
  await signIn('kacper');
  const sheet = await openLesson(page, 'group');
  await press(page, 'Zmień');
  await page.getByLabel('Temat lekcji').fill('Dogrywka ');
  school.control.fail({ path: `${path}/topic`, status: 500 });
  await press(page, 'Zapisz');
  await expect(page.getByRole('alert')).toHaveText('Serwer jest chwilowo niedostępny. Spróbuj za chwilę.');
  await press(page, 'Zapisz');
  await expect(sheet.getByRole('heading', { name: 'Dogrywka' })).toBeVisible();
  // It lies over the sheet, or nobody would see it.
  await press(page, 'Temat zapisany');
  await expect(page.getByRole('alert')).toHaveCount(0);
  expect((await school.control.requests(`${path}/topic`)).at(-1)?.body).toEqual({ topic: 'Dogrywka' });
});

test('attendance that is being recorded outlives a refresh', async ({ page, school, signIn }) => {
  await signIn('kacper');
  await openLesson(page, 'group');
  await press(page, 'Obecność');
  const antek = page.getByRole('checkbox', { name: /Antoni Mazurek/ });
  // A tick means absent here: the request at the end names this student in absentStudentIds.
  await antek.click();

  const path = `/lessons/${idOfLesson('group')}`;
  const before = (await school.control.requests(path)).length;
  school.control.emit(`user:${user('kacper').id}`, 'lessons', {}, idOfLesson('group'));
  // Waits until the event has made the page read the lesson again. Otherwise the tick would be
  // checked before a refresh could have wiped it.
  await expect.poll(async () => (await school.control.requests(path)).length).toBeGreaterThan(before);
  await expect(antek).toBeChecked();

  await press(page, 'Zapisz obecność');
  await expect(antek).toHaveCount(0);
  await expect(page.getByRole('dialog').getByText('zaliczona', { exact: true })).toBeVisible();
  expect(await school.control.requests(`${path}/attendance`)).toMatchObject([
    { body: { absentStudentIds: [user('antek').id] } },
  ]);
});

test('the rest of a series is cancelled from one of its lessons', async ({ page, school, signIn }) => {
  await signIn('kacper');
  await openLesson(page, 'zofia/8');
  await press(page, 'Więcej');
  await press(page, 'Odwołaj lekcję…');
  // Only the end of one lesson has a note, which may still be wanted.
  const note = page.getByLabel('Notatka dla ucznia (opcjonalnie)');
  await note.fill('Jestem chory.');
  await page.getByRole('radio', { name: /^Tę i następne/ }).click();
  await expect(note).toHaveCount(0);
  // The note is out of sight but not dropped, so Escape must still ask before it is lost.
  await page.keyboard.press('Escape');
  await page.getByRole('alertdialog', { name: 'Odrzucić zmiany?' }).getByRole('button', { name: 'Zostań' }).click();
  await press(page, 'Odwołaj');
  await expect(page.getByText('Odwołano 10 lekcji. Zaliczone zostają w historii.')).toBeVisible();
  // Day 2 + 2 * 7 is day 16: zofia/6 starts on day 2, and zofia/8 two weeks later. The series is
  // stopped from there, not from today.
  expect(await school.control.requests(`/lesson-series/${idOf('series/zofia')}/stop`)).toMatchObject([
    { body: { from: at(2 + 2 * 7, '17:00') } },
  ]);
});

test('a whole series whose end has lost its reply still tells what was cancelled', async ({ page, school, signIn }) => {
  await signIn('kacper');
  await openLesson(page, 'zofia/8');
  await press(page, 'Więcej');
  await press(page, 'Odwołaj lekcję…');
  await page.getByRole('radio', { name: /^Cały cykl/ }).click();
  school.control.fail({ path: '/lesson-series/*/stop', cut: 'after' });
  await press(page, 'Odwołaj');
  // Two more than from zofia/8 on. The lessons are already cancelled when the reply is lost, so a
  // repeat would find none left to count, and still 12 must show.
  await expect(page.getByText('Odwołano 12 lekcji. Zaliczone zostają w historii.')).toBeVisible();
});

test('the lesson leads to the conversation with its student', async ({ page, signIn }) => {
  await signIn('kacper');
  await openLesson(page, 'tomorrow');
  await press(page, 'Napisz');
  await expect(page).toHaveURL(/\/messages\/[\w-]+$/);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('on a small phone the actions of a lesson stand in one row', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await signIn('kacper');
  for (const [start, action] of [
    [at(1, '16:30'), 'Przełóż'],
    [at(-5, '17:00'), 'Cofnij oznaczenie'],
  ] as const) {
    await page.goto(`/lessons?at=${encodeURIComponent(start)}`);
    const sheet = page.getByRole('dialog');
    await expect(sheet.getByRole('button', { name: action })).toBeVisible();
    // Equal tops mean one row: 580, 580, 580 gives a set of one, while a wrapped 580, 580, 628
    // gives two.
    const heights = await Promise.all(
      [action, 'Napisz', 'Więcej'].map(async (name) => (await sheet.getByRole('button', { name }).boundingBox())?.y),
    );
    expect(new Set(heights).size, action).toBe(1);
  }
});
