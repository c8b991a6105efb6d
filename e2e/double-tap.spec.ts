// The second of two quick taps lands on whatever has come to the place of what the first one pressed.

import type { Locator, Page } from '@playwright/test';
import { idOf } from '../school/base/index.ts';
import { courseIds } from '../school/courses/courses.ts';
import { lessonOf } from '../school/courses/lessons.ts';
import type { DemoSchool } from '../school/school.ts';
import { expect, test } from './fixtures.ts';
import { idOfLesson } from './lessons.ts';

test.use({ hasTouch: true });

const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true }).first();

/**
 * Gives the centre in pixels of the viewport, the measure that touch points use: a box at 100, 200
 * of 40 by 20 gives 120, 210. A control without a box counts as one at 0, 0.
 */
async function middleOf(control: Locator) {
  const { x, y, width, height } = (await control.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  return { x: x + width / 2, y: y + height / 2 };
}

/**
 * Taps a control, waits for another one to come to its place, and taps that: a moment after the first tap, as the
 * finger's own clock has it. Gives a later tap on the same place, which counts.
 */
async function doubleTap(page: Page, pressed: Locator, next: Locator) {
  // Touches go through the browser's debugging protocol because it accepts a timestamp with each
  // event. So 0.2 seconds can lie between two taps, however long the page took in between.
  const client = await page.context().newCDPSession(page);
  const start = Date.now() / 1000;
  const tap = async (place: { x: number; y: number }, after: number) => {
    const timestamp = start + after;
    await client.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [place], timestamp });
    await client.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp });
  };
  // Takes back the shift that an earlier call left on the page or a dialog. The distance further
  // down is set as the whole shift, so it comes out right only from zero.
  await page.locator('body, dialog').evaluateAll((layers) => layers.forEach((one) => (one.style.translate = '')));
  await pressed.scrollIntoViewIfNeeded();
  const place = await middleOf(pressed);
  await tap(place, 0);
  // Also waits until the next control exists. Its middle is measured after the scrolling, which
  // may move it.
  await next.scrollIntoViewIfNeeded();
  // How near it comes depends on the length of texts. All that lies around it is moved with it.
  const { x, y } = await middleOf(next);
  // Brings the next control under the finger. With the first tap at 120, 210 and the control at
  // 150, 300, the shift is -30px -90px. Inside a dialog the dialog moves, otherwise the whole
  // body.
  await next.evaluate(
    (control, way) => ((control.closest<HTMLElement>('dialog') ?? document.body).style.translate = way),
    `${place.x - x}px ${place.y - y}px`,
  );
  await tap(place, 0.2);
  // Two seconds after the first tap by the same clock, so no longer part of a double tap. A test
  // that uses it shows that the place does respond, and that the quick tap was really held back.
  return () => tap(place, 2);
}

const sent = async (school: DemoSchool, path: RegExp) =>
  (await school.control.requests()).filter((one) => one.method === 'POST' && path.test(one.path)).length;

// Follows the number of requests through four double taps. Accepting sends one; opening the
// refusal and going back send none; an accept that meets a conflict sends one more; forcing it
// takes the separate later tap.
test('a double tap answers one request, and forces nothing that was not seen', async ({ page, school, signIn }) => {
  const answers = () => sent(school, /^.term-proposals/);
  await signIn('kacper');
  await button(page, 'Rozpatrz').click();

  const answered = page.locator('div').filter({ hasText: 'Termin potwierdzony' });
  // The next button is sought beside the confirmation, so it isn't found before the first answer
  // has come. Otherwise the pressed button itself would match at once.
  await doubleTap(page, button(page, /^Zaakceptuj: /), button(answered, /^Zaakceptuj: /));
  expect(await answers()).toBe(1);

  await doubleTap(page, button(page, /^Odrzuć: /), button(page, 'Odrzuć'));
  expect(await answers()).toBe(1);
  await doubleTap(page, button(page, 'Wróć'), button(page, /^Zaakceptuj: /));
  expect(await answers()).toBe(1);

  const problem = { code: 'time_conflict', conflicts: [] };
  // Makes the accept fail with a conflict, which brings up "Zapisz mimo to". The failed request is
  // counted too, hence 2 and not 1 below.
  school.control.fail({ path: '/term-proposals/*/accept', status: 409, problem });
  await expect(button(page, /^Zaakceptuj: /)).toBeEnabled();
  const force = await doubleTap(page, button(page, /^Zaakceptuj: /), button(page, 'Zapisz mimo to'));
  expect(await answers()).toBe(2);
  await force();
  // Polled, since the tap returns before its request is sure to have been noted.
  await expect.poll(answers).toBe(3);
});

