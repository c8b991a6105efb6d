/*
 * Tests the call of a lesson from the lobby to the closing page: pictures and sound, lost
 * connections, a second device, cancellation, and devices that fail. Small helpers find the
 * controls, open and leave the room, and prove that media arrive by counters that must rise. The
 * tests share the ids of two lessons, and change the school through its control or by direct calls
 * while a page is open. Order matters: routes, init scripts and failures must be in place before
 * the load or press that they are to affect.
 */
import type { Browser, Locator, Page } from '@playwright/test';
import { passFor } from '../school/live/room/pass.ts';
import { comeAlong, expect, test } from './fixtures.ts';
import { button, press } from './hands.ts';
import { idOfLesson, openLesson } from './lessons.ts';

const MINUTE_MS = 60_000;
const running = idOfLesson('running');
const next = idOfLesson('next');

/**
 * at('join') is the path of the running lesson with /join behind it. In lesson-sheet.spec.ts, at
 * gives a time instead.
 */
const at = (step: string) => `/lessons/${running}/${step}`;
const heading = (page: Page, name: string) => page.getByRole('heading', { name });
/**
 * The name changes with the state, 'Kamera wył.' while it is off and 'Kamera' while on. Without
 * exact the shorter one would find both.
 */
const tool = (page: Page, name: string) => page.getByRole('switch', { name, exact: true });
const stage = (page: Page) => page.locator('video').first();

/** Pictures come in, one after the other. */
async function expectToMove(video: Locator) {
  // A video that is replaced while it is read counts as no frames, so the poll goes on instead of
  // failing.
  const frames = () =>
    video.evaluate((one) => (one as HTMLVideoElement).getVideoPlaybackQuality().totalVideoFrames).catch(() => 0);
  await expect.poll(frames).toBeGreaterThan(0);
  // A count above 0 could be one still picture. It must rise again: 12 and then 15 will do, 1 and
  // then 1 won't.
  const before = await frames();
  await expect.poll(frames).toBeGreaterThan(before);
}

/** Has a page remember its connections, which alone can tell what came in. */
const keepConnections = (page: Page) =>
  page.addInitScript(() => {
    const connections: RTCPeerConnection[] = [];
    // Takes the place of the browser's own class and notes each connection made with it. An init
    // script runs before the page's scripts, on every load, so it has to be added before the page
    // that calls is opened, and the list starts empty with each load.
    class Connection extends RTCPeerConnection {
      constructor(settings?: RTCConfiguration) {
        super(settings);
        connections.push(this);
      }
    }
    Object.assign(globalThis, { connections, RTCPeerConnection: Connection });
  });

/** Sound comes in that is not silence. */
async function expectToHear(page: Page) {
  const energy = () =>
    page.evaluate(async () => {
      const { connections } = globalThis as unknown as { connections: RTCPeerConnection[] };
      const reports = await Promise.all(connections.map((one) => one.getStats()));
      const streams = reports.flatMap((report) => [...report.values()] as Partial<RTCInboundRtpStreamStats>[]);
      // Only what is received counts: a report on one's own microphone can hold totalAudioEnergy
      // too, and would make silence from the other side look like sound. Reports without the field
      // add 0.
      return streams.reduce(
        (sum, { type, totalAudioEnergy = 0 }) => sum + (type === 'inbound-rtp' ? totalAudioEnergy : 0),
        0,
      );
    });
  // The sum grows as long as there is sound and stands still in silence, so a rise from here on is
  // the proof, not the total.
  const before = await energy();
  await expect.poll(energy).toBeGreaterThan(before);
}

async function openRoom(page: Page) {
  await press(page, 'Otwórz pokój');
  await expect(page.getByRole('button', { name: 'Dołącz i prowadź' })).toBeEnabled();
}

async function leave(page: Page) {
  await press(page, 'Opuść');
  // The same word is on the button in the room and in the question, so the second is sought in the
  // question alone.
  await page.getByRole('alertdialog').getByRole('button', { name: 'Opuść' }).click();
}

