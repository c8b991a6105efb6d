/*
 * Takes a student through practice in the browser: reviews, lessons and timed tests that are
 * answered, interrupted, left and finished. A session begins through `start`, through the page's
 * own buttons, or through `school.call` where its id is needed before the page opens. `sent` then
 * picks answers and finishes from the school's record, which shows what was repeated, what was
 * lost and what never went out. The layout tests put their own questions in with `askInstead`,
 * which has to be called before `start`, since it catches the request that begins the session.
 */
import type { Page } from '@playwright/test';
import type { PracticeSession, QuestionResponse, StartRequest } from '#/learning/sessions/types.ts';
import { idOf } from '../school/base/index.ts';
import { courseIds } from '../school/courses/courses.ts';
import { lessonOf } from '../school/courses/lessons.ts';
import { assignmentId } from '../school/learning/homework-records.ts';
import type { DemoSchool } from '../school/school.ts';
import { expect, test } from './fixtures.ts';
import { press } from './hands.ts';

/**
 * The star stands for the session's id, which isn't known yet when a failure is queued.
 */
const ANSWERS = '/practice/sessions/*/answers';
const FINISH = '/practice/sessions/*/finish';

/** What the school received at any session. */
async function sent(school: DemoSchool, what: 'answers' | 'finish') {
  const requests = await school.control.requests();
  // The slash at the end of the prefix leaves out the request that begins a session, whose path
  // stops before it.
  return requests.filter(({ path }) => path.startsWith('/practice/sessions/') && path.endsWith(what));
}

/**
 * Ids that aren't given become empty strings, since `URLSearchParams` would write a missing value
 * as the word "undefined".
 */
const start = (page: Page, { courseId: course, kind, lessonId = '', assignmentId: task = '' }: StartRequest) =>
  page.goto(`/practice/new?${new URLSearchParams({ course, kind, lesson: lessonId, assignment: task })}`);

test('a review: a response without a reply is sent once more as it was, and a missed question comes back', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('zofia');
  // The school keeps the answer and only the reply is dropped, so the second sending is a true
  // repeat.
  school.control.fail({ path: ANSWERS, cut: 'after' });
  await start(page, { courseId: courseIds.python, kind: 'REVIEW' });
  await press(page, '==');
  await press(page, 'else');
  await press(page, 'Sprawdź');
  await expect(page.getByText('Nie udało się wysłać odpowiedzi.')).toBeVisible();
  await press(page, 'Spróbuj ponownie');
  await expect(page.getByText('Świetnie!')).toBeVisible();
  const [first, second] = await sent(school, 'answers');
  expect(first?.body).toMatchObject({ position: 0, answer: { values: ['==', 'else'] } });
  // Body and key are compared together: the key lets the school recognise the repeat, and that
  // holds only while the body is the same too.
  expect([second?.body, second?.headers['idempotency-key']]).toEqual([first?.body, first?.headers['idempotency-key']]);

  await press(page, 'Dalej');
  // Not knowing counts as a miss, which puts the question at the end of the session once more.
  await press(page, 'Nie wiem');
  await expect(page.getByText('To pytanie wróci na końcu sesji.')).toBeVisible();
  await press(page, 'Dalej');
  await expect(page.getByText('Wraca po pomyłce')).toBeVisible();
  // Each press adds a line to the answer, so the order of this list is the answer. Names match as
  // parts of longer ones here, and `first()` settles it when several buttons fit.
  for (const line of ['godzina = 3', 'if godzina < 6:', 'print("MIAU!")', 'else:', 'print("chrr")'])
    await page.getByRole('button', { name: line }).first().click();
  await press(page, 'Sprawdź');
  await expect(page.getByText('O to chodziło!')).toBeVisible();
  await press(page, 'Dalej');

  await expect(page.getByRole('heading', { name: 'Dobra robota.' })).toBeVisible();
  // Three answers were given to two questions. The returned one adds nothing to the total, and
  // getting it right later doesn't undo the miss.
  await expect(page.getByText('1 z 2 pytań')).toBeVisible();
  // She had studied before on that day.
  await expect(page.getByRole('img', { name: /^Seria: \d+ dni$/ })).toBeVisible();
  expect(await sent(school, 'finish')).toHaveLength(1);
  // The one in brackets is the missed question, and the new session opens with it.
  await press(page, 'Popraw błędy (1)');
  await expect(page.getByText('Kot ma miauczeć tylko w nocy.')).toBeVisible();
});

