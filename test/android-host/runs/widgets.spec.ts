import { expect, test } from '../fixtures.ts';

const THREE_HOURS_MS = 3 * 3_600_000;
const SIGNED_OUT = 'Zaloguj się w aplikacji, aby zobaczyć lekcje.';

test('a widget shows the plan, says when it is old, and forgets who signs out', async ({ phone, school, signIn }) => {
  await phone.addWidget('NextLesson');
  await phone.seesOnWidget('NextLesson', 'Ładowanie planu…');
  await phone.seesOnWidget('NextLesson', SIGNED_OUT);
  await signIn('kacper');
  await phone.seesOnWidget('NextLesson', '09:35\nAntoni Mazurek\nTwierdzenie Pitagorasa i drabina\nTrwa · do 10:20');

  school.control.fail({ path: '/lessons', status: 500, times: 99 });
  await phone.restart(undefined, THREE_HOURS_MS);
  await phone.redrawWidget('DayPlan');
  await phone.seesOnWidget('DayPlan', 'Nieaktualne · otwórz aplikację');

  await phone.press('Ty');
  await phone.press('Wyloguj');
  await phone.press('Wyloguj');
  await phone.seesOnWidget('DayPlan', SIGNED_OUT);
});

test('the plan is fetched only for a widget that stands on the home screen', async ({ phone, school, signIn }) => {
  const plans = async () =>
    (await school.control.requests('/me')).filter(({ headers }) => headers['x-client'] === 'mobile/widget').length;
  await signIn('zofia');
  await phone.show(false);
  await phone.show(true);
  await phone.restart();
  await phone.sees('Dziś');
  expect(await plans()).toBe(0);

  await phone.addWidget('Counters');
  await phone.seesOnWidget('Counters', 'nowe wiadomości');
  const before = await plans();
  expect(before).toBeGreaterThan(0);
  // It still stands there when the app is opened again.
  await phone.restart();
  await expect.poll(plans).toBeGreaterThan(before);
});

test('what the app has just shown to be over does not stand on the home screen', async ({ phone, signIn }) => {
  await phone.addWidget('Counters');
  await signIn('zofia');
  await phone.seesOnWidget('Counters', '3\nnowe wiadomości');
  await phone.press('Wiadomości, …');
  await phone.press('Kacper Wilczek…');
  await phone.press('Wstecz');
  await phone.sees('Wiadomości, 1…');
  await phone.show(false);
  await phone.seesOnWidget('Counters', '1\nnowa wiadomość');
});