/** Shows a drawing as somebody's screen, which the app itself can't share. */
async function shareScreen(browser: Browser, url: string, room: string): Promise<Page> {
  const page = await (await browser.newContext()).newPage();
  await page.goto(`${url}/.well-known/pelvan-mobile.json`);
  await page.addScriptTag({ path: 'node_modules/livekit-client/dist/livekit-client.umd.js' });
  // The pass is made here and not asked for with a join, so it leaves no request in the school's
  // record.
  const { token } = passFor({ identity: 'oliwia', name: 'Oliwia', room });
  await page.evaluate(
    async ([address, pass]) => {
      const { Room } = (globalThis as unknown as { LivekitClient: typeof import('livekit-client') }).LivekitClient;
      const canvas = document.createElement('canvas');
      const pen = canvas.getContext('2d')!;
      // The stream of a canvas yields a picture when something is drawn, so this goes on drawing
      // to keep the frames coming.
      setInterval(() => pen.fillRect(Math.random() * 300, Math.random() * 150, 9, 9), 50);
      const call = new Room({ singlePeerConnection: false });
      await call.connect(address!, pass!);
      const [track] = canvas.captureStream(20).getVideoTracks();
      // The source is what marks this track as a screen. The cast is needed because its plain
      // string is given instead of the enum.
      await call.localParticipant.publishTrack(track!, { source: 'screen_share' as never, simulcast: false });
    },
    [url.replace('http', 'ws'), token],
  );
  return page;
}

test('a teacher and a student meet, see and hear each other, and the lesson is marked', async ({
  browser,
  page: teacher,
  school,
  signIn,
}) => {
  test.slow();
  // Students come in from ten minutes before the start.
  school.control.reset(Date.now() - 15 * MINUTE_MS);
  await keepConnections(teacher);
  await signIn('kacper');
  await openLesson(teacher, 'next');
  const student = await comeAlong(browser, 'zofia', keepConnections);

  await student.goto(`/lessons/${next}`);
  await press(student, 'Dołącz do lekcji');
  await tool(student, 'Kamera wył.').click();
  await press(student, 'Wejdź do poczekalni');
  await expect(heading(student, 'Czekasz na prowadzącego')).toBeVisible();

  await openRoom(teacher);
  await tool(teacher, 'Kamera wył.').click();
  await press(teacher, 'Dołącz i prowadź');
  await expect(heading(student, 'Czekasz na prowadzącego')).toBeHidden();
  await expectToMove(stage(student));
  await expectToMove(stage(teacher));
  await expectToHear(student);
  await expectToHear(teacher);

  await tool(teacher, 'Kamera').click();
  await expect(student.getByText('Kacper Wilczek ma wyłączoną kamerę')).toBeVisible();
  // The teacher's camera is off by now, so the moving picture on the student's stage has to come
  // from the screen, which is shown whole and not cropped.
  const screen = await shareScreen(browser, school.origin, next);
  await expect(stage(student)).toHaveCSS('object-fit', 'contain');
  await expectToMove(stage(student));
  await screen.close();

  await press(teacher, 'Więcej');
  await press(teacher, 'Wstrzymaj transkrypcję');
  await expect(student.getByRole('button', { name: /^transkrypcja wstrzymana/ })).toBeVisible();
  await press(teacher, 'Zamknij');

  await press(teacher, 'Zwiń rozmowę');
  await teacher.getByRole('tab', { name: /Lekcje/ }).click();
  await expect(teacher.getByRole('tab', { name: /Lekcje/, selected: true })).toBeVisible();
  const small = teacher.getByRole('button', { name: 'Wróć do lekcji z: Zofia Lipka' });
  await small.hover();
  // hover has put the pointer in the middle, but place is the upper left corner, so the pointer
  // rises by 100 plus half the height. At y 500 and height 80 it goes from 540 to 400, and the
  // button from 500 to about 360, which is less than the limit of 400.
  const place = (await small.boundingBox())!;
  await teacher.mouse.down();
  await teacher.mouse.move(place.x, place.y - 100, { steps: 5 });
  await teacher.mouse.up();
  await expect.poll(async () => (await small.boundingBox())!.y).toBeLessThan(place.y - 100);
  await small.click();
  await leave(teacher);
  // The call is left before the lesson's planned start, so the closing page has another heading
  // than Lekcja zakończona, which later tests expect.
  const end = heading(teacher, 'Lekcja jeszcze się nie zaczęła');
  await expect(end).toBeVisible();
  await press(teacher, 'Zapisz i zamknij lekcję');
  await expect(student.getByText('Lekcja została zakończona')).toBeVisible();
  await expect(end).toBeHidden();
  await expect(student.getByRole('button', { name: 'Zwiń rozmowę' })).toHaveCount(0);

  const writes = (await school.control.requests()).filter(
    ({ method, path }) => method === 'POST' && path.includes(next),
  );
  // In order: the student joins, the teacher starts the lesson and joins, then marks it and ends
  // it. The mark comes before the end, and pausing the transcript adds no POST under this lesson.
  expect(writes.map(({ path }) => path.split('/').at(-1))).toEqual(['join', 'start', 'join', 'complete', 'end']);
});

