// Every type of question on the kit page, which grades the responses itself.

import { expect, test, type Locator, type Page } from '@playwright/test';
import { startSchool, type DemoSchool } from '../../school/school.ts';
import { barriers } from '../barriers.ts';

let kit: DemoSchool;
test.beforeAll(async () => {
  kit = await startSchool({ web: process.env.KIT_BUILD ?? 'dist-kit' });
});
test.afterAll(() => kit.close());
// Without touch in the context, Playwright's tap throws an error.
test.use({ hasTouch: true });

const open = (page: Page) => page.goto(`${kit.origin}/parts?only=questions`);
const graded = (page: Page, name: string) => page.getByText(`${name}: `);

const WAYS: Record<string, (control: Locator) => Promise<void>> = {
  'with a thumb': (control) => control.tap(),
  'with the keyboard alone': (control) => control.press('Space'),
};

for (const [way, press] of Object.entries(WAYS)) {
  test(`all types of questions are answered ${way}`, async ({ page }) => {
    // Fifteen questions, one after the other.
    test.slow();
    await open(page);
    const one = (role: 'button' | 'radio' | 'checkbox' | 'textbox', name: string | RegExp) =>
      page.getByRole(role, { name, exact: true }).first();
    // Presses one after the other, since the order is part of the answer and a press can change
    // what the next name finds.
    const pressAll = async (...names: string[]) => {
      for (const name of names) await press(one('button', name));
    };
    const check = async (name: string) => {
      // Grades the question and waits for the whole verdict, so any result other than CORRECT
      // fails here, next to its name.
      await press(one('button', `Sprawdź: ${name}`));
      await expect(graded(page, name)).toHaveText(`${name}: CORRECT`);
      // Nobody reaches the next question as fast as a double tap.
      await page.waitForTimeout(400);
    };

    await press(one('radio', '4'));
    // The second choice replaces the first, as only one option can be chosen.
    await press(one('radio', '3'));
    await check('One option');
    await expect(one('radio', '3, poprawna')).toBeChecked();

    // The first box is pressed twice, which leaves it unticked. Only list("abc") and [1, 2, 3]
    // remain chosen.
    for (const name of ['{1, 2, 3}', 'list("abc")', '{1, 2, 3}', '[1, 2, 3]']) await press(one('checkbox', name));
    await check('Any number of options');

    await press(one('radio', 'Prawda'));
    await check('True or false');

    await one('textbox', 'Odpowiedź').fill('butterfly');
    await one('textbox', 'Odpowiedź').press('Enter');
    await expect(graded(page, 'A typed text')).toHaveText('A typed text: CORRECT');

    const number = one('textbox', 'Liczba w cm');
    await number.fill('1');
    // The second Minus takes back the first. End then puts the cursor behind the comma, so that 41
    // completes 1,41.
    await pressAll('Minus', 'Przecinek', 'Minus');
    await number.press('End');
    await number.pressSequentially('41');
    await check('A number');

    // The first word goes into the chosen gap, and back where it came from.
    await pressAll('Luka 3, pusta', 'Odry', 'Luka 3: Odry', 'Bałtyku', 'Beskidach', 'Warszawę');
    await check('Gaps with a bank of words');

    // Enter leads from gap to gap, and after the last one it grades. The keys typed below go to
    // whatever has the focus, so the first move is checked before typing on.
    await one('textbox', 'Luka 1 z 3').fill('am');
    await one('textbox', 'Luka 1 z 3').press('Enter');
    await expect(one('textbox', 'Luka 2 z 3')).toBeFocused();
    await page.keyboard.type('is');
    await page.keyboard.press('Enter');
    await page.keyboard.type('are');
    await page.keyboard.press('Enter');
    await expect(graded(page, 'Gaps to type into')).toHaveText('Gaps to type into: CORRECT');

    await pressAll('def', '>', 'return');
    await check('Gaps in code');

    // The word to is first put at the start, and its second press takes it out again. What remains
    // is Have you, followed by ever been to London?
    await pressAll('to', 'Have', 'you', 'to', 'ever', 'been', 'to', 'London?');
    await check('Words in their order');

    // Playwright trims the names it compares even when they must match exactly, so the indentation
    // doesn't get in the way.
    for (const line of ['for i in range(3):', '    if i == 1:', '        continue', '    print(i * 2)']) {
      await press(one('button', line));
      // The next line comes to the same place.
      await page.waitForTimeout(400);
    }
    await check('Lines in their order');

    // Either column may come first, and a pair can be taken apart.
    await pressAll('Paryż', 'Czechy', 'Paryż, para 1', 'Francja', 'Czechy', 'Praga');
    await pressAll('Lizbona', 'Portugalia', 'Reykjavík', 'Islandia');
    await check('Pairs');

    await pressAll('7 / 2', 'float', '7 // 2', 'int', 'len("kot")', 'int');
    await check('Pairs with equal partners');

    await pressAll('Fiszka: to give up');
    // A flashcard has no check button: the student turns it and says how it went, hence KNOWN and
    // not CORRECT.
    await expect(one('button', /^Odpowiedź: poddać się/)).toBeVisible();
    await pressAll('Znam');
    await expect(graded(page, 'A flashcard')).toHaveText('A flashcard: KNOWN');
  });
}

test('a double tap moves one line', async ({ page }) => {
  await open(page);
  const client = await page.context().newCDPSession(page);
  const answer = page.getByRole('group', { name: /^Twoja kolejność/ }).last();
  const lines = answer.getByRole('button');
  // The protocol counts time in seconds, not in milliseconds.
  let start = Date.now() / 1000;
  /** Times are the finger's own. */
  const tapQuickly = async (control: Locator, times: number) => {
    // Ten seconds lie between two series of taps, so the last tap of one and the first of the next
    // can't pass for a double tap.
    start += 10;
    const { x, y } = (await control.boundingBox()) ?? { x: 0, y: 0 };
    for (let tap = 0; tap < times; tap += 1) {
      // The taps of a series are 0.2 seconds apart by their timestamps, however long the test
      // takes to send them.
      const timestamp = start + 0.2 * tap;
      await client.send('Input.dispatchTouchEvent', {
        type: 'touchStart',
        touchPoints: [{ x: x + 20, y: y + 20 }],
        timestamp,
      });
      await client.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp });
    }
  };
  const first = page.getByRole('button', { name: 'print(i * 2)' });
  await first.scrollIntoViewIfNeeded();

  await tapQuickly(first, 2);
  // The leading 1 is the line's number in the answer. A second tap that also counted would have
  // moved another line or brought this one back.
  await expect(lines).toHaveText(['1print(i * 2)']);
  await tapQuickly(page.getByRole('button', { name: 'if i == 1:' }), 2);
  await expect(lines).toHaveText(['1print(i * 2)', '2if i == 1:']);
  // When the first line leaves, the other moves up to where the second tap lands. It must stay,
  // now as number 1.
  await tapQuickly(lines.first(), 2);
  await expect(lines).toHaveText(['1if i == 1:']);
});

for (const colorScheme of ['dark', 'light'] as const) {
  test(`questions and their marks can be read by everyone (${colorScheme})`, async ({ page }) => {
    test.slow();
    await page.emulateMedia({ colorScheme });
    await page.setViewportSize({ width: 390, height: 9000 });
    await open(page);
    for (const state of ['chosen', 'wrong']) {
      await page.getByRole('radio', { name: state, exact: true }).click();
      // The state is passed as the message, so a failure tells which of the two was on show.
      expect(await barriers(page, { except: 'page-has-heading-one' }), state).toEqual([]);
    }
  });
}
