/*
 * Drives the grading of hand-ins and the review of daily reports through the browser as a teacher
 * sees them, and ends with the credits that AI uses up. The tests act on the page by its Polish
 * labels, while school.control delays, refuses or cuts single replies and tells what the page has
 * sent. Calls through school.call, or a second browser, play the colleague or student who changes
 * the same record meanwhile. A failure has to be set up before the click whose request it shall
 * hit. Several tests rely on the order of the waiting hand-ins: Adam Bąk, then Agata Cicha, then
 * Alicja Dzik.
 */
import { idOf } from '../school/base/index.ts';
import { courseIds } from '../school/courses/courses.ts';
import { reportAssignmentId } from '../school/learning/homework-records.ts';
import { comeAlong, expect, fieldsOf, test } from './fixtures';

/** What a student sends about today. */
const report = (note: string) => ({
  assignmentId: reportAssignmentId,
  reportDate: fieldsOf(new Date().toISOString()).day,
  chips: { minutes: 30 },
  note,
});

test('a hand-in is graded with the help of AI, and the next one opens by itself', async ({ page, school, signIn }) => {
  await signIn('kacper');
  await page.getByRole('tab', { name: /^Prace/ }).click();
  const waiting = page.getByText(/^\d+\sczeka$/);
  // parseInt reads the leading digits and stops at the space, so "12 czeka" gives 12 and the last
  // line of this test then expects "11 czeka". Without a text it gives NaN, which no count on the
  // page can match.
  const before = Number.parseInt((await waiting.textContent()) ?? '');
  await page.getByRole('button', { name: /^Adam Bąk\. Ułamki na pizzy/ }).click();

  await page.getByRole('button', { name: /^Poproś o sugestię · \d+ kredyt/ }).click();
  // The price and the balance are shown before anything is ordered. The \s also accepts a no-break
  // space, which a plain space in the pattern would not.
  await expect(page.getByText(/Koszt: \d+\skredyt.*saldo:\s532,5/)).toBeVisible();
  await page.getByRole('button', { name: 'Zleć sugestię' }).click();
  // Grading with the points still empty brings up the message about the range, so that the
  // takeover below can be seen to clear it.
  await page.getByRole('button', { name: 'Oceń' }).click();
  await expect(page.getByText('Punkty: liczba całkowita od 0 do 20.')).toBeVisible();
  await page.getByRole('button', { name: 'Przejmij do oceny' }).click();
  await expect(page.getByRole('textbox', { name: 'Punkty' })).toHaveValue('16');
  await expect(page.getByText('Punkty: liczba całkowita od 0 do 20.')).toBeHidden();
  const suggested = await page.getByRole('textbox', { name: 'Komentarz' }).inputValue();
  // A ratio of 1 asks for the whole comment field inside the viewport: after the takeover the
  // teacher can read what was filled in without scrolling.
  await expect(page.getByRole('textbox', { name: 'Komentarz' })).toBeInViewport({ ratio: 1 });
  // Taking the same suggestion over twice must leave the comment as it was, not append the text a
  // second time.
  await page.getByRole('button', { name: 'Przejmij do oceny' }).click();
  await expect(page.getByRole('textbox', { name: 'Komentarz' })).toHaveValue(suggested);

  // Another one that never reached the school isn't taken for the first.
  await page.getByRole('button', { name: 'Odrzuć' }).click();
  await page.getByRole('button', { name: /^Poproś o sugestię/ }).click();
  // Two calls in a row are cut before they reach the school, so a silent repeat by the page would
  // not hide the failure from the teacher.
  school.control.fail({ path: '/submissions/*/ai-suggestion', method: 'POST', cut: 'before', times: 2 });
  await page.getByRole('button', { name: 'Zleć sugestię' }).click();
  await expect(page.getByText('Nie udało się zlecić sugestii. Spróbuj ponownie.')).toBeVisible();
  // Only the comment is typed anew. The 16 points are still those taken over from the suggestion,
  // as the request body checked below shows.
  await page.getByRole('textbox', { name: 'Komentarz' }).fill('Wynik się zgadza. Dopisz dzielenie.');

  // The first press is refused with 503. The form has to keep what was typed, since the second
  // press sends it again.
  school.control.fail({ path: '/submissions/*/grade', status: 503 });
  await page.getByRole('button', { name: 'Oceń' }).click();
  await expect(page.getByText('Serwer nie odpowiada. Spróbuj za chwilę.')).toBeVisible();
  await expect(page.getByRole('textbox', { name: 'Komentarz' })).toHaveValue('Wynik się zgadza. Dopisz dzielenie.');
  // The hand-in itself is read again long before the list that tells the next one.
  school.control.fail({ path: '/submissions/review-queue', waitMs: 1000, times: 2 });
  await page.getByRole('button', { name: 'Oceń' }).click();
  await expect(page.getByText('Zapisano. Następna praca.')).toBeVisible();
  await expect(page.getByText('Agata Cicha', { exact: false }).first()).toBeVisible();

  // Both presses of the grade button count here, the refused one and the one that succeeded, hence
  // a length of 2 and the index 1 for the later.
  const grades = (await school.control.requests()).filter(({ path }) => path.endsWith('/grade'));
  expect(grades).toHaveLength(2);
  expect(grades[1]?.body).toEqual({ points: 16, comment: 'Wynik się zgadza. Dopisz dzielenie.' });
  // A set of size 1 means that both tries carried the same idempotency key, by which a server can
  // tell a repeated grade from a second one.
  expect(new Set(grades.map(({ headers }) => headers['idempotency-key'])).size).toBe(1);
  await page.getByRole('button', { name: 'Wstecz' }).click();
  await expect(waiting).toHaveText(`${before - 1} czeka`);
});

