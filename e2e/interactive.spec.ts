/*
 * Takes a student through an interactive lesson: reading, questions, a mistake and its
 * explanation, a break, the final questions and the finish. The steps of the long test build on
 * each other, since each screen opens only from the one before it. Failures are set just before
 * the step they should hit, so that the earlier steps work as usual. The other tests look at the
 * room for buttons on small phones and at lessons that can't begin.
 */
import { courseIds } from '../school/courses/courses.ts';
import { lessonOf } from '../school/courses/lessons.ts';
import { expect, test } from './fixtures.ts';
import { press } from './hands.ts';

const lesson = `/interactive/${lessonOf('petle').id}?course=${courseIds.python}`;

test('a lesson is read, asked about, left, resumed and passed', async ({ page, school, signIn }) => {
  await signIn('zofia');
  await page.goto(lesson);
  await expect(page.getByText('Lekcja 3 z 6')).toBeVisible();
  // The key is used instead of the mouse because the focus is checked next: it must move to the
  // new heading, or a keyboard user would be left on a button that is gone.
  await page.getByRole('button', { name: 'Zaczynamy' }).press('Enter');
  await expect(page.getByText('Część 1 z 2')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'for, czyli kara w dwóch linijkach' })).toBeFocused();
  await press(page, 'Dalej');
  await page.getByRole('button', { name: 'Dalej', exact: true }).press('Enter');
  await expect(page.getByRole('progressbar', { name: 'Ekrany tematu' })).toHaveAttribute('aria-valuenow', '3');
  // The button pressed with Enter is replaced on the last screen, and the focus has to pass to the
  // one that takes its place.
  await expect(page.getByRole('button', { name: 'Przejdź do pytań' })).toBeFocused();
  await press(page, 'Przejdź do pytań');

  // A failed response stays where it is, and the next press sends it.
  await page.getByRole('textbox').fill('3');
  // The star stands for the id of the session, which the test doesn't know. Only one answer is
  // refused, so Enter in the same field sends the kept 3 again, and this time it is judged, as
  // wrong.
  school.control.fail({ path: '/practice/sessions/*/answers', status: 500 });
  await press(page, 'Sprawdź');
  await expect(page.getByRole('alert')).toHaveText('Nie udało się sprawdzić odpowiedzi. Spróbuj ponownie.');
  await expect(page.getByRole('textbox')).toHaveValue('3');
  await page.getByRole('textbox').press('Enter');
  await expect(page.getByRole('heading', { name: 'Nie tym razem' })).toBeFocused();
  await expect(page.getByText('Nie udało się')).toBeHidden();

  // A mistake leads back to the place that explains it, and on to a similar question.
  // So low that the place would be below the fold.
  const size = page.viewportSize()!;
  // The size from before is kept above and put back after the check, so the rest of the lesson
  // isn't run in this very low window.
  await page.setViewportSize({ width: 360, height: 300 });
  await press(page, 'Przeczytaj jeszcze raz');
  await expect(page.getByText('Spójrz jeszcze raz na zaznaczone miejsce.')).toBeVisible();
  await expect(page.getByRole('group', { name: /wskazana/ }).first()).toBeInViewport({ ratio: 1 });
  await page.setViewportSize(size);
  await press(page, 'Dalej');
  await press(page, 'Rozumiem, dalej');
  await expect(page.getByText('Podobne pytanie')).toBeVisible();
  await page.getByRole('radio', { name: '0, 1, 2', exact: true }).click();
  await press(page, 'Sprawdź');
  await expect(page.getByRole('heading', { name: 'Dokładnie tak' })).toBeVisible();

  // Everything the page held in memory is lost here, so the finished part has to come back from
  // what was stored.
  await page.reload();
  await expect(page.getByText('Masz już za sobą 1 z 2 części lekcji.')).toBeVisible();
  await press(page, 'Kontynuuj');
  await expect(page.getByText('Część 2 z 2')).toBeVisible();
  await press(page, 'Cała notatka');
  await expect(page.getByText('Wyjście awaryjne nazywa się')).toBeVisible();
  await press(page, 'Przejdź do pytań');
  await press(page, 'Podpowiedź (−5 pkt)');
  await expect(page.getByText('Czy prawda może przestać być prawdą?')).toBeVisible();
  await page.getByRole('radio', { name: 'Fałsz' }).click();
  await press(page, 'Sprawdź');
  await press(page, 'Dalej');

  await expect(page.getByRole('heading', { name: 'Sprawdź, co zapamiętałeś' })).toBeVisible();
  await press(page, 'Zaczynamy');
  for (const word of ['for', 'while', 'prawdziwy']) await press(page, word);
  await press(page, 'Sprawdź');
  await press(page, 'Dalej');
  await page.getByRole('textbox').fill('break');
  await press(page, 'Sprawdź');
  // Fails the finishing once, after the last answer was accepted. The retry must finish the same
  // lesson without asking the questions again.
  school.control.fail({ path: '/practice/sessions/*/finish', status: 503 });
  await press(page, 'Dalej');
  await press(page, 'Spróbuj ponownie');
  await expect(page.getByRole('heading', { name: 'Lekcja zaliczona' })).toBeVisible();
  await press(page, 'Wróć do Nauki');
  // Accepts an address that ends in a bare slash or in /learn.
  await expect(page).toHaveURL(/\/(learn)?$/);
});

