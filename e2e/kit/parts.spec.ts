// The kit page: what every screen is built from, tried once and for all.

import { expect, test, type Locator, type Page } from '@playwright/test';
import { startSchool, type DemoSchool } from '../../school/school.ts';
import { barriers } from '../barriers.ts';
import { button } from '../hands.ts';

let kit: DemoSchool;
test.beforeAll(async () => {
  // KIT_BUILD can name another build to serve. The fallback applies only when the variable isn't
  // set at all. One school serves the tests of a worker, so what a test leaves behind in it would
  // be there for the next.
  kit = await startSchool({ web: process.env.KIT_BUILD ?? 'dist-kit' });
});
test.afterAll(() => kit.close());

/**
 * The value goes into the address unescaped, so a caller can append further parameters to it, as
 * the trace test does with its type size.
 */
const openKit = (page: Page, only = '') => page.goto(`${kit.origin}/parts?only=${only}`);

for (const colorScheme of ['dark', 'light'] as const) {
  test(`nothing in the kit stands in the way of assistive technology (${colorScheme})`, async ({ page }) => {
    // All parts of the kit at once, three times.
    test.slow();
    await page.emulateMedia({ colorScheme });
    // Contrast is judged only where something is in view.
    await page.setViewportSize({ width: 700, height: 12_000 });
    await openKit(page);
    // A page that is still empty has no barriers either, so the scan has to wait until the parts
    // are drawn.
    await expect(page.getByRole('heading', { name: 'forms' })).toBeVisible();
    expect(await barriers(page)).toEqual([]);

    await button(page, 'Formularz').click();
    // Escape asks its question only when the sheet holds input. Without this text there would be
    // no alertdialog to scan below.
    await page.getByLabel('Temat prośby').fill('Delta');
    // Its colours are right once it has faded in.
    await expect.poll(() => barriers(page, { within: '[aria-label="Nowa prośba"]' })).toEqual([]);
    await page.keyboard.press('Escape');
    await expect(page.getByRole('alertdialog')).toBeVisible();
    expect(await barriers(page, { within: '[role=alertdialog]' })).toEqual([]);
  });
}

/**
 * Playwright gives no box for an element that isn't visible; that counts as a height of 0 here.
 */
const heightOf = async (text: Locator) => (await text.boundingBox())?.height ?? 0;

test('the content of lessons can be read and reached by everyone', async ({ page }) => {
  // Two hundred lines of code are among it.
  test.slow();
  await page.setViewportSize({ width: 390, height: 12_000 });
  await openKit(page, 'lessons');
  const table = page.getByRole('group', { name: 'Tabela, 4 kolumn, 3 wierszy, przewiń w bok' });
  await expect(table).toBeVisible({ timeout: 20_000 });
  expect(await barriers(page)).toEqual([]);

  // A text that had wrapped would reach this height, so anything lower stands on one line.
  const TWO_LINES = 46;
  expect(await heightOf(page.getByText('48.', { exact: true }))).toBeLessThan(TWO_LINES);

  const example = table.getByText('while (x > 0)', { exact: true });
  await expect(example).not.toBeInViewport();
  // How far one key press scrolls isn't fixed here, so press and check are repeated together. The
  // short timeout lets a try that didn't get there end quickly instead of waiting out the default.
  await expect(async () => {
    await table.press('ArrowRight');
    await expect(example).toBeInViewport({ timeout: 100 });
  }).toPass();

  // The route is set on the context because the link opens in a new page, which a route on this
  // page alone wouldn't cover. The test then needs no connection to the real site.
  await page.context().route(/wikipedia/, (route) => route.fulfill({ body: 'Pętla' }));
  // The wait begins before the key is pressed; a popup that opened in between would otherwise be
  // missed.
  const [opened] = await Promise.all([
    page.waitForEvent('popup'),
    page.getByRole('link', { name: 'opisie pętli' }).press('Enter'),
  ]);
  await expect(opened).toHaveURL(/wikipedia/);
  await expect(page.getByRole('heading', { name: 'notes' })).toBeVisible();
});