test('a suggestion that a colleague has ordered shows, though the own order was refused', async ({
  page,
  school,
  signIn,
}) => {
  const id = idOf('submission/zofia/waga/1');
  // The address is opened before the sign-in, so the page has to keep it and show this hand-in
  // once the teacher is known.
  await page.goto(`/work/${id}`);
  await signIn('kacper');
  await page.getByRole('button', { name: /^Poproś o sugestię/ }).click();
  // Status 402 refuses the teacher's own order for lack of payment. The button to ask must then
  // come back, as nothing was ordered.
  school.control.fail({ path: `/submissions/${id}/ai-suggestion`, status: 402 });
  await page.getByRole('button', { name: 'Zleć sugestię' }).click();
  await expect(page.getByRole('button', { name: /^Poproś o sugestię/ })).toBeVisible();
  // The colleague's order goes straight to the school. The page is neither reloaded nor touched
  // before the next check, so it has to learn of the suggestion by itself.
  await school.call('jadwiga', `/submissions/${id}/ai-suggestion`, {});
  await expect(page.getByRole('button', { name: 'Przejmij do oceny' })).toBeVisible();
});

test('without the list of what waits, no hand-in is called the last', async ({ page, signIn }) => {
  // The list is refused from the start, so the page knows this one hand-in but not whether others
  // wait.
  await page.route('**/review-queue?*', (route) => route.fulfill({ status: 403 }));
  await page.goto(`/work/${idOf('submission/zofia/waga/1')}`);
  await signIn('kacper');
  await page.getByRole('textbox', { name: 'Punkty' }).fill('3');
  // The next reading of it, after the grade, comes too late to find the next one.
  await page.unroute('**/review-queue?*');
  await page.getByRole('button', { name: 'Oceń' }).click();
  // The exact match matters: without it "Zapisano. Następna praca." would pass too. The page may
  // only say that the grade is saved, not what comes after it.
  await expect(page.getByText('Zapisano.', { exact: true })).toBeVisible();
});

test('the age of a hand-in is true each time one looks', async ({ page, beginAt, signIn }) => {
  await beginAt('2027-03-03T10:00:00+01:00');
  await signIn('kacper');
  await page.getByRole('tab', { name: /^Prace/ }).click();
  // A locator is looked up anew at each use, so the same constant serves both before and after the
  // jump in time.
  const first = page.getByRole('button', { name: /^Adam Bąk\./ });
  await expect(first).toContainText(/\d\smin/);
  await page.getByRole('tab', { name: /^Dziś/ }).click();
  // This moves the date by two days without firing any timers. An age that was worked out once and
  // refreshed by a timer would still read in minutes, so it has to be computed when the list is
  // shown again.
  await page.clock.setSystemTime('2027-03-05T10:00:00+01:00');
  await page.getByRole('tab', { name: /^Prace/ }).click();
  await expect(first).toContainText(/2\sdni/);
});

