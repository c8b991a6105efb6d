// One press answers for a whole series: the sheet of a single lesson says so before it, and after.

import { at } from '../school/base/index.ts';
import { courseIds } from '../school/courses/courses.ts';
import { user } from '../school/people/people.ts';
import { expect, test } from './fixtures.ts';
import { button, press } from './hands.ts';
import { idOfLesson, openLesson } from './lessons.ts';

test('a request for a series, opened by the owner seconds after it was sent', async ({
  page,
  school,
  signIn,
  beginAt,
}) => {
  // This is a Tuesday, 10:00 in Warsaw, so at(1, '13:00') below falls on Wednesday, 3 March. The
  // rule then gives three lessons, on 3, 10 and 17 March, which the sheet sums up as "3 lekcji".
  await beginAt('2027-03-02T09:00:00.000Z');
  // Without live events the list of requests is older than the lesson.
  await page.routeWebSocket(/.*/, () => {});
  await signIn('jadwiga');
  // The list of requests has to be loaded before the new one is sent; otherwise it would contain
  // it and not be older than the lesson.
  await expect(button(page, 'Rozpatrz')).toBeVisible();
  await school.call('zofia', '/term-proposals', {
    openChoice: false,
    newLesson: { instructorId: user('kacper').id, courseId: courseIds.matematyka },
    startsAt: at(1, '13:00'),
    endsAt: at(1, '14:00'),
    rrule: 'FREQ=WEEKLY;INTERVAL=1;BYDAY=WE;COUNT=3',
    timezone: 'Europe/Warsaw',
  });

  // From here on each reading of the list fails. The sheet knows that there is a request but not
  // what it covers, so both answers stay disabled until a new try succeeds.
  await page.route('**/term-proposals?*', (route) => route.fulfill({ status: 500 }));
  await page.getByRole('tab', { name: /^Lekcje/ }).click();
  await press(page, 'Później');
  await press(page, /^13:00, Zofia Lipka/);
  await expect(page.getByText('Nie udało się sprawdzić, czego dotyczy prośba.')).toBeVisible();
  await expect(button(page, 'Odrzuć')).toBeDisabled();
  await expect(button(page, 'Potwierdź')).toBeDisabled();
  await page.unroute('**/term-proposals?*');
  await press(page, 'Spróbuj ponownie');
  await expect(page.getByText(/^śr\s3\smar.+13:00.+co\stydzień,\sśroda.+3\slekcji$/)).toBeVisible();
  await press(page, 'Potwierdź');
  await expect(page.getByText('Zmiana cyklu przyjęta')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a moved series, asked for in place of one lesson while its teacher looks for another term', async ({
  page,
  school,
  signIn,
}) => {
  // Asks for the same new time each time; just the scope differs, one lesson or all that follow.
  const ask = (scope: string) =>
    school.call<{ id: string }>('zofia', '/term-proposals', {
      lessonId: idOfLesson('zofia/6'),
      openChoice: false,
      scope,
      startsAt: at(3, '13:00'),
      endsAt: at(3, '14:00'),
    });
  const { id } = await ask('OCCURRENCE');
  await signIn('kacper');
  // A gate for the list of requests: each reading waits for this promise. Once answer() is called
  // it stays resolved, so later readings pass at once.
  const { promise: isTime, resolve: answer } = Promise.withResolvers<void>();
  await page.route('**/term-proposals?*', async (route) => {
    await isTime;
    await route.continue();
  });
  const sheet = await openLesson(page, 'zofia/6');
  await expect(sheet.getByText('Uczeń proponuje zmianę terminu')).toBeVisible();
  // Until it is known what for, there is nothing to answer with.
  await expect(button(page, 'Odrzuć')).toHaveCount(0);
  answer();
  await press(page, 'Zaproponuj inny termin');
  await expect(button(page, 'Wyślij propozycję')).toBeVisible();

  // The first request is withdrawn before the second is sent, as both concern the same lesson.
  await school.call('zofia', `/term-proposals/${id}/withdraw`, {});
  await ask('FOLLOWING');
  await expect(sheet.getByText(/13:00.+co\stydzień/)).toBeVisible();
  // The open form would have answered a request that no longer exists, so it has to close. For a
  // whole series there is no offering of another term, just yes or no.
  await expect(button(page, 'Wyślij propozycję')).toHaveCount(0);
  await expect(button(page, 'Odrzuć')).toBeEnabled();
  await expect(button(page, 'Zaproponuj inny termin')).toHaveCount(0);
  await press(page, 'Zaakceptuj');
  await expect(page.getByText('Lekcje cyklu są w nowych terminach.')).toBeVisible();
});