test('a timed test is left, resumed, and handed in once when its time is up, beneath what one is writing', async ({
  context,
  page,
  school,
  signIn,
}) => {
  // Triples the time limit, as the test has to wait for a real countdown.
  test.slow();
  await signIn('zofia');
  const test60s = { courseId: courseIds.matematyka, kind: 'TEST', testId: idOf('test/minutowka') };
  // Begun at the school, so the id is known and the page can be left and opened again by its
  // address.
  const { id } = await school.call<PracticeSession>('zofia', '/practice/sessions', test60s);

  await page.goto(`/practice/${id}`);
  await page.getByRole('button', { name: 'Pytanie 3' }).click();
  await expect(page.getByRole('button', { name: 'Pytanie 1, pominięte' })).toBeVisible();
  // The third question may be of either type, so whichever control comes shows that it is drawn.
  // `first()` is needed because `or` can match several elements.
  await page.getByRole('radio', { name: 'Fałsz' }).or(page.getByRole('textbox')).first().waitFor();
  await press(page, 'Wyjdź ze sprawdzianu');
  await press(page, 'Wyjdź');
  await expect(page.getByRole('tab', { name: /Dziś/ })).toBeVisible();

  // Of the 60 seconds at most 8 are left after this, hence a timer that begins with 0:0.
  school.control.moveClock(52_000);
  // Refuses one finish. Together with the accepted one that makes the two counted at the end.
  school.control.fail({ path: FINISH, status: 503 });
  await page.goto(`/practice/${id}`);
  await expect(page.getByRole('timer')).toHaveText(/^0:0/);
  // The sheet has to be open and written in before the time is up, to show that handing in takes
  // neither the focus nor the text.
  await press(page, 'Zgłoś błąd w pytaniu');
  const comment = page.getByRole('textbox', { name: 'Uwaga do pytania' });
  await comment.fill('Dwie odpowiedzi są dobre.');
  // Cut off before the time runs out, so the test can't be handed in until the connection is back.
  await context.setOffline(true);
  await expect(page.getByText('Gdy wróci internet, sprawdzian zostanie oddany')).toBeVisible({ timeout: 20_000 });
  await expect(comment).toBeFocused();
  await context.setOffline(false);
  await expect(page.getByText('Czas minął — sprawdzian oddany automatycznie.')).toBeVisible({ timeout: 20_000 });
  await expect(comment).toHaveValue('Dwie odpowiedzi są dobre.');
  await press(page, 'Wyślij zgłoszenie');
  await expect(page.getByText('Zgłoszenie wysłane')).toBeVisible();
  await expect(page.getByText('Niezaliczony')).toBeVisible();
  expect(await sent(school, 'finish')).toHaveLength(2);
});

const setVisible = (page: Page, isVisible: boolean) =>
  page.evaluate(
    (visibilityState) => {
      // An own property hides the browser's read-only one. It has to be configurable, or the
      // second call, which sets it back, would throw.
      Object.defineProperty(document, 'visibilityState', { configurable: true, value: visibilityState });
      // Setting the value fires no event, so the page has to be told by hand.
      document.dispatchEvent(new Event('visibilitychange'));
    },
    isVisible ? 'visible' : 'hidden',
  );

test('a test keeps the school’s time when the device’s clock is changed', async ({ page, school, signIn }) => {
  await signIn('zofia');
  const test60s = { courseId: courseIds.matematyka, kind: 'TEST', testId: idOf('test/minutowka') };
  const { id } = await school.call<PracticeSession>('zofia', '/practice/sessions', test60s);
  // Installed before the page loads, so that its dates and timers run on the clock that is changed
  // below.
  await page.clock.install();
  await page.goto(`/practice/${id}`);
  await page.getByRole('button', { name: 'Pytanie 3' }).click();
  const isRight = async () => {
    // Accepts 0:20 to 0:59. An hour's error in either direction would fall outside: the time would
    // be up, or far more than a minute would be left.
    await expect(page.getByRole('timer')).toHaveText(/^0:[2-5]\d$/);
    await expect(page.getByRole('button', { name: /^Pytanie 3, / })).toBeVisible();
  };
  // While the test is open.
  const read = page.waitForResponse(`**/practice/sessions/${id}`);
  await page.clock.setSystemTime(Date.now() + 3_600_000);
  await read;
  await isRight();

  // In another app. The first read after that fails.
  await setVisible(page, false);
  // `Date.now()` is the test's own clock and not the page's. The page goes from an hour ahead to
  // an hour behind, which is two hours back.
  await page.clock.setSystemTime(Date.now() - 3_600_000);
  // Fails one reading only, and no sending: the time has to be right even though the first look at
  // the school brings nothing.
  school.control.fail({ path: '/practice/sessions/*', method: 'GET', status: 503 });
  await setVisible(page, true);
  await isRight();
  // The jump forward made the minute look long over, and still nothing was handed in.
  expect(await sent(school, 'finish')).toHaveLength(0);
});