test('whoever leaves while a grade is on its way is not led on', async ({ page, school, signIn }) => {
  await signIn('kacper');
  await page.getByRole('tab', { name: /^Prace/ }).click();
  await page.getByRole('button', { name: /^Adam Bąk\./ }).click();
  await page.getByRole('textbox', { name: 'Punkty' }).fill('18');
  // With a delay and no status the grade still succeeds, only a second late. That leaves time to
  // change the tab while it is on its way.
  school.control.fail({ path: '/submissions/*/grade', waitMs: 1000 });
  await page.getByRole('button', { name: 'Oceń' }).click();
  await page.getByRole('tab', { name: /^Dziś/ }).click();
  await expect(page.getByText('Zapisano.', { exact: true })).toBeVisible();
  await page.getByRole('tab', { name: /^Prace/ }).click();
  // The tab still holds the hand-in that was graded. Had the late reply led on to the next one,
  // this line with its 18 points would not be there.
  await expect(page.getByText('Ocena: 18 / 20 pkt')).toBeVisible();
});

test('a grade that was left unsent is warned of until a colleague gives one', async ({ page, school, signIn }) => {
  await signIn('kacper');
  await page.getByRole('tab', { name: /^Prace/ }).click();
  await page.getByRole('button', { name: /^Adam Bąk\./ }).click();
  await page.getByRole('textbox', { name: 'Punkty' }).fill('18');
  const id = page.url().split('/').at(-1) ?? '';
  // The refusal comes after half a second, when the teacher has already stepped back to the list,
  // so the message has to show outside the form that sent the grade.
  school.control.fail({ path: '/submissions/*/grade', waitMs: 500, status: 500 });
  await page.getByRole('button', { name: 'Oceń' }).click();
  await page.getByRole('button', { name: 'Wstecz' }).click();
  await expect(page.getByText('Nie udało się zapisać oceny.')).toBeVisible();

  // Opens the question that comes before a sign-out, reads it and answers with "Zostań". As nobody
  // is signed out, it can be asked again and again, which the poll below relies on.
  const warning = async () => {
    await page.getByRole('tab', { name: /^Ty/ }).click();
    await page.getByRole('button', { name: 'Wyloguj' }).click();
    const question = page.getByRole('alertdialog', { name: 'Wylogować się?' });
    const text = await question.textContent();
    await question.getByRole('button', { name: 'Zostań' }).click();
    return text;
  };
  expect(await warning()).toContain('przepadną');

  // With the colleague's 3 points the hand-in is graded, so the unsent 18 are of no more use and
  // nothing is left to warn of.
  await school.call('jadwiga', `/submissions/${id}/grade`, { points: 3 });
  await page.getByRole('tab', { name: /^Prace/ }).click();
  await expect(page.getByRole('button', { name: /^Adam Bąk\. Ułamki/ })).toBeHidden();
  // News of the colleague's grade takes a moment to arrive, so the whole way through the dialog is
  // repeated until the word is gone.
  await expect.poll(warning).not.toContain('przepadną');
});

test('a grade whose reply was lost counts as given; one that a colleague was faster with can still be read', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('kacper');
  await page.getByRole('tab', { name: /^Prace/ }).click();
  await page.getByRole('button', { name: /^Adam Bąk\./ }).click();
  const points = page.getByRole('textbox', { name: 'Punkty' });
  await points.fill('18');
  // Here the school does save the grade and only the reply is cut off. The page must find that out
  // and go on, not report a failure.
  school.control.fail({ path: '/submissions/*/grade', cut: 'after' });
  await page.getByRole('button', { name: 'Oceń' }).click();
  await expect(page.getByText('Zapisano. Następna praca.')).toBeVisible();

  // Waiting for the next name comes first: the id below is read from the address, which would
  // otherwise still be that of Adam's hand-in.
  await expect(page.getByText('Agata Cicha', { exact: false }).first()).toBeVisible();
  await page.getByRole('textbox', { name: 'Komentarz' }).fill('Ładnie rozpisane.');
  const id = page.url().split('/').at(-1) ?? '';
  // The colleague grades the very hand-in for which a comment is being typed. The form can't be
  // sent any more, but the typed words must stay readable next to the grade that counts.
  await school.call('jadwiga', `/submissions/${id}/grade`, { points: 3 });
  await expect(page.getByText(/^Ta praca została już oceniona albo zmieniona/)).toBeVisible();
  await expect(page.getByText('Ładnie rozpisane.')).toBeVisible();
  await expect(page.getByText('Ocena: 3 / 20 pkt')).toBeVisible();
});