test('a call outlives a lost connection, and its end is tried again without marking twice', async ({
  page,
  school,
  signIn,
}) => {
  test.slow();
  await signIn('kacper');
  // The pass is renewed after five seconds, in vain.
  await page.route('**/join', async (route) => {
    const response = await route.fetch();
    // 65 seconds from now. The renewal is due a minute before the end, which leaves the five
    // seconds.
    const expiresAt = new Date(Date.now() + MINUTE_MS + 5000).toISOString();
    await route.fulfill({ response, json: { ...(await response.json()), expiresAt } });
    // Just the first answer is altered. The renewals after it go to the school itself, and meet
    // its 503.
    await page.unroute('**/join');
    school.control.fail({ path: at('join'), status: 503, times: 9 });
  });
  await openLesson(page, 'running');
  await openRoom(page);
  await press(page, 'Dołącz i prowadź');
  await expect(page.getByText('Czekamy na Antoni Mazurek…')).toBeVisible();
  await expect.poll(async () => (await school.control.requests(at('join'))).length).toBeGreaterThan(2);

  await press(page, 'Więcej');
  await press(page, 'Wstrzymaj transkrypcję');
  await press(page, 'Zamknij');
  const paused = page.getByRole('button', { name: /^transkrypcja wstrzymana/ });
  await expect(paused).toBeVisible();

  // The microphone and the paused transcript are checked again after this, as neither may be reset
  // by the new connection.
  school.control.cutRooms(5000);
  await expect(page.getByText('Łączymy ponownie…')).toBeVisible();
  await expect(page.getByText('Łączymy ponownie…')).toBeHidden({ timeout: 40_000 });
  await expect(tool(page, 'Mikrofon')).toBeChecked();
  await expect(paused).toBeVisible();

  await leave(page);
  const notes = page.getByLabel('Notatki do analizy AI');
  await notes.fill('Pola trójkątów');
  await page.getByRole('radio', { name: 'Nieobecność' }).click();
  await expect(notes).not.toBeEditable();
  // Set for the end alone, so the absence is stored and then the end fails: the state from which a
  // second try must go on.
  school.control.fail({ path: at('end'), status: 500 });
  await press(page, 'Zapisz i zamknij lekcję');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Zamknij' }).click();
  await expect(page.getByRole('alert')).toContainText('Serwer jest chwilowo niedostępny.');
  // What was stored is corrected elsewhere.
  await expect(page.getByRole('radio', { name: 'Zaliczona' })).toBeHidden();
  await expect(page.getByText('Nieobecność', { exact: true })).toBeVisible();

  await press(page, 'Zapisz i zamknij lekcję');
  // Staying sends nothing, which is why the counts below hold two ends, the failed one and the
  // last, but a single absence.
  await page.getByRole('alertdialog').getByRole('button', { name: 'Zostań' }).click();
  await press(page, 'Zapisz i zamknij lekcję');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Zamknij' }).click();
  await expect(heading(page, 'Lekcja zakończona')).toBeHidden();
  expect(await school.control.requests(at('no-show'))).toHaveLength(1);
  expect(await school.control.requests(at('complete'))).toHaveLength(0);
  expect(await school.control.requests(at('end'))).toHaveLength(2);
});