test('every type of question can be answered', async ({ page, school, signIn }) => {
  test.slow();
  await signIn('zofia');
  // The questions come from the homework, so the steps below have to stand in its order.
  await start(page, { courseId: courseIds.matematyka, kind: 'REVIEW', assignmentId: assignmentId('zagle') });
  const type = (text: string, place = 0) => page.getByRole('textbox').nth(place).fill(text);
  // Clicks one after another, each once the one before is done, because the order of the words is
  // part of some answers. Exact names keep '1' from matching '12' or '144'.
  const choose = (role: 'radio' | 'checkbox' | 'button', ...names: string[]) =>
    names.reduce<Promise<void>>(
      (before, name) => before.then(() => page.getByRole(role, { name, exact: true }).first().click()),
      Promise.resolve(),
    );

  // Each pair holds what one does on the screen and what the school must receive for it. The two
  // differ where the screen shows a label: the option '5' is sent as the id 'b', and '√4' as its
  // formula in source form.
  const steps: [() => Promise<void>, QuestionResponse][] = [
    [() => type('6'), { text: '6' }],
    [() => choose('radio', 'Fałsz'), { value: false }],
    [() => choose('checkbox', 'cyrkiel', 'linijkę', 'ołówek'), { optionIds: ['a', 'b', 'c'] }],
    [() => type('rozwartokatny'), { text: 'rozwartokatny' }],
    [() => choose('checkbox', 'podstawę', 'wysokość opuszczoną na tę podstawę'), { optionIds: ['a', 'b'] }],
    [
      () => choose('button', 'Pole', 'trójkąta', 'to', 'połowa', 'pola', 'prostokąta'),
      { items: ['Pole', 'trójkąta', 'to', 'połowa', 'pola', 'prostokąta'] },
    ],
    [() => choose('radio', '5'), { optionId: 'b' }],
    [() => type('28'), { text: '28' }],
    [() => choose('radio', 'Prawda'), { value: true }],
    [
      () => choose('button', '√4', '2', '√81', '9', '√1', '1', '√144', '12'),
      { pairs: { '$\\sqrt{4}$': '2', '$\\sqrt{81}$': '9', '$\\sqrt{1}$': '1', '$\\sqrt{144}$': '12' } },
    ],
    [() => type('36').then(() => type('8', 1)), { values: ['36', '8'] }],
  ];
  for (const [answer] of steps) {
    await answer();
    await press(page, 'Sprawdź');
    await press(page, 'Dalej');
  }
  // The last question is a card that one judges oneself, so it has no place among the steps.
  await page.getByRole('button', { name: 'Pokaż odpowiedź' }).press('Enter');
  // A second press says nothing yet.
  await page.keyboard.press('Enter');
  await press(page, 'Znam');
  await press(page, 'Dalej');
  await expect(page.getByText('12 z 12 pytań')).toBeVisible();

  const answers = (await sent(school, 'answers')).map(({ body }) => body as { position: number; answer: object });
  // Eleven steps and the card make twelve answers, compared in the order in which they were sent.
  expect(answers.map(({ answer }) => answer)).toEqual([...steps.map(([, answer]) => answer), { known: true }]);
  // No position is missing or sent twice. A question that came back after a miss would add a
  // thirteenth.
  expect(answers.map(({ position }) => position)).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11]);
});

test('a question of a type to come leaves a way on', async ({ page, signIn }) => {
  await signIn('zofia');
  await start(page, { courseId: courseIds.szachy, kind: 'LESSON', lessonId: lessonOf('koncowki').id });
  await expect(page.getByText('wymaga nowszej wersji aplikacji')).toBeVisible();
  // The page can't draw this question, but it must not hold up the one behind it.
  await press(page, 'Pomiń');
  await page.getByRole('radio', { name: /^Czym zechcesz/ }).click();
  await press(page, 'Sprawdź');
  await press(page, 'Dalej');
  await press(page, 'Zakończ sesję');
  // The skipped question stays in the total and only the answered one counts as right.
  await expect(page.getByText('1 z 2 pytań')).toBeVisible();
});