test('a wide diagram opens over the whole screen, where fingers, keys and buttons move it', async ({ browser }) => {
  // Touch is a setting of the whole context, so this test makes its own and has to close it at the
  // end.
  const context = await browser.newContext({ hasTouch: true, viewport: { width: 360, height: 640 } });
  const page = await context.newPage();
  await openKit(page, 'diagrams');
  await button(page, 'Powiększ: Dwadzieścia węzłów').tap();
  const dialog = page.getByRole('dialog', { name: 'Dwadzieścia węzłów' });
  const first = dialog.getByText('Wejście 1', { exact: true });
  const last = dialog.getByText('Głośnik', { exact: true }).last();
  await expect(first).toBeInViewport();
  await expect(last).not.toBeInViewport();
  expect(await barriers(page, { within: 'dialog' })).toEqual([]);

  // Playwright's touchscreen can only tap. Drags and pinches go through the DevTools protocol,
  // which ties this test to Chromium.
  const devtools = await context.newCDPSession(page);
  // Plays one gesture in eleven events: step 0 puts the fingers down, steps 1 to 10 move them. The
  // callback gives the place of each finger at a step, and its index becomes the id, so it must
  // list the fingers in the same order every time.
  const move = async (fingers: (step: number) => { x: number; y: number }[]) => {
    for (let step = 0; step <= 10; step++) {
      const type = step === 0 ? 'touchStart' : 'touchMove';
      const touchPoints = fingers(step).map((point, id) => ({ ...point, id }));
      await devtools.send('Input.dispatchTouchEvent', { type, touchPoints });
    }
    // The protocol wants an empty list of points when the touch ends.
    await devtools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  };
  await expect(async () => {
    // One finger goes from (330, 500) to (30, 200), which pulls the diagram up and to the left.
    // The drag is repeated until the far corner has come into view.
    await move((step) => [{ x: 330 - 30 * step, y: 500 - 30 * step }]);
    await expect(last).toBeInViewport({ timeout: 100 });
  }).toPass();

  // Measured before the pinch, since the size of this text is what tells the zoom.
  const before = await heightOf(last);
  // Two fingers move apart from 20 to 120 pixels: at step 10 they are at 120 and 240. The check
  // below asks for only one and a half times the size, so it doesn't depend on the exact zoom.
  await move((step) => [
    { x: 170 - 5 * step, y: 300 },
    { x: 190 + 5 * step, y: 300 },
  ]);
  await expect.poll(() => heightOf(last)).toBeGreaterThan(1.5 * before);
  await button(page, 'Oddal').tap();
  await expect(async () => {
    await page.keyboard.press('ArrowLeft');
    await page.keyboard.press('ArrowUp');
    await expect(first).toBeInViewport({ timeout: 100 });
  }).toPass();
  // Shows that the arrow keys moved the diagram. Had the zoom merely gone far enough out, both
  // ends would be in view.
  await expect(last).not.toBeInViewport();

  // From afar all of it is in view.
  await expect(async () => {
    await button(page, 'Oddal').tap();
    await expect(last).toBeInViewport({ timeout: 100 });
  }).toPass();
  await expect(first).toBeInViewport();
  await page.keyboard.press('Escape');
  await expect(dialog).toBeHidden();
  await context.close();
});

test('a trace runs through its code, whose current line stays in view in large type', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  // %25 is an encoded percent sign, so the page reads a type of 200%.
  await openKit(page, 'lesson-screens&type=200%25');
  // The name holds the number of the line and that it is marked. Once the trace moves on, this
  // locator matches nothing, and the check for hidden further down passes.
  const marked = page.getByRole('group', { name: 'Linia 9, wskazana' });
  await expect(marked).toContainText('silnia(3)');
  // Brings the controls into view first: the marked line has to be visible together with them, not
  // only before anybody scrolls.
  await button(page, 'Dalej: następny krok').scrollIntoViewIfNeeded();
  await expect(marked).toBeInViewport();
  await expect(button(page, 'Wstecz: poprzedni krok')).toBeDisabled();
  await button(page, 'Dalej: następny krok').click();
  await button(page, 'Dalej: następny krok').click();
  await expect(page.getByText('Krok 3 z 3')).toBeVisible();
  await expect(page.getByText('Wynik to 3 razy silnia(2).')).toBeVisible();
  await expect(marked).toBeHidden();
  await expect(page.getByRole('group', { name: 'Linia 5, wskazana' }).last()).toBeInViewport();
  // The trace has three steps, so two presses lead to its end, where there is no next step, just
  // as there was no previous one at the start.
  await expect(button(page, 'Dalej: następny krok')).toBeDisabled();
});

