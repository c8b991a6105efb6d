/*
 * Plans lessons and series from the sheet on the lessons page, and then asks the school what it
 * holds or what it was sent. `planFor` leads from the page to a chosen student, and a test goes on
 * from there with the term, the repetition and the button that saves. Where the weekday or the
 * hour matters, `beginAt` comes before the sign-in. Failures are queued before the press that
 * should meet them, and counting at the school shows whether a repeat was stored twice.
 */
import type { Page } from '@playwright/test';
import { at } from '../school/base/index.ts';
import { courseIds } from '../school/courses/courses.ts';
import { user } from '../school/people/people.ts';
import type { DemoSchool } from '../school/school.ts';
import { expect, fieldsOf, test } from './fixtures.ts';
import { button, press } from './hands.ts';
import { chooseTerm } from './lessons.ts';

const choose = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click();

async function planFor(page: Page, search: string, student: string) {
  await page.goto('/lessons');
  await press(page, 'Nowa lekcja');
  // Typed key by key, unlike `fill`, so the page sees each beginning of the name. The test of the
  // searches relies on it.
  await page.getByLabel('Szukaj po imieniu lub nazwisku').pressSequentially(search);
  await press(page, student);
}

/** How many lessons of Antoni belong to a series. */
async function lessonsInSeries(school: DemoSchool) {
  const path = `/lessons?studentId=${user('antek').id}`;
  const { items } = await school.call<{ items: { seriesId?: string }[] }>('kacper', path);
  // Single lessons have no `seriesId` and drop out of the count.
  return items.filter(({ seriesId }) => seriesId).length;
}

test('a weekly series whose reply is lost exists once', async ({ page, school, signIn }) => {
  await signIn('kacper');
  await planFor(page, 'antoni', 'Antoni Mazurek');
  // A request without `q` asks for everyone. Six keys may lead to one search only: an 'a' or 'ant'
  // in between would break the equality below.
  const searched = async () =>
    (await school.control.requests('/enrollments/students')).map(({ query }) => query.q ?? 'everyone');
  await expect.poll(searched).toEqual(['everyone', 'antoni']);

  // The only course in which he has a place.
  await expect(button(page, 'Matematyka bez łez – klasa 8')).toHaveAttribute('aria-pressed', 'true');
  await choose(page, 'Co tydzień');
  // One press takes the series from 8 lessons to 7. The next test leaves the number alone and
  // finds 8.
  await press(page, 'Zmniejsz: liczba lekcji');

  // Only the first reply is lost, so the page has to repeat the request by itself to learn that it
  // succeeded.
  school.control.fail({ path: '/lesson-series', cut: 'after' });
  await press(page, 'Utwórz cykl');
  await expect(page.getByRole('dialog')).toHaveCount(0);

  // A repeat that was stored as a new series would make it 14.
  expect(await lessonsInSeries(school)).toBe(7);
});

test('a series that was stored after its form had closed is not made again from the next one', async ({
  page,
  school,
  beginAt,
  signIn,
}) => {
  await beginAt('2027-01-13T09:00:00+01:00');
  await signIn('kacper');
  await planFor(page, 'antoni', 'Antoni Mazurek');
  await choose(page, 'Co tydzień');
  // The wait of a second leaves time to close the sheet while the request is under way. The repeat
  // loses its reply too, so the page reports a failure although the series is stored.
  school.control.fail({ path: '/lesson-series', waitMs: 1000, cut: 'after', times: 2 });
  await press(page, 'Utwórz cykl');
  await press(page, 'Zamknij');
  await expect(page.getByText('Nie udało się zaplanować lekcji.')).toBeVisible();

  // Another hour has a form of its own. By keyboard, since the notice still lies over the buttons.
  await button(page, 'Później').press('Enter');
  await button(page, /— dodaj lekcję$/).press('Enter');
  // The weekly choice of the failed form didn't leak into this one.
  await expect(page.getByRole('radio', { name: 'Raz', exact: true })).toBeChecked();
  await press(page, 'Zamknij');
  await button(page, 'Nowa lekcja').press('Enter');
  // No student and no repetition is chosen here: the form from before has come back with both.
  // Sending it again must lead to the series that is stored already.
  await press(page, 'Utwórz cykl');
  await expect(page.getByText('Cykl utworzony')).toBeVisible();
  // Eight is one series. A second one would make it 16.
  expect(await lessonsInSeries(school)).toBe(8);
});