for (const [height, variables] of [
  [640, 4],
  [740, 8],
] as const)
  test(`on a phone ${height} high, long code and ${variables} variables leave room for the buttons of their trace`, async ({
    page,
    signIn,
  }) => {
    await page.setViewportSize({ width: 360, height });
    await signIn('zofia');
    await page.route('**/interactive', async (route) => {
      const response = await route.fetch();
      // The reply is changed as text, before it is parsed, so quotes must be written as they stand
      // in JSON, with a backslash. String.raw keeps that backslash, and it keeps \n as two
      // characters, which JSON reads as a line break.
      const lastLine = String.raw`print(\"Koniec syczenia\")`;
      const variable = '{"name":"i","value":"0"}';
      // Adds twenty lines to the code and repeats the variable. With 4, the one object becomes
      // four joined by commas, which is still valid inside a JSON list.
      const body = (await response.text())
        .replaceAll(lastLine, lastLine + String.raw`\nprint(i)`.repeat(20))
        .replaceAll(variable, Array(variables).fill(variable).join());
      await route.fulfill({ response, body });
    });
    await page.goto(lesson);
    await press(page, 'Zaczynamy');
    await press(page, 'Dalej');
    await press(page, 'Dalej');
    await expect(page.getByText('Krok 1 z 5')).toBeVisible();
    // It is enough that the line exists, since long code may reach beyond the visible area. This
    // proves that the changed reply is in use before the button is checked.
    await expect(page.getByText('print(i)').last()).toBeAttached();
    await expect(page.getByRole('button', { name: 'Dalej: następny krok' })).toBeInViewport({ ratio: 1 });
  });

test('a lesson that can’t begin says why, and how to go on', async ({ page, school, signIn }) => {
  await signIn('zofia');
  school.control.fail({ path: '/practice/sessions', status: 503 });
  await page.goto(lesson);
  await press(page, 'Spróbuj ponownie');
  await expect(page.getByRole('button', { name: 'Zaczynamy' })).toBeEnabled();

  const text = '/courses/*/lessons/*/interactive';
  // Two refusals come first and lead to the button for trying again. The slow reply set after them
  // keeps the text about preparing on the screen long enough to be seen.
  school.control.fail({ path: text, status: 503, times: 2 });
  school.control.fail({ path: text, waitMs: 1000 });
  await page.reload();
  await press(page, 'Spróbuj ponownie');
  await expect(page.getByText('Przygotowuję lekcję…')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Zaczynamy' })).toBeEnabled();

  await page.goto(`/interactive/${lessonOf('funkcje').id}?course=${courseIds.python}`);
  await expect(page.getByText('Sprawdź, czy jest odblokowana')).toBeVisible();
  await page.goto('/interactive/a?course=');
  await expect(page.getByRole('tab', { name: /Dziś/ })).toBeVisible();
});