for (const width of [390, 700, 1100]) {
  test(`a sheet with typed input asks before it closes (${width} wide)`, async ({ page }) => {
    await page.setViewportSize({ width, height: 844 });
    await openKit(page, 'sheets');
    // Gives Back a place to go to within the app.
    await page.evaluate(() => history.pushState(history.state, ''));
    const sheet = page.getByRole('dialog', { name: 'Nowa prośba' });
    const question = page.getByRole('alertdialog', { name: 'Odrzucić zmiany?' });
    const topic = page.getByLabel('Temat prośby');

    await button(page, 'Formularz').click();
    await topic.fill('Delta');
    // These are functions, so that nothing is pressed until the loop calls them, one at a time and
    // in this order.
    const waysToClose = [
      () => page.keyboard.press('Escape'),
      () => button(page, 'Zamknij').click(),
      // The press is refused, so the page that it waits for never comes.
      () => page.goBack({ timeout: 500 }).catch(() => {}),
      // After that wait: a tap beside a sheet that has just opened doesn't count.
      () => page.mouse.click(5, 5),
    ];
    // Each way has to raise the question, or the click on Zostań finds nothing and times out.
    // Staying leaves the sheet open with its text, which is the state that the next way starts
    // from.
    for (const close of waysToClose) {
      await close();
      await button(page, 'Zostań').click();
      await expect(question).toBeHidden();
      await expect(topic).toHaveValue('Delta');
    }

    await page.keyboard.press('Escape');
    await button(page, 'Odrzuć').click();
    await expect(sheet).toBeHidden();
    await expect(button(page, 'Formularz')).toBeFocused();

    // The discarded text must not come back: if Delta were still in the field, Escape would ask
    // again instead of closing the sheet.
    await button(page, 'Formularz').click();
    await page.keyboard.press('Escape');
    await expect(sheet).toBeHidden();
    await expect(question).toBeHidden();
  });
}

test('a sheet can be dragged away, and asks first when it holds input', async ({ page }) => {
  await openKit(page, 'sheets');
  const sheet = page.getByRole('dialog', { name: 'Nowa prośba' });
  // Pulls the sheet down by its title, from a point 5 pixels inside the corner of the heading. The
  // place is read anew for each drag, and the move is split into ten so that the page sees a
  // movement and not a single jump.
  const drag = async (distance: number) => {
    const title = await sheet.getByRole('heading').boundingBox();
    const { x, y } = title ?? { x: 0, y: 0 };
    await page.mouse.move(x + 5, y + 5);
    await page.mouse.down();
    await page.mouse.move(x + 5, y + 5 + distance, { steps: 10 });
    // Held for a moment: the distance decides, not the speed.
    await page.waitForTimeout(150);
    await page.mouse.up();
  };

  await button(page, 'Formularz').click();
  // The drag reads the place of the heading only once, so the whole heading has to be in view
  // before it starts.
  await expect(sheet.getByRole('heading')).toBeInViewport({ ratio: 1 });
  // Too short a way to close anything: 60 pixels leave the sheet open, while 200 close it when it
  // is empty.
  await drag(60);
  await expect(sheet).toBeVisible();

  await page.getByLabel('Temat prośby').fill('Delta');
  await drag(200);
  await button(page, 'Zostań').click();
  await expect(page.getByLabel('Temat prośby')).toHaveValue('Delta');

  // An emptied field counts as no input, so the same drag that asked a moment ago now closes the
  // sheet at once.
  await page.getByLabel('Temat prośby').fill('');
  await drag(200);
  await expect(sheet).toBeHidden();
});

test('one sheet hands over to the next without losing the focus', async ({ page }) => {
  await openKit(page, 'sheets');
  await button(page, 'Formularz').click();
  await button(page, 'Dalej').click();
  await expect(page.getByLabel('Szukaj w regulaminie')).toBeFocused();
  await expect(page.getByRole('dialog')).toHaveCount(1);
  await expect(button(page, 'Gotowe')).toBeInViewport({ ratio: 1 });
  await page.keyboard.press('Escape');
  // The second sheet was opened from within the first, which is gone. The focus therefore returns
  // to the button that opened the first.
  await expect(button(page, 'Formularz')).toBeFocused();
});