test('a double tap opens or closes one sheet and saves nothing', async ({ page, school, signIn }) => {
  await signIn('kacper');
  await doubleTap(page, button(page, /^Obecność: /), button(page, 'Zapisz obecność'));
  expect(await sent(school, /attendance/)).toBe(0);
  // Closing uncovers a row that opens a sheet of its own. No dialog may be left after the quick
  // tap, and the later one has to open exactly one.
  const open = await doubleTap(page, button(page, 'Zamknij'), button(page, /^Alicja Dzik/));
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await open();
  await expect(page.getByRole('dialog')).toHaveCount(1);
});

test('a double tap takes back a mark and sends no proposal', async ({ page, school, signIn }) => {
  await signIn('kacper');
  await page
    .getByRole('checkbox', { name: /^Zaznacz/ })
    .first()
    .click();
  await button(page, /Zaliczone/).click();
  const offer = await doubleTap(page, button(page, 'Cofnij'), button(page, /^Zaproponuj: /));
  // The mark must be gone again, so the count is back at 13, while the proposal that came under
  // the finger stays unsent.
  await expect(page.getByText('Do oznaczenia · 13')).toBeVisible();
  expect(await sent(school, /freed-slots/)).toBe(0);
  await offer();
  await expect(page.getByText('wysłano')).toBeVisible();
});

test('a double tap chooses no series to cancel', async ({ page, signIn }) => {
  await signIn('kacper');
  await page.goto(`/lessons/${idOfLesson('zofia/7')}`);
  await button(page.getByRole('dialog').last(), 'Więcej').click();
  const series = page.getByRole('radio', { name: /Cały cykl/ });
  // The choice of the whole series appears where the button for cancelling was. It must stay
  // unchecked until the later tap.
  const choose = await doubleTap(page, button(page, 'Odwołaj lekcję…'), series);
  await expect(series).not.toBeChecked();
  await choose();
  await expect(series).toBeChecked();
});

test('a double tap passes over no screen of a lesson', async ({ page, signIn }) => {
  await signIn('zofia');
  await page.goto(`/interactive/${lessonOf('petle').id}?course=${courseIds.python}`);
  await button(page, 'Zaczynamy').click();
  const screens = page.getByRole('progressbar', { name: 'Ekrany tematu' });
  const next = button(page, 'Dalej');
  // Pressed and next are the same button here, so there is no other control to wait for. Two quick
  // taps move to screen 2, and the later one to screen 3.
  const tap = await doubleTap(page, next, next);
  await expect(screens).toHaveAttribute('aria-valuenow', '2');
  await tap();
  await expect(screens).toHaveAttribute('aria-valuenow', '3');
});

test('a double tap passes over no question of a test', async ({ page, school, signIn }) => {
  await signIn('zofia');
  const timed = { courseId: courseIds.matematyka, kind: 'TEST', testId: idOf('test/minutowka') };
  // The session is made by a direct call, so the test opens at its first question without passing
  // the screens before it.
  const { id } = await school.call<{ id: string }>('zofia', '/practice/sessions', timed);
  await page.goto(`/practice/${id}`);
  const skip = button(page, 'Pomiń');
  await doubleTap(page, skip, skip);
  // Had both taps counted, question 3 would be the current one.
  await expect(button(page, 'Pytanie 2, bieżące')).toBeVisible();
});
