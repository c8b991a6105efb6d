// One day at the school, as a teacher and his student live it side by side. Nobody reloads anything.

import type { Browser, Page } from '@playwright/test';
import type { AccountName } from '../school/people/people.ts';
import type { DemoSchool } from '../school/school.ts';
import * as lesson from './day/lesson.ts';
import { button, openTab, press, seen, until, type Person } from './day/person.ts';
import { recordsOf } from './day/records.ts';
import { loseConnection, loseSignIn, reopen } from './day/trouble.ts';
import * as words from './day/words.ts';
import * as work from './day/work.ts';
import { comeAlong, expect, test } from './fixtures.ts';

const MORNING = new Date('2027-01-13T09:00:00+01:00');
const MINUTE_MS = 60_000;
const LONGEST_PRESS_MS = 20_000;
/** `SEED=4 npm run e2e -- day` spoils other replies. */
const SEED = Number(process.env.SEED ?? 3);

type Day = { teacher: Person; student: Person; pass: (minutes: number) => Promise<void> };

/**
 * The school's clock is set before the two come in, so that the pages and the school start from
 * the same moment: 09:00 in Poland, 08:00 UTC. The Person objects made here are kept for the whole
 * day; reopen swaps the page inside one of them, and so what holds the Day sees the new page.
 */
async function begin(browser: Browser, school: DemoSchool): Promise<Day> {
  school.control.reset(MORNING.getTime());
  const wake = async (page: Page) => {
    page.context().setDefaultTimeout(LONGEST_PRESS_MS);
    // Playwright installs the clock for the whole browser context, as the timeout above is set for
    // it, so both still hold on a page that reopen makes later.
    await page.clock.install({ time: MORNING });
  };
  const come = async (person: AccountName) => ({ page: await comeAlong(browser, person, wake), told: [] });
  const teacher: Person = await come('kacper');
  const student: Person = await come('zofia');
  return {
    teacher,
    student,
    // The school moves first, so that a page whose timers come due asks a school that already has
    // the new time. The pages are read from the two persons at every call, because reopen may have
    // replaced one since.
    pass: async (minutes) => {
      school.control.moveClock(minutes * MINUTE_MS);
      await Promise.all([teacher, student].map(({ page }) => page.clock.fastForward(minutes * MINUTE_MS)));
    },
  };
}

const NOTES = 'Żagiel to pół prostokąta.';
const ANSWER = '34 metry, bo furtka też się liczy.';
/**
 * Goes unescaped into regular expressions in words.ts, so it must hold no character that has a
 * meaning there.
 */
const WORDS = 'Tak wyszło!';

/** All that is left of it: each thing once. */
const RECORDS = {
  lessons: ['2027-01-13T08:20:00.000Z SCHEDULED', '2027-01-13T16:30:00.000Z COMPLETED'],
  requests: ['ACCEPTED'],
  summaries: ['PUBLISHED'],
  works: [['GRADED', 1]],
  messages: [[WORDS, 1]],
};

/**
 * The acts run in the order in which they stand, and most begin where an earlier one has left the
 * screens. Their names serve twice: as titles of the steps and as the keys by which trouble finds
 * its place.
 */
const STORY = {
  'the teacher plans a lesson': ({ teacher }: Day) => lesson.plan(teacher),
  'the student asks for another time': ({ student }: Day) => lesson.askForAnotherTime(student),
  'and gets it': async ({ teacher, student }: Day) => {
    await lesson.agree(teacher);
    // Nothing is pressed here for the student: the new time has to reach the open screen by
    // itself.
    await until(student, button(student, /^17:30–18:30 · Dziś/));
  },
  'both hold the lesson': async ({ teacher, student, pass }: Day) => {
    // 505 minutes from 09:00 make it 17:25, five minutes before the lesson that was moved to
    // 17:30.
    await pass(8 * 60 + 25);
    await lesson.comeEarly(student);
    await lesson.begin(teacher);
    await lesson.meet(teacher, student);
    await lesson.end(teacher, NOTES);
  },
  'its summary arrives': async ({ teacher, student }: Day) => {
    await lesson.approveSummary(teacher);
    await until(student, button(student, /^Podsumowanie lekcji .*, śr 13 sty/));
  },
  'the student learns': async ({ student, pass }: Day) => {
    // From 17:25 to 18:25. recordsOf counts messages from 17:00 UTC on, which is 18:00 here, so
    // the picture sent later falls inside.
    await pass(60);
    await openTab(student, 'Nauka');
    await work.mendMistakes(student);
  },
  'begins a test': ({ student }: Day) => work.beginTest(student),
  'passes it': ({ student }: Day) => work.passTest(student),
  'writes her homework': async ({ student }: Day) => {
    await work.openHomework(student);
    await work.writeHomework(student, ANSWER);
  },
  'hands it in with a photo': ({ student }: Day) => work.handIn(student, ANSWER),
  'the teacher grades it': ({ teacher }: Day) => work.grade(teacher, ANSWER),
  'a picture goes to the teacher': ({ student }: Day) => words.sendPicture(student, WORDS),
  'who looks at it': ({ teacher }: Day) => words.lookAtPicture(teacher, WORDS),
  'a notification leads back to the lesson': async ({ student }: Day) => {
    await words.followNotification(student, /^Podsumowanie lekcji gotowe/);
    await until(student, seen(student, NOTES));
  },
};

/**
 * Tied to the names in STORY, so trouble for an act that doesn't exist fails the type check
 * instead of being passed over.
 */
type Trouble = { [Act in keyof typeof STORY]?: () => Promise<void> };

/** Lives the story; trouble comes right before the act that it is named by. */
async function live(day: Day, trouble: Trouble = {}) {
  for (const [act, run] of Object.entries(STORY)) {
    // The trouble is awaited, yet loseConnection returns while the person is still offline, so the
    // act begins without a connection. After reopen the app is already back.
    await trouble[act as keyof Trouble]?.();
    await test.step(act, () => run(day));
  }
}

// Two people with all that they do, on a machine that may be busy.
test.beforeEach(() => test.setTimeout(300_000));

test('a day, from planning a lesson to the notification that leads back to it', async ({ browser, school }) => {
  const day = await begin(browser, school);
  await live(day);
  // until notes every advice that it acts upon, so on a good connection both lists have to stay
  // empty.
  expect([...day.teacher.told, ...day.student.told]).toEqual([]);
  expect(await recordsOf(school, '2027-01-13')).toEqual(RECORDS);
});

test('the same day on a bad connection: nothing is lost, nothing is there twice', async ({ browser, school }) => {
  const day = await begin(browser, school);
  const { teacher, student } = day;
  // Comes after begin, so that both have arrived before any reply is spoiled.
  school.control.spoil(SEED);
  await live(day, {
    'the student asks for another time': () => loseConnection(student, school),
    'passes it': async () => {
      // Question 1 was answered before the app closed. passTest goes on at question 2, so the test
      // has to be found again where it was left.
      await reopen(student);
      await openTab(student, 'Nauka');
      await press(student, /^Sprawdzian w trakcie/);
    },
    'hands it in with a photo': async () => {
      // As long as it takes to open the camera, for which a phone may end the app.
      await student.page.waitForTimeout(500);
      // This ends on the first tab after a new sign-in, so the homework is opened again. handIn
      // then checks that the text written before is still in the field.
      await loseSignIn(student, school);
      await work.openHomework(student);
    },
    'the teacher grades it': () => loseConnection(teacher, school),
    'who looks at it': () => reopen(student),
  });
  expect(await recordsOf(school, '2027-01-13')).toEqual(RECORDS);
});