test('without a connection there is a way out, and nothing is lost', async ({ context, page, school, signIn }) => {
  await signIn('zofia');
  await start(page, { courseId: courseIds.python, kind: 'REVIEW' });
  // Answered while still online, and so the one answer that the school has at the end.
  await press(page, 'Nie wiem');
  await press(page, 'Dalej');
  await context.setOffline(true);
  await expect(page.getByText('Odpowiedź wyślesz, gdy wróci internet.')).toBeVisible();
  // Locked, so that no answer is given that couldn't be sent.
  await expect(page.getByRole('button', { name: 'Nie wiem' })).toBeDisabled();
  await press(page, 'Zakończ i wyjdź');
  await press(page, 'Zakończ');
  await expect(page.getByText('Nie udało się zakończyć sesji.')).toBeVisible();
  // The question before leaving has a button of that name too, until it has faded.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await press(page, 'Zamknij');
  await expect(page.getByRole('tab', { name: /Dziś/ })).toBeVisible();
  expect(await sent(school, 'answers')).toHaveLength(1);
  // The page did try to finish, as its notice says, but the request never reached the school.
  expect(await sent(school, 'finish')).toHaveLength(0);
});

test('a session that can’t be finished says so, whether one stays or has left', async ({ page, school, signIn }) => {
  await signIn('zofia');
  await start(page, { courseId: courseIds.python, kind: 'REVIEW' });
  await press(page, 'Nie wiem');
  await expect(page.getByText('To pytanie wróci na końcu sesji.')).toBeVisible();
  // Both finishes fail, each after 2.5 seconds. The wait gives time to open and close the question
  // about leaving while the result is still being counted.
  school.control.fail({ path: FINISH, status: 500, waitMs: 2500, times: 2 });
  await press(page, 'Zakończ i wyjdź');
  await press(page, 'Zakończ');
  await expect(page.getByText('Liczę wynik…')).toBeVisible();
  // Asks to leave during the count and then stays, so the failure has to show within the session.
  await press(page, 'Zakończ i wyjdź');
  await press(page, 'Odpowiadaj dalej');

  const failure = page.getByText('Nie udało się zakończyć sesji.');
  await expect(failure).toBeVisible();
  await expect(page.getByText('To pytanie wróci na końcu sesji.')).toBeVisible();
  // What was heard before is not read out again.
  await expect(page.getByRole('alert')).toHaveText(/^Nie udało się zakończyć sesji/);
  // The dismissed question must not come back with the failure.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await press(page, 'Spróbuj ponownie');
  // Leaves while the second finish is still under way. Its failure arrives on another page and has
  // to be told there.
  await press(page, 'Zamknij');
  await expect(page.getByRole('tab', { name: /Dziś/ })).toBeVisible();
  await expect(failure).toBeVisible();
});

test('a question answered on another phone is passed over', async ({ page, school, signIn }) => {
  await signIn('zofia');
  await start(page, { courseId: courseIds.python, kind: 'REVIEW' });
  await press(page, '==');
  // The address first says `new`, and the id replaces it once the session exists. Reading it
  // earlier would give no id.
  await page.waitForURL(/\/practice\/[\da-f-]{36}/);
  const id = new URL(page.url()).pathname.split('/').at(-1);
  // Answers the question that the page still shows, at the same position, as another device would.
  const answer = { position: 0, answer: { values: ['==', 'else'] }, timeMs: 1 };
  await school.call('zofia', `/practice/sessions/${id}/answers`, answer);

  await press(page, 'else');
  await press(page, 'Sprawdź');
  // The page's own answer comes second for position 0. It has to move on to the next question,
  // without an error and without ending the session.
  await expect(page.getByText('Kot ma miauczeć tylko w nocy.')).toBeVisible();
  expect(await sent(school, 'finish')).toHaveLength(0);
});