test('a lesson whose reply is lost is in nobody’s way, and its student gets no second one', async ({
  page,
  school,
  beginAt,
  signIn,
}) => {
  await beginAt('2027-01-13T09:00:00+01:00');
  await signIn('kacper');
  await planFor(page, 'antoni', 'Antoni Mazurek');
  await chooseTerm(page, at(0, '11:00'));
  // Limited to POST, so that the page can still read lessons from the same path.
  school.control.fail({ path: '/lessons', method: 'POST', cut: 'after', times: 2 });
  // Nor can the school be asked what it holds.
  const isAsked = /\/lessons\?.*studentId=/;
  // Cuts only the reads for one student, with which the page could find out that the lesson was
  // stored. Reads without `studentId` still pass, so the plan can show it.
  await page.route(isAsked, (route) => route.abort());
  await press(page, 'Zaplanuj');
  await expect(page.getByRole('alert')).toContainText('Brak połączenia z serwerem.');
  // Attached is enough: the lesson has to be in the plan, whatever lies over it.
  await expect(page.getByLabel(`${fieldsOf(at(0, '11:00')).clock}, Antoni Mazurek`)).toBeAttached();
  // The lesson in the plan is the very one that the form tried to make, so it must not be reported
  // as a clash with itself.
  await expect(page.getByText('Prowadzący ma wtedy lekcję')).toHaveCount(0);

  // From here the page can ask again, and the next press depends on the answer.
  await page.unroute(isAsked);
  await chooseTerm(page, at(0, '12:00'));
  await press(page, 'Zaplanuj');
  await expect(page.getByText('Lekcja zaplanowana')).toBeVisible();
  // The sheet stays open: what the notice tells of is the lesson at 11:00, while the form now says
  // 12:00.
  await expect(page.getByRole('dialog')).toHaveCount(1);
  // These are the first attempt and its repeat, both cut. A third would be the second lesson that
  // Antoni must not get.
  expect(await school.control.requests('/lessons', 'POST')).toHaveLength(2);
});

test('a lesson is planned over another one only when the teacher insists', async ({
  page,
  school,
  beginAt,
  signIn,
}) => {
  // Of another week, as tomorrow's is on a Sunday, the sheet knows no lessons.
  await beginAt('2027-01-13T14:20:00+01:00');
  await signIn('kacper');
  await planFor(page, 'adam', 'Adam Bąk');
  await chooseTerm(page, at(1, '16:45'));
  // The page warns before anything is sent, but the warning doesn't lock the button.
  await expect(page.getByText(/^Prowadzący ma wtedy lekcję/)).toBeVisible();

  await press(page, 'Zaplanuj');
  await expect(page.getByRole('alert')).toContainText('Hanna Kruk');
  // The pressed button is locked now.
  await expect(page.getByText('Ten termin koliduje z lekcją:')).toBeFocused();
  await expect(button(page, 'Zaplanuj')).toBeDisabled();
  // What is saved over the other lesson is what stands in the form.
  await press(page, 'Zmniejsz: długość');
  await expect(page.getByRole('alert')).toHaveCount(0);
  await press(page, 'Zaplanuj');
  await press(page, 'Zapisz mimo to');
  await expect(page.getByRole('dialog')).toHaveCount(0);

  const sent = await school.control.requests('/lessons', 'POST');
  // The length goes down by 15 minutes after the first attempt: 17:45 unforced, 17:30 unforced,
  // then 17:30 forced, which is index 2. Arrays have to agree in length as well, so a fourth
  // request would fail.
  const endsAt = [at(1, '17:45'), at(1, '17:30'), at(1, '17:30')];
  expect(sent.map(({ body }) => body)).toMatchObject(
    endsAt.map((end, index) => ({ startsAt: at(1, '16:45'), endsAt: end, force: index === 2 })),
  );
});