test('what is sent from the end of a lesson locks only its own part, moves neither way out, and goes once', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('kacper');
  await openLesson(page, 'running');
  await openRoom(page);
  await press(page, 'Dołącz i prowadź');
  await expect(page.getByText('Czekamy na Antoni Mazurek…')).toBeVisible();
  await leave(page);
  const notes = page.getByLabel('Notatki do analizy AI');
  const absent = page.getByRole('radio', { name: 'Nieobecność' });
  // Both ways out are measured so that a part that grows or shrinks while it is sent can't push
  // them aside unseen.
  const waysOut = () =>
    Promise.all(['Zapisz i zamknij lekcję', 'Wróć bez kończenia'].map((name) => button(page, name).boundingBox()));
  const before = await waysOut();
  school.control.fail({ path: '/topic-coverage/decisions', waitMs: 2000 });
  await press(page, 'Temat zrobiony');
  // Typed key by key while the decision is still on its way, so a field that is locked or redrawn
  // would lose letters.
  await notes.pressSequentially('Trójkąty');
  await expect(button(page, 'Pomiń')).toBeDisabled();
  await expect(button(page, 'Cofnij')).toBeEnabled();
  expect(await waysOut()).toEqual(before);

  // The analysis is ordered, but nobody hears of it: other notes order no second one, and count as unsent.
  school.control.fail({ path: at('analysis'), method: 'POST', cut: 'after', times: 2 });
  await press(page, 'Wyślij do analizy AI');
  await expect(page.getByText('nieudana')).toBeVisible();
  await notes.fill('Trójkąty i drabina');
  // The second press first asks which analysis was ordered. This answer is slow, so the locked
  // notes and the questions at both ways out can be seen.
  school.control.fail({ path: at('analysis'), method: 'GET', waitMs: 1500 });
  await press(page, 'Wyślij do analizy AI');
  await expect(notes).not.toBeEditable();
  for (const way of ['Zapisz i zamknij lekcję', 'Wróć bez kończenia']) {
    await press(page, way);
    const question = page.getByRole('alertdialog', { name: 'Notatki są jeszcze wysyłane' });
    await question.getByRole('button', { name: 'Zostań' }).click();
  }
  await absent.click();
  await expect(absent).toBeChecked();
  await expect(button(page, 'Analiza zlecona')).toBeVisible();

  school.control.fail({ path: at('no-show'), waitMs: 1500 });
  await press(page, 'Zapisz i zamknij lekcję');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Zamknij' }).click();
  await expect(absent).toBeDisabled();
  await expect(page.getByText('Lekcja zapisana i zamknięta')).toBeVisible();
  const orders = await school.control.requests(at('analysis'), 'POST');
  // Both are from the first press, the order and its one repeat, since each lost its reply. The
  // notes changed to Trójkąty i drabina never went out.
  expect(orders.map(({ body }) => body)).toEqual([{ notes: 'Trójkąty' }, { notes: 'Trójkąty' }]);
});

test('whose absence is stored shows after lost replies, and another one is refused', async ({
  page,
  school,
  signIn,
}) => {
  const group = `/lessons/${idOfLesson('group')}`;
  await signIn('kacper');
  await openLesson(page, 'group');
  await openRoom(page);
  await press(page, 'Dołącz i prowadź');
  await expect(page.getByText('Czekamy na drugą stronę…')).toBeVisible();
  await leave(page);
  const people = page.getByRole('checkbox');
  await people.nth(0).click();
  school.control.fail({ path: `${group}/attendance`, cut: 'after', times: 2 });
  // Reading the lesson is slow as well, so the page can't at once find out that the absence was
  // stored.
  school.control.fail({ path: group, waitMs: 2000 });
  await press(page, 'Zapisz i zamknij lekcję');
  await expect(page.getByRole('alert')).toContainText('Sprawdź internet');
  await people.nth(1).click();
  await press(page, 'Zapisz i zamknij lekcję');
  await expect(page.getByText(/^Zapisane\./)).toBeVisible();
  await expect(page.getByRole('alert')).toContainText('Tej lekcji nie można już zmienić.');
  // A tick means present here, unlike in the sheet. The first person was unticked and stored; the
  // second was unticked too late. After the refusal the page goes back to what is stored: the
  // first absent, the second present.
  await expect(people.nth(0)).not.toBeChecked();
  await expect(people.nth(1)).toBeChecked();
  await press(page, 'Zapisz i zamknij lekcję');
  await expect(page.getByText('Lekcja zapisana i zamknięta')).toBeVisible();
  expect(await school.control.requests(`${group}/end`)).toHaveLength(1);
});