test('a comment that was written but not sent is not lost by a step back', async ({ page, signIn }) => {
  await signIn('kacper');
  await page.getByRole('tab', { name: /^Prace/ }).click();
  await page.getByRole('button', { name: /^Adam Bąk\./ }).click();
  const comment = page.getByRole('textbox', { name: 'Komentarz' });
  await comment.fill('Wynik się zgadza.');
  const question = page.getByRole('alertdialog', { name: 'Odrzucić zmiany?' });
  // Two ways out are tried, the app's own button and the Back of the browser. They are kept as
  // functions so that each click happens in its turn of the loop, after the question of the one
  // before was answered.
  for (const leave of [() => page.getByRole('button', { name: 'Wstecz' }).click(), () => page.goBack()]) {
    await leave();
    await question.getByRole('button', { name: 'Zostań' }).click();
    await expect(comment).toHaveValue('Wynik się zgadza.');
  }
  // The third time the question is answered with "Odrzuć", and only then does the form close and
  // the address return to the list.
  await page.getByRole('button', { name: 'Wstecz' }).click();
  await question.getByRole('button', { name: 'Odrzuć' }).click();
  await expect(comment).toBeHidden();
  await expect(page).toHaveURL(/\/work$/);
});

test('a notification that leads to another tab leaves a half-typed grade alone', async ({ page, signIn }) => {
  await signIn('kacper');
  await page.getByRole('tab', { name: /^Prace/ }).click();
  await page.getByRole('button', { name: /^Adam Bąk\./ }).click();
  const comment = page.getByRole('textbox', { name: 'Komentarz' });
  await comment.fill('Prawie');
  // Changing the tab asks no question, unlike a step back, because the form stays where it is and
  // can be returned to.
  await page.getByRole('tab', { name: /^Dziś/ }).click();
  await page.getByRole('button', { name: /^Powiadomienia/ }).click();
  await page.getByRole('button', { name: /^Lekcje czekają na oznaczenie/ }).click();
  // Waits until the notification has really led to the lessons; going back sooner would not show
  // that the form outlives the jump.
  await expect(page.getByRole('button', { name: 'Rozpatrz' }).first()).toBeVisible();
  await page.getByRole('tab', { name: /^Prace/ }).click();
  await expect(comment).toHaveValue('Prawie');
});

test('what a colleague has graded meanwhile is not the next hand-in', async ({ page, browser, signIn }) => {
  await signIn('kacper');
  await page.getByRole('tab', { name: /^Prace/ }).click();
  await page.getByRole('button', { name: /^Adam Bąk\./ }).click();
  const points = page.getByRole('textbox', { name: 'Punkty' });
  // 21 is the first whole number above the range of 0 to 20, so it has to be refused. Sending the
  // work back is refused as well, for want of a comment.
  await points.fill('21');
  await page.getByRole('button', { name: 'Oceń' }).click();
  await expect(page.getByText('Punkty: liczba całkowita od 0 do 20.')).toBeVisible();
  await page.getByRole('button', { name: 'Zwróć do poprawy' }).click();
  await expect(page.getByText('Zwrot do poprawy wymaga komentarza.')).toBeVisible();

  // The colleague works in a browser context of her own, so her session doesn't mix with that of
  // the first teacher.
  const colleague = await comeAlong(browser, 'jadwiga');
  await colleague.getByRole('tab', { name: /^Prace/ }).click();
  await colleague.getByRole('button', { name: /^Agata Cicha\./ }).click();
  await colleague.getByRole('textbox', { name: 'Punkty' }).fill('20');
  await colleague.getByRole('button', { name: 'Oceń' }).click();
  // Her context may be closed only once the grade is saved; closing it sooner could break off the
  // request.
  await expect(colleague.getByText('Zapisano. Następna praca.')).toBeVisible();
  await colleague.context().close();

  await points.fill('18');
  await page.getByRole('button', { name: 'Oceń' }).click();
  // After Adam's work Agata's would be next, but the colleague has graded it, so the page must
  // skip to Alicja's.
  await expect(page.getByText('Alicja Dzik · ')).toBeVisible();
});