test('the date waits until the courses stand above it', async ({ page, school, signIn }) => {
  await signIn('kacper');
  // Only delays the reply, which leaves a moment to look at the sheet without its courses.
  school.control.fail({ path: '/courses', waitMs: 1500 });
  await page.goto('/lessons');
  await press(page, 'Nowa lekcja');
  // The students have to be there first. `toBeHidden` also passes for an element that doesn't
  // exist, so on a sheet not yet drawn the next line would prove nothing.
  await expect(button(page, 'Adam Bąk')).toBeVisible();
  await expect(page.getByLabel(/^Dzień:/)).toBeHidden();
  await expect(button(page, 'Zaplanuj')).toBeDisabled();
  await expect(button(page, 'Python od zera do węża')).toBeVisible();
  await expect(page.getByLabel(/^Dzień:/)).toBeVisible();
});

test('while a search runs, nobody is said to be missing', async ({ page, school, signIn }) => {
  await signIn('kacper');
  await page.goto('/lessons');
  await press(page, 'Nowa lekcja');
  const search = page.getByLabel('Szukaj po imieniu lub nazwisku');
  await search.fill('qqq');
  const nobody = page.getByText('Brak uczniów pasujących do wyszukiwania.');
  await expect(nobody).toBeVisible();
  // Queued only after the first search has ended, so that the second is the slow one.
  school.control.fail({ path: '/enrollments/students', waitMs: 1000 });
  await search.fill('adam');
  // Awaited before the check below, which could otherwise pass only once Adam is listed and miss
  // the time in between.
  await expect(page.getByText('Ładowanie…')).toBeVisible();
  await expect(nobody).toBeHidden();
  await expect(button(page, 'Adam Bąk')).toBeVisible();
});

test('a double click opens the new sheet and leaves it open', async ({ page, signIn }) => {
  await signIn('kacper');
  await page.goto('/lessons');
  const plan = button(page, 'Nowa lekcja');
  // The button's place is measured before the sheet covers it, as all the clicks have to land on
  // the same spot.
  const { x, y } = (await plan.boundingBox())!;
  await page.mouse.dblclick(x + 5, y + 5);
  await expect(page.getByRole('dialog')).toBeVisible();
  // A single click on that spot closes the sheet. So the second half of the double click would
  // have closed it too, had it been heeded.
  await page.mouse.click(x + 5, y + 5);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('Back closes the sheet, and only then leaves the page', async ({ page, signIn }) => {
  await signIn('kacper');
  // Coming by the tab leaves the start page in the history, for the last Back to return to.
  await page.getByRole('tab', { name: 'Lekcje' }).click();
  await press(page, 'Nowa lekcja');
  await expect(page.getByRole('dialog')).toBeVisible();

  // The press is refused, so the page that it waits for never comes.
  await page.goBack({ timeout: 500 }).catch(() => {});
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page).toHaveURL(/\/lessons$/);
  await page.goBack();
  await expect(page).toHaveURL(/\/$/);
});

test('whoever gave a lesson is offered the next one a week later', async ({ page, school, signIn }) => {
  // The course, and her students in it, are Kacper's.
  const path = `/lessons?from=${at(1, '00:00')}&courseId=${courseIds.matematyka}`;
  const [hers] = (await school.call<{ items: { startsAt: string }[] }>('oliwia', path)).items;
  await signIn('oliwia');
  await page.goto(`/lessons?at=${encodeURIComponent(hers!.startsAt)}`);
  await press(page, 'Więcej');
  await press(page, 'Zaplanuj kolejną lekcję za tydzień');
  // The student is taken over from the lesson, without a search.
  await expect(button(page, 'Oliwia Żuraw')).toHaveAttribute('aria-pressed', 'true');
  await press(page, 'Zaplanuj');
  const sent = () => school.control.requests('/lessons', 'POST');
  // Polled, since the press returns before the request is recorded. The pattern also demands
  // exactly one request, with Oliwia as its instructor although the course is Kacper's.
  await expect.poll(sent).toMatchObject([{ body: { instructorId: user('oliwia').id } }]);
});