test('whoever deletes the lesson they are in keeps its title, and has nothing to save', async ({ page, signIn }) => {
  await signIn('jadwiga');
  await openLesson(page, 'running');
  await openRoom(page);
  await press(page, 'Dołącz i prowadź');
  await expect(page.getByText('Czekamy na Antoni Mazurek…')).toBeVisible();
  await press(page, 'Zwiń rozmowę');
  // The lesson in the calendar, whose name begins with a digit; this keeps the button of the small
  // call out.
  await button(page, /^\d.*, Antoni Mazurek/).click();
  await press(page, 'Więcej');
  await press(page, 'Usuń lekcję na stałe');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Usuń' }).click();
  await expect(page.getByText('lekcja odwołana')).toBeVisible();
  await press(page, 'Wróć do lekcji z: Antoni Mazurek');
  await expect(heading(page, 'Twierdzenie Pitagorasa i drabina · Antoni Mazurek')).toBeVisible();
  await leave(page);
  await expect(heading(page, 'Lekcja została odwołana')).toBeVisible();
  await expect(page.getByText(/Zapisz|analizy/)).toHaveCount(0);
  await press(page, 'Wróć bez kończenia');
  await expect(heading(page, 'Lekcja została odwołana')).toBeHidden();
});

test('a call that was taken over on another device does not say that the lesson is over', async ({
  context,
  page,
  signIn,
}) => {
  await signIn('kacper');
  // Same context, so the same login on a second page. The loop waits until one is in before the
  // other joins, and so it is the first that loses its place.
  const other = await context.newPage();
  for (const device of [page, other]) {
    await openLesson(device, 'running');
    await openRoom(device);
    await press(device, 'Dołącz i prowadź');
    await expect(device.getByText('Czekamy na Antoni Mazurek…')).toBeVisible();
  }
  await expect(heading(page, 'Połączenie przerwane')).toBeVisible();

  await leave(other);
  await press(other, 'Zapisz i zamknij lekcję');
  await expect(heading(page, 'Lekcja zakończona')).toBeVisible();

  // Its mark can be taken back, but not its end.
  await openLesson(other, 'running');
  await press(other, 'Cofnij oznaczenie');
  await other.getByRole('alertdialog').getByRole('button', { name: 'Cofnij' }).click();
  await expect(other.getByText('Oznaczenie cofnięte')).toBeVisible();
  await openLesson(other, 'running');
  await press(other, 'Otwórz pokój');
  await expect(other.getByText('Lekcja została zakończona')).toBeVisible();
});

test('the room of a lesson that was just cancelled says so', async ({ page, school, signIn }) => {
  // Nobody tells the page.
  await page.routeWebSocket(/.*/, () => {});
  await signIn('kacper');
  await openLesson(page, 'next');
  // Waits until the page holds the lesson as it was before it is cancelled behind its back.
  await expect(button(page, 'Otwórz pokój')).toBeEnabled();
  await school.call('kacper', `/lessons/${next}/cancel`, {});
  await press(page, 'Otwórz pokój');
  await expect(page.getByText('Lekcja została odwołana')).toBeVisible();
});

test('a student whose call is cut off reads so, also while the school does not answer', async ({
  context,
  page,
  school,
  signIn,
}) => {
  school.control.reset(Date.now() - 15 * MINUTE_MS);
  await signIn('zofia');
  const other = await context.newPage();
  for (const device of [page, other]) {
    await device.goto(`/lessons/${next}`);
    await press(device, 'Dołącz do lekcji');
    const enter = device.getByRole('button', { name: 'Wejdź do poczekalni' });
    await expect(enter).toBeEnabled();
    // Set before the second page enters, which also cuts off the first. From then on reads of the
    // live state hang for 20 seconds, up to nine of them.
    if (device === other) school.control.fail({ path: `/lessons/${next}/live`, waitMs: 20_000, times: 9 });
    await enter.click();
    await expect(heading(device, 'Czekasz na prowadzącego')).toBeVisible();
  }
  await expect(page.getByText('Połączenie przerwane')).toBeVisible();

  await school.call('kacper', `/lessons/${next}/cancel`, {});
  await expect(heading(other, 'Lekcja została odwołana')).toBeVisible();
  await press(other, 'Wyjdź z poczekalni');
});

test('whoever comes into a lesson that was cancelled a moment ago reads so', async ({ page, school, signIn }) => {
  // With live events, the lobby would say it.
  await page.routeWebSocket(/\/ws/, () => {});
  await school.call('kacper', at('start'), {});
  await signIn('antek');
  await page.goto(`/lessons/${running}`);
  await press(page, 'Dołącz do lekcji');
  await expect(page.getByText('nauczyciel już w pokoju')).toBeVisible();
  await school.call('kacper', at('cancel'), {});
  // The button in the sheet led to the lobby, and the one in the lobby has the same name. It comes
  // later in the page, so the last is taken.
  await page.getByRole('button', { name: 'Dołącz do lekcji' }).last().click();
  await expect(page.getByText('Lekcja została odwołana')).toBeVisible();
});