test('the keyboard goes on from what came in place of the pressed button', async ({ page, signIn }) => {
  await signIn('zofia');
  await start(page, { courseId: courseIds.matematyka, kind: 'LESSON', lessonId: lessonOf('ulamki').id });
  await page.getByRole('radio').nth(1).press('Space');
  await page.getByRole('button', { name: 'Sprawdź' }).press('Enter');
  // The pressed button is gone, and without this the focus would be lost with it. From the verdict
  // one Tab has to reach the way on, which the two keys below rely on.
  await expect(page.getByText('Świetnie!')).toBeFocused();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: 'Prawda czy fałsz?' })).toBeFocused();
});

test('a second press of Enter places no second word, and the next word is one step away', async ({ page, signIn }) => {
  await signIn('zofia');
  await start(page, { courseId: courseIds.python, kind: 'REVIEW' });
  // The second Enter goes to whatever has the focus by then and not to the named button, just as
  // when a key is pressed twice by mistake.
  const pressTwice = async (name: string) => {
    await page.getByRole('button', { name, exact: true }).first().press('Enter');
    await page.keyboard.press('Enter');
  };
  const focused = page.locator(':focus');
  // The question has to be there before any key is pressed.
  await expect(page.getByText('if miska luka 1 "pusta":')).toBeAttached();
  await pressTwice('else');
  // The first gap holds the word and the second still shows its number, so the second Enter placed
  // nothing.
  await expect(page.getByRole('button', { name: /^Luka/ })).toHaveText(['else', '2']);
  await page.keyboard.press('Tab');
  await expect(focused).toHaveAccessibleName('==');

  await press(page, 'Nie wiem');
  await press(page, 'Dalej');
  const order = page.getByRole('group', { name: /^Twoja kolejność/ });
  await pressTwice('godzina = 3');
  await expect(order).toHaveAccessibleName('Twoja kolejność: godzina = 3');
  await pressTwice('else:');
  // A line that was placed is taken out when it is pressed again. The order goes from both lines
  // to 'else:' alone, and the second Enter must not put the line back.
  await pressTwice('godzina = 3');
  await expect(order).toHaveAccessibleName('Twoja kolejność: else:');
  await page.keyboard.press('Tab');
  await expect(focused).toHaveAccessibleName('else:');
});

test('by keyboard, a test begins at its question, and the other questions are one stop', async ({ page, signIn }) => {
  await signIn('zofia');
  await page.getByRole('tab', { name: /^Nauka/ }).press('Enter');
  await page.getByRole('button', { name: /^Sprawdzian: od potęg/ }).press('Enter');
  await page.getByRole('button', { name: 'Zaczynam' }).press('Enter');
  await expect(page.getByRole('heading', { name: 'Wybierz jedną odpowiedź' })).toBeFocused();
  // Walks backwards from the heading. The numbered questions take a single stop: were each of them
  // one, 'Pytanie 14' would come third instead of the way out.
  for (const stop of ['Oddaj', 'Pytanie 15', 'Wyjdź ze sprawdzianu']) {
    await page.keyboard.press('Shift+Tab');
    await expect(page.locator(':focus')).toHaveAccessibleName(stop);
  }
});

test('a link from outside can’t begin a test', async ({ page, school, signIn }) => {
  await signIn('zofia');
  await page.goto(`/practice/new?course=${courseIds.matematyka}&kind=TEST&test=${idOf('test/minutowka')}`);
  await expect(page).toHaveURL(/\/learn$/);
  // Being sent to another page isn't enough: no session may have begun on the way.
  expect(await school.control.requests('/practice/sessions')).toHaveLength(0);
});

test('a question is reported, also by whoever closes the sheet at once', async ({ page, school, signIn }) => {
  await signIn('zofia');
  // Delays the reply so that the sheet is closed, and another one opened, before it comes.
  school.control.fail({ path: '/questions/*/flag', waitMs: 1000 });
  await start(page, { courseId: courseIds.python, kind: 'REVIEW' });
  await press(page, 'Zgłoś błąd w pytaniu');
  await page.getByRole('textbox', { name: 'Uwaga do pytania' }).fill(' Kot nie mówi. ');
  await press(page, 'Wyślij zgłoszenie');
  await press(page, 'Anuluj');
  await press(page, 'Nie wiem');
  await press(page, 'Dalej');
  // Opens the sheet for the next question while the first report may still be under way. The reply
  // to the first must not close it.
  await press(page, 'Zgłoś błąd w pytaniu');
  await expect(page.getByText('Zgłoszenie wysłane')).toBeVisible();
  await expect(page.getByRole('dialog', { name: 'Zgłoś pytanie' })).toBeVisible();
  const flags = (await school.control.requests()).filter(({ path }) => path.endsWith('/flag'));
  // One report went out although its sheet was cancelled, and the spaces around the text are gone.
  expect(flags.map(({ body }) => body)).toEqual([{ reason: 'Kot nie mówi.' }]);
});

