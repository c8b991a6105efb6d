// One day at the school, as a teacher and his student live it side by side. Nobody reloads anything.
import type { Page } from '@playwright/test';
import * as lesson from './day/lesson.ts';
import { button, openTab, seen, type Person } from './day/person.ts';
import * as words from './day/words.ts';
import * as work from './day/work.ts';
import { comeAlong, expect, test } from './fixtures.ts';

const MORNING = new Date('2027-01-13T09:00:00+01:00');
const MINUTE_MS = 60_000;

test('a day, from planning a lesson to the notification that leads back to it', async ({ browser, school }) => {
  // Two people with all that they do, on a machine that may be busy.
  test.slow();
  school.control.reset(MORNING.getTime());
  const wake = (page: Page) => page.clock.install({ time: MORNING });
  const [teacher, student] = (
    await Promise.all([comeAlong(browser, 'kacper', wake), comeAlong(browser, 'zofia', wake)])
  ).map((page): Person => ({ page, told: [] })) as [Person, Person];
  const pass = async (minutes: number) => {
    school.control.moveClock(minutes * MINUTE_MS);
    await Promise.all([teacher, student].map(({ page }) => page.clock.fastForward(minutes * MINUTE_MS)));
  };

  await test.step('a lesson is planned, and gets another time', async () => {
    await lesson.plan(teacher);
    await lesson.askForAnotherTime(student);
    await lesson.agree(teacher);
    await expect(button(student, /^17:30–18:30 · Dziś/)).toBeVisible();
  });

  await pass(8 * 60 + 25);
  const notes = 'Żagiel to pół prostokąta.';
  await test.step('both hold it, and its summary arrives', async () => {
    await lesson.comeEarly(student);
    await lesson.begin(teacher);
    await lesson.seeEachOther(teacher, student);
    await lesson.end(teacher, notes);
    await lesson.approveSummary(teacher);
    await expect(button(student, /^Podsumowanie lekcji .*, śr 13 sty/)).toBeVisible();
  });

  await pass(60);
  await test.step('the student learns, passes a test and hands in homework, which is graded', async () => {
    const answer = '34 metry, bo furtka też się liczy.';
    await openTab(student, 'Nauka');
    await work.mendMistakes(student);
    await work.passTest(student);
    await work.handIn(student, answer);
    await work.grade(teacher, answer);
  });

  await test.step('a picture goes to the teacher, and a notification leads back to the lesson', async () => {
    await words.sendPicture(student, 'Tak wyszło!');
    await words.lookAtPicture(teacher, 'Tak wyszło!');
    await words.followNotification(student, /^Podsumowanie lekcji gotowe/);
    await expect(seen(student, notes)).toBeVisible();
  });

  expect([...teacher.told, ...student.told]).toEqual([]);
  await Promise.all([teacher, student].map(({ page }) => page.context().close()));
});
