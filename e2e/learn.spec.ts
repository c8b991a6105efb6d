/*
 * Takes a student through the course path, quizzes, tests, homework, daily reports and notes,
 * above all when replies are lost, late or refused. A test signs in, opens a screen by its tab or
 * its address, and acts mostly through press, which ignores whatever is inert. Trouble is arranged
 * before the action that meets it: page.route steps in between app and school and can replace or
 * rewrite a reply, while school.control.fail has the school itself fail, even after it has done
 * the work. What the school keeps of the requests then shows whether something was sent once,
 * twice or not at all.
 */
import type { Page } from '@playwright/test';
import { idOf } from '../school/base/index.ts';
import { courseIds } from '../school/courses/courses.ts';
import { assignmentId } from '../school/learning/homework-records.ts';
import { paper } from '../school/learning/paper.ts';
import { chooseAccount, expect, test } from './fixtures.ts';
import { choosePicture } from './hands.ts';

// The other tabs stay behind this one, out of reach.
const inReach = (page: Page) => page.locator(':not([inert] *)');
/**
 * A string has to match the whole name; a pattern may match a part of it.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' }).and(inReach(page));
const press = (page: Page, name: string | RegExp) => button(page, name).first().click();
const openLearn = (page: Page) => page.getByRole('tab', { name: /Nauka/ }).click();

test('from the next step to the quiz and back: the path has moved on', async ({ page }) => {
  await page.goto('/');
  await chooseAccount(page, 'marta');
  await press(page, /Sowa, Kursant/);
  await openLearn(page);
  await expect(page.getByRole('heading', { name: 'Quiz czeka.' })).toBeVisible();
  await expect(button(page, /^if, czyli gdyby kot umiał programować, .*tu jesteś/)).toBeAttached();
  await press(page, /^Rozwiąż quiz: if, czyli/);

  const pieces = async (...names: string[]) => {
    for (const name of names) await press(page, name);
  };
  // Functions, because the controls of a question exist only once the question before it has been
  // left.
  const answers = [
    () => pieces('==', 'else'),
    () => pieces('godzina = 3', 'if godzina < 6:', 'print("MIAU!")', 'else:', 'print("chrr")'),
    () => page.getByRole('radio', { name: 'duże i większe' }).click(),
    () => page.getByRole('radio', { name: 'Fałsz' }).click(),
    () => page.getByRole('textbox').fill('2'),
  ];
  for (const answer of answers) {
    await answer();
    await press(page, 'Sprawdź');
    await press(page, 'Dalej');
  }
  // The last card is judged by the student, so it goes on without Sprawdź.
  await pieces('Pokaż odpowiedź', 'Znam', 'Dalej', 'Gotowe');

  await expect(page.getByRole('heading', { name: /^Następna: Pętle/ })).toBeVisible();
  await expect(button(page, /^if, czyli gdyby kot umiał programować, .*zaliczona$/)).toBeAttached();
  await expect(button(page, /^Pętle, czyli jeszcze raz to samo, .*tu jesteś/)).toBeAttached();
  await expect(button(page, /^Seria: 1 dzień\. /)).toBeVisible();
});

test('a test tells what is ahead, begins once, and waits for whoever leaves it', async ({ page, school, signIn }) => {
  const testId = idOf('test/potegi-sprawdzian');
  await signIn('zofia');
  // The star at the end also covers a query after the path.
  const state = `**/practice/tests/${testId}/my*`;
  await page.route(state, (route) => route.fulfill({ status: 500 }));
  await page.goto('/learn');
  const node = button(page, /^Sprawdzian: od potęg do równań, sprawdzian/);
  await node.click();
  await expect(page.getByText('Nie udało się pobrać stanu sprawdzianu.')).toBeVisible();
  await page.unroute(state);
  // After the failure, this press only asks for the state again. Its arrival shows in the name of
  // the node, and the press after that opens the sheet.
  await node.click();
  await expect(node).toHaveAccessibleName(/do zrobienia/);
  await node.click();
  const sheet = page.getByRole('dialog');
  await expect(sheet).toContainText('Sprawdzian · zanim zaczniesz');
  await expect(sheet).toContainText('40 min od startu.');
  await press(page, 'Zaczynam');
  await expect(page.getByRole('timer')).toBeVisible();
  // The list has to match in length too, so exactly one session was begun, and for this test.
  expect(await school.control.requests('/practice/sessions')).toMatchObject([
    { body: { courseId: courseIds.matematyka, kind: 'TEST', testId, lessonId: idOf('curriculum/potegi-sprawdzian') } },
  ]);

  await press(page, 'Wyjdź ze sprawdzianu');
  await press(page, 'Wyjdź');
  // The running test is entered again from outside. The check below still finds one request for a
  // session: it is continued, not begun anew.
  await press(page, /^Sprawdzian w trakcie/);
  await expect(page.getByRole('timer')).toBeVisible();
  expect(await school.control.requests('/practice/sessions')).toHaveLength(1);

  // It is on even where the app can't read so.
  await press(page, 'Wyjdź ze sprawdzianu');
  await press(page, 'Wyjdź');
  // Matches only the two lists themselves, where the query follows at once, and not the addresses
  // below them.
  const lists = /\/(practice\/tests|assignments)\?/;
  await page.route(lists, (route) => route.fulfill({ status: 500 }));
  await page.reload();
  await expect(page.getByText('Nie udało się pobrać sprawdzianów.')).toBeVisible({ timeout: 10_000 });
  await node.click();
  await expect(page.getByText('Nie udało się pobrać stanu sprawdzianu.')).toBeVisible();
  await page.goto(`/learn/lesson/${idOf('curriculum/rownania')}`);
  await expect(page.getByText('Nie udało się pobrać zadań.')).toBeVisible({ timeout: 10_000 });
  await page.unroute(lists);
  // Each failed list has a retry of its own: the first press brings the tasks, the second the
  // tests.
  await press(page, 'Spróbuj ponownie');
  await expect(button(page, /^Zadanie: /).first()).toBeVisible();
  await press(page, 'Spróbuj ponownie');
  await expect(button(page, /^Sprawdzian: Minutówka z potęg/)).toBeVisible();
});

test('a link to a task of another course changes the course and opens it, also when the list failed at first', async ({
  page,
  signIn,
}) => {
  await signIn('zofia');
  await page.route(/\/assignments\?/, (route) => route.fulfill({ status: 503 }));
  // The address names both the task and its course, and the app has to switch to that course
  // before it can show the task.
  await page.goto(`/learn?assignment=${assignmentId('zgadnij')}&course=${courseIds.python}`);
  await expect(button(page, /^Kurs: Python od zera do węża/)).toBeVisible();
  await expect(page.getByText('Nie udało się pobrać zadania.')).toBeVisible({ timeout: 10_000 });
  await page.unroute(/\/assignments\?/);
  await press(page, 'Spróbuj ponownie');
  await expect(page.getByRole('dialog', { name: 'Gra: zgadnij liczbę' })).toBeVisible();
  // The address has lost its query once the task is open, so a reload wouldn't open it again.
  await expect(page).toHaveURL(/\/learn$/);

  await page.goto(`/learn?assignment=${assignmentId('drabina')}`);
  await expect(page.getByText('Nie znaleziono zadania')).toBeVisible();
  await page.goto(`/learn?course=${courseIds.angielski}&report=1`);
  await expect(page.getByText('Nie znaleziono kursu')).toBeVisible();
});

test("the day's report takes a photo and a recording, which open as what they are", async ({
  page,
  school,
  signIn,
}) => {
  await signIn('zofia');
  await page.goto('/learn?report=1');
  // Waits for the file chooser and presses the button together, as the chooser could open before a
  // later wait began. The file exists only in memory.
  const attach = async (source: string, name: string, mimeType: string, buffer: Buffer) => {
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, source)]);
    await chooser.setFiles({ name, mimeType, buffer });
  };
  await attach('Galeria', 'zeszyt.png', 'image/png', paper());
  await attach('Plik', 'pytanie.mp3', 'audio/mpeg', Buffer.from('ID3'));
  // The report holds files by now, so Escape asks before closing, and staying keeps them for the
  // sending below.
  await page.keyboard.press('Escape');
  await press(page, 'Zostań');
  await press(page, 'Wyślij raport');
  await expect(page.getByText('Raport wysłany')).toBeVisible();

  await press(page, /^Raport na dziś/);
  // The downloads are named by their kind and place in the report and not by the chosen files:
  // zeszyt.png comes back as zdjecie-1.jpg.
  for (const [name, file] of [
    ['Otwórz zdjęcie 1', 'zdjecie-1.jpg'],
    ['Otwórz nagranie 2', 'nagranie-2.m4a'],
  ] as const) {
    const [download] = await Promise.all([page.waitForEvent('download'), press(page, name)]);
    expect(download.suggestedFilename()).toBe(file);
  }

  // Some services answer no question about a file, and give it.
  school.control.fail({ path: '/daily-reports/*/attachments/*', method: 'HEAD', status: 405, times: 9 });
  await page.reload();
  await press(page, /^Raport na dziś/);
  // The recording must still be told from a photo, although the school now refuses HEAD requests
  // for its attachments.
  await expect(button(page, 'Otwórz nagranie 2')).toBeVisible();
});

test('homework whose reply is lost is handed in once, with its photo', async ({ page, school, signIn }) => {
  await signIn('zofia');
  await page.goto(`/learn/lesson/${idOf('curriculum/pierwiastki')}`);
  await press(page, /^Zadanie: Płotek dla ogródka babci/);
  const sheet = page.getByRole('dialog', { name: 'Płotek dla ogródka babci' });
  await sheet.getByRole('textbox', { name: 'Rozwiązanie' }).fill('34 metry, bo babcia nie kupi połówki.');
  await choosePicture(page, button(page, 'Galeria'), 'ogrodek.png');
  await expect(page.getByText('1 z 10 plików')).toBeInViewport();
  // Text would wait for the next opening, files don't.
  await press(page, 'Zamknij');
  await press(page, 'Zostań');
  // The school takes the work in, but its reply never arrives. The app has to find out that the
  // work is there instead of reporting a failure.
  school.control.fail({ path: '/submissions', method: 'POST', cut: 'after' });
  await press(page, 'Oddaj');
  await expect(page.getByText('Praca oddana')).toBeVisible();

  await press(page, /^Zadanie: Płotek dla ogródka babci\. oddane/);
  await expect(sheet).toContainText('34 metry');
  await expect(sheet).toContainText('Czeka na ocenę');
  await expect(sheet.getByRole('button', { name: /ogrodek/ })).toBeVisible();
  // Had the work been handed in a second time, there would be a history of attempts.
  await expect(sheet.getByText('Historia prób')).toHaveCount(0);
});

test('what was added to homework after a lost reply is refused by name, and can still be read', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('zofia');
  await page.goto(`/learn?assignment=${assignmentId('plotek')}&course=${courseIds.matematyka}`);
  const answer = page.getByRole('textbox', { name: 'Rozwiązanie' });
  await answer.fill('34 metry.');
  // Two replies are lost, one for each press of Oddaj in this test.
  school.control.fail({ path: '/submissions', method: 'POST', cut: 'after', times: 2 });
  // The route stays in place and looks at this flag for each request. While it is false the app
  // can't read its submissions, so it can't learn that the first attempt has arrived.
  let isReadable = false;
  await page.route(/\/submissions\?/, (route) => (isReadable ? route.continue() : route.abort()));
  await press(page, 'Oddaj');
  await expect(page.getByText('Brak połączenia z serwerem.')).toBeVisible();
  // The text now differs from what the school already holds, so finding the earlier work must not
  // be shown as success for this one.
  await answer.fill('34 metry i furtka.');
  isReadable = true;
  await press(page, 'Oddaj');
  await expect(page.getByText('Twoja praca już czeka na ocenę.')).toBeVisible();
  await expect(page.getByText('34 metry i furtka.')).toBeVisible();
  await expect(page.getByText('Praca oddana')).toHaveCount(0);
});

test("a report waits for the connection and goes out once; the next day's is empty", async ({
  page,
  context,
  school,
  beginAt,
  signIn,
}) => {
  const evening = '2027-01-13T19:30:00+01:00';
  await beginAt(evening);
  await signIn('zofia');
  await openLearn(page);
  await press(page, /^Raport na dziś/);
  const note = page.getByRole('textbox', { name: 'Notatka do raportu' });
  await note.fill('Dziś same ułamki.');
  await context.setOffline(true);
  await press(page, 'Wyślij raport');
  await expect(page.getByRole('alert')).toHaveText('Brak połączenia. Sprawdź internet i spróbuj ponownie.');
  await context.setOffline(false);
  // The note is still there after the failed attempt, so the same report can simply be sent again.
  await press(page, 'Wyślij raport');
  await expect(page.getByText('Raport wysłany')).toBeVisible();

  // The app stays open overnight.
  const day = 24 * 60 * 60 * 1000;
  // Two clocks have to move by the same day, the school's and the browser's, or they would
  // disagree about which day it is.
  school.control.moveClock(day);
  await page.clock.setSystemTime(Date.parse(evening) + day);
  await press(page, /^Raport na dziś/);
  await expect(note).toHaveValue('');
  await note.fill('A dziś procenty.');
  await press(page, 'Wyślij raport');
  await expect(page.getByText('Raport wysłany')).toBeVisible();
  // Reading the reports uses the same path, so those requests are dropped. Exactly two remain, one
  // for each day, and the attempt made offline isn't among them.
  const sent = (await school.control.requests('/daily-reports')).filter(({ method }) => method !== 'GET');
  expect(sent).toMatchObject([
    { method: 'POST', body: { reportDate: '2027-01-13', note: 'Dziś same ułamki.' } },
    { method: 'POST', body: { reportDate: '2027-01-14', note: 'A dziś procenty.' } },
  ]);
});

test('a report whose reply was lost is sent; one begun before midnight is offered the next day', async ({
  page,
  school,
  beginAt,
  signIn,
}) => {
  // Ten minutes before midnight, so that a short wait is enough to change the date.
  const evening = '2027-01-13T23:50:00+01:00';
  await beginAt(evening);
  await signIn('zofia');
  await openLearn(page);
  await press(page, /^Raport na dziś/);
  const note = page.getByRole('textbox', { name: 'Notatka do raportu' });
  await note.fill('Same ułamki.');
  await choosePicture(page, button(page, 'Galeria'), 'ogrodek.png');
  // The report is stored, but the reply is lost. The app sends it once more, which is why the 13th
  // stands twice in the list at the end.
  school.control.fail({ path: '/daily-reports', method: 'POST', cut: 'after' });
  await press(page, 'Wyślij raport');
  await expect(page.getByText('Raport wysłany')).toBeVisible();
  await press(page, /^Raport na dziś/);
  await note.fill('Same ułamki, i jeden procent.');
  await press(page, 'Popraw raport');
  await expect(page.getByText('Raport poprawiony')).toBeVisible();

  // Moves the school and the app forward together. Unlike a mere change of the system time,
  // fastForward also fires the timers of the page that fall due.
  const pass = async (minutes: number) => {
    school.control.moveClock(minutes * 60_000);
    await page.clock.fastForward(minutes * 60_000);
  };
  // It is now 23:50 on the 14th, and the next step of 15 minutes leads to 00:05 on the 15th. The
  // report begun for the 14th is then refused.
  await pass(24 * 60);
  await press(page, /^Raport na dziś/);
  await note.fill('Jeszcze jedno zadanie…');
  await press(page, 'Trudno');
  await pass(15);
  await press(page, 'Wyślij raport');
  await expect(page.getByRole('alert')).toHaveText('Tego dnia nie można już zgłosić.');
  await expect(note).toHaveValue('Jeszcze jedno zadanie…');
  await press(page, 'Zamknij');

  // Another day on, at 00:05 on the 16th, the refused note is offered for the new day. The mood
  // chosen with it isn't carried over.
  await pass(24 * 60);
  await press(page, /^Raport na dziś/);
  await expect(note).toHaveValue('Jeszcze jedno zadanie…');
  await expect(button(page, 'Trudno')).not.toHaveAttribute('aria-pressed', 'true');
  await press(page, 'Wyślij raport');
  await expect(page.getByText('Raport wysłany')).toBeVisible();
  const sent = await school.control.requests('/daily-reports', 'POST');
  // Only POST requests: the 13th and its repetition, the refused 14th, and the 16th. The
  // correction went out as a PUT.
  expect(sent.map(({ body }) => (body as { reportDate: string }).reportDate)).toEqual([
    '2027-01-13',
    '2027-01-13',
    '2027-01-14',
    '2027-01-16',
  ]);
  const correction = (await school.control.requests()).find(({ method }) => method === 'PUT');
  // The correction changed only the note, yet it must still name the one photo, or the report
  // would lose it.
  expect(correction).toMatchObject({ body: { attachmentIds: [expect.any(String)] } });
});

test('photos are there again when homework fails after its sheet was closed, and missed once the app has ended', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('zofia');
  const openTask = () => press(page, /^Zadanie: Płotek dla ogródka babci/);
  await page.goto(`/learn/lesson/${idOf('curriculum/pierwiastki')}`);
  await openTask();
  await page.getByRole('textbox', { name: 'Rozwiązanie' }).fill('34 metry.');
  await choosePicture(page, button(page, 'Galeria'), 'ogrodek.png');
  // The failure comes a second late, which leaves time to close the sheet while the work is still
  // on its way.
  school.control.fail({ path: '/submissions', method: 'POST', waitMs: 1000, status: 500 });
  await press(page, 'Oddaj');
  // What is being sent can't be changed any more.
  await expect(button(page, 'Usuń ogrodek.png')).toBeDisabled();
  await press(page, 'Zamknij');
  await expect(page.getByText('Nie udało się oddać pracy.')).toBeVisible();

  // On another screen, too.
  await page.getByRole('button', { name: 'Wstecz' }).first().click();
  await press(page, /^Prześlij zadanie/);
  const picker = page.getByRole('dialog');
  // Reaches the same task by another way than before, through the list of lessons and not from the
  // lesson itself.
  await picker.getByRole('button', { name: /^Pierwiastki bez bólu/ }).click();
  await picker.getByRole('button', { name: /^Zadanie: Płotek dla ogródka babci/ }).click();
  await expect(page.getByText('ogrodek.png')).toBeVisible();
  await expect(button(page, 'Oddaj')).toBeEnabled();

  // Leaving the app may raise the browser's own question. The handler must be in place before the
  // address changes, and accepting lets the page go.
  page.once('dialog', (dialog) => dialog.accept());
  // A new address loads the app afresh. Typed text outlives that, while files, which were held
  // only by the running app, don't.
  await page.goto(`/learn/lesson/${idOf('curriculum/pierwiastki')}`);
  await openTask();
  await expect(page.getByRole('textbox', { name: 'Rozwiązanie' })).toHaveValue('34 metry.');
  await expect(page.getByText('Załączniki przepadły, gdy aplikacja się zamknęła.')).toBeVisible();
  await press(page, 'Zamknij');
  // The loss is told once: when the task is opened again, the message is gone.
  await openTask();
  await expect(page.getByText('Załączniki przepadły, gdy aplikacja się zamknęła.')).toBeHidden();
});

test('a reminder and the end of a lesson that fail once one has left are told', async ({ page, school, signIn }) => {
  await signIn('zofia');
  await openLearn(page);
  await press(page, /^Seria: /);
  const reminder = page.getByRole('switch', { name: 'Przypomnienie o nauce' });
  // The error arrives after a second, when the sheet with the switch is already closed, so the
  // message has to appear outside it.
  school.control.fail({ path: '/practice/me/reminder', method: 'PUT', waitMs: 1000, status: 500 });
  await reminder.click();
  await press(page, 'Zamknij');
  await expect(page.getByText('Nie udało się zapisać przypomnienia.')).toBeVisible();

  await page.goto(`/learn/lesson/${idOf('curriculum/petle')}`);
  // The star stands for the id of the lesson.
  school.control.fail({ path: '/practice/me/lessons/*/finish', waitMs: 1000, status: 500 });
  await press(page, 'Zakończ lekcję');
  await press(page, 'Wstecz');
  await expect(page.getByText('Nie udało się zakończyć lekcji.')).toBeVisible();
});

test('the test below a class stays where it is when the summary of the class comes', async ({ page, signIn }) => {
  await signIn('zofia');
  await openLearn(page);
  await expect(button(page, /^Raport na dziś/)).toBeVisible();
  // Holds the summary back for a second, so that the place of the button can be measured before it
  // comes.
  await page.route('**/ai-artifacts?*', async (route) => {
    await new Promise((done) => setTimeout(done, 1000));
    await route.continue();
  });
  await press(page, /^Równania z wagą kuchenną/);
  const closing = button(page, /^Sprawdzian: Minutówka/);
  await expect(closing).toBeVisible();
  const place = await closing.boundingBox();
  await expect(button(page, /^Zajęcia .* Podsumowanie gotowe/)).toBeVisible();
  // Compares position and size, so the summary may neither push the button nor stretch it.
  expect(await closing.boundingBox()).toEqual(place);
});

test('a lesson leads to its note, its file and its link', async ({ page, context, school, signIn }) => {
  // Set on the context, since the link opens a page of its own.
  await context.route('https://pl.wikipedia.org/**', (route) => route.fulfill({ body: '' }));
  await signIn('zofia');
  // Which course it belongs to can't be told at first.
  await page.route('**/modules?*', (route) => route.abort());
  // The address names no course, so the app needs the modules to find out which one the lesson is
  // in, and those fail at first.
  await page.goto(`/learn/lesson/${idOf('curriculum/ulamki')}`);
  await expect(button(page, 'Spróbuj ponownie')).toBeVisible();
  await page.unroute('**/modules?*');
  await press(page, 'Spróbuj ponownie');
  await press(page, /^Ułamki na pizzy\. Notatka/);
  await press(page, 'Spis treści');
  await press(page, 'Pizza dla spóźnialskich');
  await expect(page.getByRole('heading', { name: 'Pizza dla spóźnialskich' })).toBeInViewport();
  await expect(page.getByText('700 cm² dla tylu')).toBeVisible();
  // To come to the top, the last heading needs the room of all that stands below the note.
  await expect(button(page, 'Rozwiąż quiz')).toBeInViewport();
  await page.goBack();

  const worksheet = /^Karta pracy: pizza do pokrojenia/;
  // Downloads the worksheet twice. The check below allows a single request, so the second download
  // must come from what the app has kept.
  for (let time = 0; time < 2; time++) {
    const [download] = await Promise.all([page.waitForEvent('download'), press(page, worksheet)]);
    expect(download.suggestedFilename()).toBe('pizza-karta-pracy.txt');
  }
  const asset = `/courses/${courseIds.matematyka}/assets/${idOf('asset/pizza-karta-pracy.txt')}`;
  expect(await school.control.requests(asset)).toHaveLength(1);
  const [link] = await Promise.all([context.waitForEvent('page'), press(page, /^Ile to jest ćwierć/)]);
  await expect(link).toHaveURL(/^https:\/\/pl\.wikipedia\.org\//);

  // An answer without any content must read as an empty note, not as an error.
  await page.route('**/interactive', (route) => route.fulfill({ json: {} }));
  await page.goto(`/learn/whole-note/${idOf('curriculum/warunki')}?course=${courseIds.python}`);
  await expect(page.getByText('Notatka jest pusta.')).toBeVisible();
});

test('in large type a test’s result stands below its title, whose words stay whole', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await signIn('zofia');
  await page.goto(`/learn/lesson/${idOf('curriculum/procenty')}?course=${courseIds.matematyka}`);
  const [title, result] = [
    page.getByText('Sprawdzian: ułamki i procenty'),
    page.getByText('zaliczony', { exact: true }),
  ];
  await title.waitFor();
  await page.evaluate(() => (document.documentElement.style.fontSize = '200%'));
  await expect
    .poll(async () => {
      // The result has to begin at or below the lower edge of the title: a title at 100 with a
      // height of 60 asks for 160 or more. As long as either has no box, the value isn't true and
      // the check is repeated.
      const [above, below] = await Promise.all([title.boundingBox(), result.boundingBox()]);
      return above && below && below.y >= above.y + above.height;
    })
    .toBe(true);
});

test('what was typed can still be read when another phone or the teacher was faster', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('zofia');
  const id = assignmentId('plotek');
  await page.goto(`/learn?assignment=${id}&course=${courseIds.matematyka}`);
  await page.getByRole('textbox', { name: 'Rozwiązanie' }).fill('Bok to √72, więc 34 metry.');
  // Hands the work in past the app, as another phone of the same student would, while the sheet is
  // open with other text in it.
  await school.call('zofia', '/submissions', { assignmentId: id, content: '34 m' });
  await expect(page.getByText('Czeka na ocenę')).toBeVisible();
  await expect(page.getByText('Niewysłany tekst')).toBeVisible();
  await expect(page.getByText('Bok to √72, więc 34 metry.')).toBeVisible();
  await press(page, 'Zamknij');

  // Nor is anybody asked about a task that another phone has handed in while its sheet was closed.
  await press(page, /^Prześlij zadanie/);
  const picker = page.getByRole('dialog');
  await picker.getByRole('button', { name: /^Procenty na wyprzedaży/ }).click();
  await picker.getByRole('button', { name: /^Zadanie: Upoluj promocję/ }).click();
  await page.getByRole('textbox', { name: 'Komentarz do plików' }).fill('Kurtka za pół ceny.');
  await press(page, 'Zamknij');
  // The same happens to a task whose sheet is closed and still has an unsent comment.
  await school.call('zofia', '/submissions', { assignmentId: assignmentId('promocja'), content: '50 %' });

  await press(page, /^Raport na dziś/);
  await page.getByRole('textbox', { name: 'Notatka do raportu' }).fill('Dziś potęgi.');
  await press(page, 'Wyślij raport');
  await expect(page.getByText('Raport wysłany')).toBeVisible();
  await press(page, /^Raport na dziś/);
  await page.getByRole('textbox', { name: 'Pytanie do nauczyciela' }).fill('Po co jest zero?');
  const { items } = await school.call<{ items: { id: string }[] }>(
    'zofia',
    `/daily-reports?courseId=${courseIds.matematyka}`,
  );
  // The teacher reviews the report while the student has a correction open, so the correction
  // below comes too late.
  await school.call('kacper', `/daily-reports/${items[0]?.id}/review`, { action: 'REVIEWED' });
  await press(page, 'Popraw raport');
  await expect(page.getByText('sprawdzony').first()).toBeVisible();
  await expect(page.getByText('Po co jest zero?')).toBeVisible();
  // Only the new question is shown as unsent. The note had already gone out with the report and
  // must not stand there twice.
  await expect(page.getByText('Dziś potęgi.')).toHaveCount(1);
  await press(page, 'Zamknij');
  await page.getByRole('tab', { name: /^Ty/ }).click();
  await press(page, 'Wyloguj');
  await expect(page.getByRole('alertdialog')).toContainText('Wylogować się?');
  // Neither leftover may count as unsent work: the question about logging out has no warning that
  // something will be lost.
  await expect(page.getByRole('alertdialog')).not.toContainText('przepadną');
});

test('how far a student is on their own isn’t told before it is known', async ({ page, school, signIn }) => {
  await signIn('zofia');
  // The number is high enough to outlast repeated requests, so the progress stays unknown until
  // the reset.
  school.control.fail({ path: '/practice/me', status: 500, times: 100 });
  const course = `course=${courseIds.python}`;
  await page.goto(`/learn?${course}`);
  await expect(page.getByText('Nie udało się pobrać postępów.')).toBeVisible();
  await expect(button(page, /^Pętle, czyli jeszcze raz to samo/)).toBeAttached();
  // Neither a count of finished lessons nor the mark for the current one may be guessed while the
  // progress is missing.
  await expect(page.getByText(/ z \d+ zalicz|^Tu jesteś$/i)).toHaveCount(0);
  await page.goto(`/learn?course=${courseIds.matematyka}`);
  // In this course the current lesson is still known, so it comes from something other than the
  // failed progress. Only the count of what is mastered is left out.
  await expect(button(page, /^Pole trójkąta i żagiel, .*tu jesteś/)).toBeAttached();
  await expect(page.getByText(/ z \d+ opanowane/)).toHaveCount(0);

  await page.goto(`/learn/lesson/${idOf('curriculum/petle')}?${course}`);
  await expect(page.getByText('Nie udało się pobrać postępów.')).toBeVisible();
  await expect(page.getByText(/^(Wczytywanie…|Tu jesteś)$/i)).toHaveCount(0);
  // Takes the fault away, so the retry reaches a school that answers.
  school.control.reset();
  await press(page, 'Spróbuj ponownie');
  await expect(button(page, 'Zakończ lekcję')).toBeVisible();
});

test('a lesson to read that the school holds open shows what is missing, and a test how it stands', async ({
  page,
  school,
  signIn,
}) => {
  // Matches only addresses that end in courses or modules, with or without a query, and leaves
  // everything below them alone.
  await page.route(/\/(courses|modules)(\?.*)?$/, async (route) => {
    const response = await route.fetch();
    const body = (await response.text())
      .replaceAll('"INTERACTIVE"', '"READ"')
      .replaceAll('"unlocked":false', '"unlocked":true');
    // Passing the fetched response along keeps its status and headers; only the body is replaced.
    await route.fulfill({ response, body });
  });
  await signIn('zofia');
  const courseId = courseIds.python;
  // Finishes the lesson before directly at the school, without going through its screen.
  await school.call('zofia', `/practice/me/lessons/${idOf('curriculum/petle')}/finish`, { courseId });
  await page.goto(`/learn/lesson/${idOf('curriculum/listy')}?course=${courseId}`);
  await press(page, 'Zakończ lekcję');
  // The app takes the lesson for one that is merely read, but the school knows better and refuses
  // to finish it. The app has to show what is still to be done.
  await expect(page.getByText('Jeszcze nie wszystko — sprawdź listę powyżej.')).toBeVisible();
  await press(page, 'Rozwiąż');
  await expect(button(page, 'Sprawdź')).toBeVisible();

  await page.goto(`/learn/lesson/${idOf('curriculum/python-sprawdzian')}?course=${courseId}`);
  await expect(page.getByText('Najpierw zalicz wcześniejsze lekcje.')).toBeVisible();
});

test('the teacher’s word on returned work stays when the task is closed', async ({ page, signIn }) => {
  await page.route(/\/assignments\?/, async (route) => {
    const response = await route.fetch();
    // Presents every published task as closed, while the school's own records stay as they are.
    await route.fulfill({ response, body: (await response.text()).replaceAll('"PUBLISHED"', '"CLOSED"') });
  });
  await signIn('zofia');
  await page.goto(`/learn?assignment=${assignmentId('promocja')}&course=${courseIds.matematyka}`);
  const sheet = page.getByRole('dialog', { name: 'Upoluj promocję' });
  await expect(sheet).toContainText('zamknięte');
  // Closing must not hide the teacher's comment or the file that came with it.
  await expect(sheet.getByText('Piękny paragon!').first()).toBeVisible();
  await expect(sheet.getByRole('button', { name: /paragon-uwagi/ })).toBeVisible();
});

test('a student who comes back reads that the school has refused to end the course', async ({
  page,
  beginAt,
  signIn,
}) => {
  await beginAt('2027-01-13T12:00:00+01:00');
  await signIn('zofia');
  await page.route('**/withdrawal-requests', async (route) => {
    const response = await route.fetch();
    // The school has already refused. Rewriting its reply makes the app see an open request first.
    await route.fulfill({ response, body: (await response.text()).replaceAll('REJECTED', 'REQUESTED') });
  });
  await page.goto(`/learn?course=${courseIds.python}`);
  await expect(page.getByText('Prośba wysłana')).toBeAttached();
  // From here on the real reply comes through, but the app still shows the one it has read before.
  await page.unroute('**/withdrawal-requests');
  await page.getByRole('tab', { name: /Lekcje/ }).click();
  // A little over a minute passes on the app's clock while another tab is open, and on the return
  // the app must read the request again.
  await page.clock.fastForward(61_000);
  await openLearn(page);
  await expect(page.getByText('Prośba odrzucona')).toBeAttached();
});

test('a lesson, a programme and a course that aren’t there are told as that, not as a failure', async ({
  page,
  signIn,
}) => {
  await signIn('zofia');
  await page.goto('/learn/whole-note/smok');
  await expect(page.getByText('Nie ma takiej lekcji.')).toBeVisible();
  // Not found means here that the programme doesn't exist yet. The app has to word that
  // differently from a failed request.
  await page.route('**/modules?*', (route) => route.fulfill({ status: 404 }));
  await page.goto('/learn');
  await expect(page.getByText('Nauczyciel nie ułożył jeszcze programu kursu.')).toBeVisible();
  // An empty list is a successful answer: the student has no course at all, and that takes
  // precedence over the lesson that can't be found.
  await page.route(/\/enrollments(\?|$)/, (route) => route.fulfill({ json: [] }));
  await page.goto('/learn/whole-note/smok');
  await expect(page.getByText('Nie masz jeszcze żadnego kursu.')).toBeVisible();
});