/** Has the next session ask these. */
const askInstead = (page: Page, questions: object[]) =>
  page.route('**/practice/sessions', async (route) => {
    // The request does reach the school, so the session and its id are real and later requests
    // find it. Only the questions in the reply are exchanged.
    const response = await route.fetch();
    const session = (await response.json()) as PracticeSession;
    // The later spread wins: the school's question is the ground, the given fields lie over it,
    // and position and prompt are set last. So a test names only what it cares about.
    const items = questions.map((one, position) => ({ ...session.items[position], ...one, position, prompt: 'Jak?' }));
    await route.fulfill({ response, json: { ...session, items } });
  });

test('a comma behind a long gap stays in its column', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await signIn('zofia');
  await askInstead(page, [{ type: 'GAPS', view: { text: 'Zamek w [[0]], koniec.', gapCount: 1 } }]);
  await start(page, { courseId: courseIds.python, kind: 'REVIEW' });
  const gap = page.getByRole('textbox', { name: 'Luka 1 z 1' });
  // Long enough to fill a line of its own on the narrow screen, which pushes the comma to the
  // next.
  await gap.fill('Konstantynopolu nad Bosforem');
  await page.evaluate(() => (document.documentElement.style.fontSize = '200%'));
  const left = async (text: string) => (await page.getByText(text, { exact: true }).boundingBox())!.x;
  // The left edge of the first word is measured once, before the polling starts. The comma is
  // measured again until it stands at the same edge, since the new font size takes a moment to
  // settle.
  await expect.poll(() => left(',')).toBe(await left('Zamek'));
});

test('the answers stay where they are when the lesson’s title comes', async ({ page, school, signIn }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await signIn('zofia');
  // The question is marked as one that came back and as taken from a lesson, so there are notes
  // above it, the lesson's title among them.
  await askInstead(page, [{ type: 'TRUE_FALSE', view: {}, requeueOf: 0, fromStudentLesson: true }]);
  // The title comes with the modules, and the delay leaves time to measure the page without it.
  school.control.fail({ path: '/courses/*/modules', waitMs: 2000 });
  await start(page, { courseId: courseIds.python, kind: 'REVIEW' });
  const answer = page.getByRole('radio', { name: 'Prawda' });
  await answer.waitFor();
  await page.evaluate(() => (document.documentElement.style.fontSize = '200%'));
  const title = page.getByText('if, czyli gdyby kot');
  // Makes sure that the title is still missing. If it were there already, both measurements would
  // agree whatever the layout did.
  await expect(title).toHaveCount(0);
  const before = await answer.boundingBox();
  await title.waitFor();
  // Compares the whole box, so neither a shift nor a change of size gets through.
  expect(await answer.boundingBox()).toEqual(before);
});

test('words that are longer than a line stay on the screen', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await signIn('zofia');
  const long = 'Konstantynopolitańczykowianeczka';
  const options = [{ id: 'a', text: long }];
  // Puts the same word in three places: an option, a piece to be ordered and a word for a gap.
  const questions = [
    { type: 'MULTI', view: { options } },
    { type: 'ORDER', view: { mode: 'TOKENS', items: [long, 'śpi'] } },
    { type: 'GAPS', view: { text: '[[0]] śpi.', gapCount: 1, bank: [long, 'kot'] } },
  ];
  await askInstead(page, questions);
  await start(page, { courseId: courseIds.python, kind: 'REVIEW' });
  // Once for each question. The missed ones would come back at the end, but the loop stops before
  // that.
  for (const _ of questions) {
    const word = page.getByText(long).first();
    await word.waitFor();
    await page.evaluate(() => (document.documentElement.style.fontSize = '200%'));
    await expect
      .poll(async () => {
        // With no box the position becomes -1, which fails the check, and the poll tries again
        // instead of throwing.
        const { x = -1, width = 0 } = (await word.boundingBox()) ?? {};
        // Both edges count on a screen 360 wide: from 16 with a width of 300 the word ends at 316
        // and passes, with 350 it ends at 366 and fails.
        return x > 0 && x + width < 360;
      })
      .toBe(true);
    await press(page, 'Nie wiem');
    await press(page, 'Dalej');
  }
});