test('several reports are reviewed at once; one with a question stays', async ({ page, school, signIn }) => {
  await signIn('kacper');
  await page.goto('/work?kind=reports');
  await page.getByRole('button', { name: 'Zaznacz kilka' }).click();
  for (const name of ['Celestyna Iskra', 'Igor Sęk', 'Maja Dudek']) await page.getByRole('checkbox', { name }).click();
  await expect(page.getByText('Zaznaczone: 3')).toBeVisible();
  // The school does the review and only its answer gets lost. The page still has to tell the
  // outcome of each report: of 3 chosen, 2 are reviewed and 1 is not.
  school.control.fail({ path: '/daily-reports/bulk-review', cut: 'after' });
  await page.getByRole('button', { name: 'Oznacz jako przejrzane' }).click();
  await expect(page.getByText('Przejrzane: 2, nie udało się: 1')).toBeVisible();
  await expect(page.getByRole('button', { name: /^Igor Sęk/ })).toBeHidden();

  // The one that stayed is opened by itself. It holds a question from the student, so it takes a
  // review of its own, after which it leaves the list too.
  await page.getByRole('button', { name: /^Celestyna Iskra/ }).click();
  await expect(page.getByText('Uczeń zadał pytanie')).toBeVisible();
  // The recording is looked for only after its attachment has been scrolled to, as it may lie
  // below the visible part of the sheet.
  await page.getByRole('button', { name: 'Załącznik 2' }).scrollIntoViewIfNeeded();
  await expect(page.getByRole('button', { name: 'Otwórz nagranie 2' })).toBeVisible();
  await page.getByRole('button', { name: 'Oznacz jako przejrzany' }).click();
  await expect(page.getByText('Raport przejrzany.')).toBeVisible();
  await expect(page.getByRole('button', { name: /^Celestyna Iskra/ })).toBeHidden();
});

test('a report that was corrected while it is open is read again before it counts as reviewed', async ({
  page,
  school,
  signIn,
}) => {
  await school.call('zofia', '/daily-reports', report('Jest 6 boków.'));
  await signIn('kacper');
  await page.goto('/work?kind=reports');
  await page
    .getByRole('button', { name: /^Zofia Lipka/ })
    .first()
    .click();
  const sheet = page.getByRole('dialog');
  // The first wording must be on the screen before the correction is sent, or the sheet might load
  // the new one straight away and have nothing to notice.
  await expect(sheet.getByText('Jest 6 boków.')).toBeVisible();
  const [{ id }] = (
    await school.call<{ items: [{ id: string }] }>('zofia', `/daily-reports?courseId=${courseIds.matematyka}`)
  ).items;
  // PUT to the same id replaces the report, so the open sheet now shows 6 sides while the school
  // holds 8.
  await school.call('zofia', `/daily-reports/${id}`, report('Jest 8 boków.'), 'PUT');

  const review = sheet.getByRole('button', { name: 'Oznacz jako przejrzany' });
  await review.click();
  await expect(sheet.getByText('Ten raport się zmienił. Przejrzyj go jeszcze raz.')).toBeVisible();
  await expect(sheet.getByText('Jest 8 boków.')).toBeVisible();
  // The first press has sent no review at all: the change was noticed beforehand. Only the second
  // press, with the new wording in view, counts as a review.
  expect(await school.control.requests(`/daily-reports/${id}/review`)).toEqual([]);
  await review.click();
  await expect(page.getByText('Raport przejrzany.')).toBeVisible();
});

test('whoever pays sees what AI has cost, and is warned when the credits are gone', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('ryszard');
  await page.getByRole('button', { name: /^Kredyty AI: 533/ }).click();
  await expect(page.getByText('Lekcja z AI · 45 min')).toBeVisible();
  // The balance drops to zero while the page is open. Nothing is reloaded, so the warning has to
  // come by itself.
  school.control.setCredits(0);
  await expect(page.getByText('Kredyty się skończyły — AI jest wstrzymane')).toBeVisible();
});
