import { test } from '../fixtures.ts';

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