test('a call goes on after its lesson was cancelled, and its end names the reason', async ({
  page,
  school,
  signIn,
}) => {
  await school.call('kacper', at('start'), {});
  await signIn('antek');
  await page.goto(`/lessons/${running}`);
  await press(page, 'Dołącz do lekcji');
  await expect(page.getByText('nauczyciel już w pokoju')).toBeVisible();
  await page.getByRole('button', { name: 'Dołącz do lekcji' }).last().click();
  await expect(page.getByText('Czekamy na Kacper Wilczek…')).toBeVisible();
  await school.call('kacper', at('cancel'), {});
  await expect(page.getByText('Lekcja została odwołana.')).toBeVisible();
  await expect(page.getByText('Czekamy na Kacper Wilczek…')).toBeHidden();

  // The question goes with the room that it is about.
  await press(page, 'Opuść');
  await expect(page.getByRole('alertdialog')).toBeVisible();
  await school.call('kacper', at('end'), {});
  await expect(page.getByText('Lekcja została odwołana', { exact: true })).toBeVisible();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('a microphone that is taken away is missed at once, but not one that was switched off', async ({
  page,
  signIn,
}) => {
  await page.addInitScript(() => {
    const { mediaDevices } = navigator;
    // Bound, because getUserMedia throws when it is called without its own object.
    const open = mediaDevices.getUserMedia.bind(mediaDevices);
    const tracks: MediaStreamTrack[] = [];
    let isTaken = false;
    mediaDevices.getUserMedia = async (wanted) => {
      // Once taken, the microphone can't be opened again either, so the app can't get round the
      // loss unseen.
      if (isTaken) throw new DOMException('No', 'NotAllowedError');
      const stream = await open(wanted);
      tracks.push(...stream.getAudioTracks());
      return stream;
    };
    Object.assign(globalThis, {
      takeMicrophone: () => {
        isTaken = true;
        for (const track of tracks) {
          // stop() doesn't fire ended by itself, as the event is meant for endings from outside,
          // so it is dispatched by hand.
          track.stop();
          track.dispatchEvent(new Event('ended'));
        }
      },
    });
  });
  await signIn('kacper');
  await openLesson(page, 'running');
  await openRoom(page);
  await press(page, 'Dołącz i prowadź');
  const microphone = tool(page, 'Mikrofon');
  const missed = page.getByText('Aplikacja nie ma dostępu do mikrofonu. Inni Cię nie słyszą.');
  await expect(microphone).toBeChecked();
  await microphone.click();
  await expect(microphone).not.toBeChecked();
  await expect(missed).toHaveCount(0);
  await microphone.click();
  await expect(microphone).toBeChecked();

  await page.evaluate(() => (globalThis as unknown as { takeMicrophone: () => void }).takeMicrophone());
  await expect(missed).toBeVisible();
  await expect(microphone).not.toBeChecked();
});

test('a microphone that opens only after somebody has left is off at once', async ({ page, signIn }) => {
  await page.addInitScript(() => {
    const { mediaDevices } = navigator;
    const open = mediaDevices.getUserMedia.bind(mediaDevices);
    mediaDevices.getUserMedia = async (wanted) => {
      // Holds each opening until the test calls letOpen, which is put on the global object for it.
      // The real microphone is opened after that.
      await new Promise<void>((letOpen) => Object.assign(globalThis, { letOpen }));
      const stream = await open(wanted);
      Object.assign(globalThis, { track: stream.getTracks()[0] });
      return stream;
    };
  });
  await signIn('kacper');
  await openLesson(page, 'running');
  await openRoom(page);
  await press(page, 'Dołącz i prowadź');
  await expect(page.getByText('Czekamy na Antoni Mazurek…')).toBeVisible();
  // The app must have asked for the microphone before the call is left, or there would be nothing
  // to come late.
  await page.waitForFunction(() => 'letOpen' in globalThis);
  await leave(page);
  await expect(heading(page, 'Lekcja zakończona')).toBeVisible();
  await page.evaluate(() => (globalThis as unknown as { letOpen: () => void }).letOpen());
  // Undefined until the track exists, so the poll waits for the late opening as well. The track is
  // then expected to end because the app stops it.
  const state = () => page.evaluate(() => (globalThis as unknown as { track?: MediaStreamTrack }).track?.readyState);
  await expect.poll(state, { timeout: 5000 }).toBe('ended');
});

test('without a camera and a microphone one still comes in, and reads why nobody sees or hears them', async ({
  page,
  school,
  signIn,
}) => {
  await page.addInitScript(() => {
    navigator.mediaDevices.getUserMedia = async () => {
      throw new DOMException('No', 'NotAllowedError');
    };
  });
  await signIn('kacper');
  await openLesson(page, 'running');
  await openRoom(page);
  await tool(page, 'Kamera wył.').click();
  await press(page, 'Dołącz i prowadź');
  await expect(page.getByText('Aplikacja nie ma dostępu do mikrofonu. Inni Cię nie słyszą.')).toBeVisible();
  await expect(page.getByText('Aplikacja nie ma dostępu do kamery. Inni Cię nie widzą.')).toBeVisible();
  await expect(page.getByText('Czekamy na Antoni Mazurek…')).toBeVisible();

  const noCamera = page.getByRole('alert').filter({ hasText: 'kamery' });
  await noCamera.getByRole('button', { name: /Zamknij|Ukryj/ }).click();
  await expect(noCamera).toBeHidden();
  // The tools are one stop for the keyboard, with arrows inside.
  await tool(page, 'Mikrofon').focus();
  // One step to the right of the microphone is the camera. Enter tries it again, and the notice
  // that was closed must come back.
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('Enter');
  await expect(noCamera).toBeVisible();
  for (const name of ['Głośnik', 'Czat', 'Więcej', 'Opuść']) {
    await page.keyboard.press('ArrowRight');
    await expect(page.locator(':focus')).toHaveAccessibleName(name);
  }
  // Escape takes away what lies on top: the emoji, then the chat.
  await press(page, 'Czat');
  const chat = page.getByRole('dialog', { name: 'Wiadomości' });
  await chat.getByRole('button', { name: 'Emoji' }).click();
  for (const part of [chat.getByRole('group', { name: 'Panel emoji' }), chat]) {
    await expect(part).toBeVisible();
    await page.keyboard.press('Escape');
    await expect(part).toBeHidden();
  }

  // Whoever can't come in tries again, and is told when it is too late.
  await page.reload();
  await openLesson(page, 'running');
  await openRoom(page);
  // Twice, so a repeat by the app fails too before it gives up.
  school.control.fail({ path: at('join'), status: 500, times: 2 });
  await press(page, 'Dołącz i prowadź');
  await expect(page.getByText('Nie udało się dołączyć')).toBeVisible();
  const passes = ['bad', 'bad too'];
  await page.route('**/join', async (route) => {
    const response = await route.fetch();
    const given = (await response.json()) as object;
    // The first two answers get a token that the room can't accept; after that shift gives
    // undefined and the school's own token is passed on.
    const token = passes.shift();
    await route.fulfill({ response, json: token ? { ...given, token } : given });
  });
  for (const left of [1, 0]) {
    await press(page, 'Spróbuj ponownie');
    // Both rounds show the same text, so the count tells them apart: 2 passes, then 1, then 0.
    // Without it the text of the round before could pass.
    await expect.poll(() => passes.length).toBe(left);
    await expect(page.getByText('Brak połączenia z pokojem lekcji')).toBeVisible();
  }
  school.control.fail({ path: at('join'), status: 409 });
  await press(page, 'Spróbuj ponownie');
  await expect(page.getByText('Lekcja została zakończona')).toBeVisible();
  await press(page, 'Zamknij');
  await expect(page.getByText('Lekcja została zakończona')).toBeHidden();

  // Whoever gives up before they are in has no lesson to close.
  await page.routeWebSocket(/\/rtc/, () => {});
  // The socket of the room is never joined to a server, so the call stays at connecting.
  await openLesson(page, 'running');
  await openRoom(page);
  await press(page, 'Dołącz i prowadź');
  await expect(page.getByText('Łączenie…')).toBeVisible();
  await expect(page.getByText(/^00:0\d/)).toBeVisible();
  await press(page, 'Opuść');
  await expect(page.getByRole('button', { name: 'Opuść' })).toBeHidden();
  await expect(heading(page, 'Lekcja zakończona')).toBeHidden();
});