test('the keyboard alone reaches every control', async ({ page }) => {
  for (const section of ['buttons', 'forms', 'moments', 'states', 'sheets', 'rows', 'navigation']) {
    await openKit(page, section);
    await expect(page.getByRole('heading', { name: section })).toBeVisible();
    const controls = page.locator(
      ':is([role=button], [role=radio], [role=switch], [role=tab], input, textarea):not([aria-disabled=true], :disabled)',
    );
    // Gives every control an id to recognise it by when it has the focus. An id that is already
    // there is kept, since labels may refer to it; the others become c0, c1 and so on by their
    // index.
    const missed = new Set(await controls.evaluateAll((all) => all.map((one, index) => (one.id ||= `c${index}`))));
    // With no controls found there would be nothing to miss, and the section would pass untested.
    expect(missed.size).toBeGreaterThan(0);
    // Limits the search: three controls allow up to twelve rounds of the six keys below. It ends
    // sooner once all have had the focus.
    for (let stops = missed.size * 4; stops > 0 && missed.size > 0; stops -= 1) {
      // The arrow keys lead on where several controls are one stop.
      for (const key of ['Tab', 'ArrowRight', 'ArrowRight', 'ArrowRight', 'ArrowRight', 'ArrowRight']) {
        await page.keyboard.press(key);
        // When nothing with an id has the focus, an empty string is deleted, which changes
        // nothing.
        missed.delete(await page.evaluate(() => document.activeElement?.id ?? ''));
      }
    }
    expect([...missed], section).toEqual([]);
  }
});

test('the keyboard alone works every kind of control', async ({ page }) => {
  await openKit(page, 'forms');
  const reminders = page.getByRole('switch', { name: 'Przypomnienia o lekcjach' });
  await reminders.press('Space');
  await expect(reminders).not.toBeChecked();

  const light = page.getByRole('radio', { name: 'Jasny' });
  await page.getByRole('radio', { name: 'System' }).press('ArrowRight');
  // Focus and choice are checked apart: the arrow key moves the focus, and Space makes the choice.
  await expect(light).toBeFocused();
  await light.press('Space');
  await expect(light).toBeChecked();

  const geometry = button(page, 'Geometria');
  await geometry.press('Enter');
  await expect(geometry).toHaveAttribute('aria-pressed', 'true');

  await openKit(page, 'moments');
  // The key changes the label itself, from 08:00 to 09:00, so the control has to be found under
  // its new name afterwards.
  await page.getByLabel('Od: 08:00').press('ArrowUp');
  await expect(page.getByLabel('Od: 09:00')).toBeFocused();
  await button(page, 'Zwiększ: długość').press('Enter');
  await expect(page.getByText('60 min')).toBeVisible();
});

test('a long list draws only what is in view', async ({ page }) => {
  await openKit(page, 'lists');
  await expect(page.getByText('Osoba 1', { exact: true })).toBeVisible();
  // The wheel scrolls what lies under the pointer, so the pointer must be over the list first.
  await page.getByText('Osoba 1', { exact: true }).hover();
  await page.mouse.wheel(0, 40_000);
  await expect(page.getByText(/^Osoba [5-9]\d\d$/).first()).toBeVisible();
  // Counts every row in the document, in view or not. The list has been scrolled to a number from
  // 500 to 999, yet fewer than 60 rows may exist.
  expect(await page.getByText(/^Osoba \d+$/).count()).toBeLessThan(60);
});

test('the narrowest phone squeezes no icon and cuts nothing off', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 600 });
  await openKit(page);
  await expect(page.getByRole('heading', { name: 'forms' })).toBeVisible();
  // A spinner that turns is not exactly as wide as high at every moment.
  const odd = await page.getByRole('main').evaluate((main) =>
    [...main.querySelectorAll('*')]
      .map((element) => ({ element, box: element.getBoundingClientRect() }))
      .filter(({ element, box }) => box.right > innerWidth || (element.matches('svg') && box.width < box.height - 1))
      .map(({ element }) => element.outerHTML.slice(0, 200)),
  );
  // Each entry is the beginning of the HTML of an element that reaches past the right edge, or of
  // an icon more than a pixel narrower than high: 20 by 24 is reported, 23.5 by 24 isn't.
  expect(odd).toEqual([]);
});
