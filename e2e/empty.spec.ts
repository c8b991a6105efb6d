/*
 * Opens screens of three people while the school leaves parts of its replies empty, and checks
 * that they still show something readable. SCREENS gives one test per row; each test signs in,
 * fills in real conversation ids, and then visits its addresses once for every depth of emptiness.
 * The ids have to be read before the first emptying, since afterwards they might be missing.
 */
import { idOf } from '../school/base/index.ts';
import { courseIds } from '../school/courses/courses.ts';
import { lessonOf } from '../school/courses/lessons.ts';
import { user, type AccountName } from '../school/people/people.ts';
import { expect, test } from './fixtures.ts';
import { idOfLesson } from './lessons.ts';

/**
 * Has no question mark, so it can follow either "?" or "&".
 */
const python = `course=${courseIds.python}`;
const loops = lessonOf('petle').id;

/** Where "*" stands for one of the person's conversations after the other. */
const SCREENS: [person: AccountName, what: string, addresses: string[]][] = [
  ['zofia', 'lessons', ['/', '/lessons', `/lessons/${idOfLesson('zofia/4')}`, '/settings/notifications']],
  ['zofia', 'messages', ['/messages', '/messages/*', '/notifications']],
  ['zofia', 'courses', ['/learn', `/learn/lesson/${lessonOf('potegi').id}`, `/learn/lesson/${loops}?${python}`]],
  [
    'zofia',
    'notes and questions',
    [`/learn/whole-note/${loops}?${python}`, `/interactive/${loops}?${python}`, `/practice/new?${python}&kind=REVIEW`],
  ],
  ['kacper', 'lessons', ['/', '/lessons?availability=1', `/lessons/${idOfLesson('zofia/5')}`]],
  ['kacper', 'work', ['/work', '/work?kind=reports', `/work/${idOf('submission/zofia/waga/1')}`, '/messages/*']],
  ['jadwiga', 'school', ['/', '/people', `/people/${user('zofia').id}`, '/ai-credits']],
];
/** What is empty: the replies' own fields, those of the records in them, and so on. */
const DEPTHS = [1, 2, 3];
/** A read that failed is tried once more before the screen tells of it. */
const UNTIL_TOLD_MS = 1500;

for (const [person, what, addresses] of SCREENS)
  test(`the ${what} of ${person} show, whatever the school leaves empty`, async ({ page, school, signIn }) => {
    // Installed before the first page loads, so that the wait for a second try can be run through
    // at once further down.
    await page.clock.install();
    await signIn(person);
    const { items } = await school.call<{ items: { id: string }[] }>(person, '/conversations');
    // An address with "*" becomes up to two, one for each of the first conversations; the others
    // stay as they are. With no conversations it would drop out.
    const screens = addresses.flatMap((address) =>
      address.endsWith('*') ? items.slice(0, 2).map(({ id }) => address.replace('*', id)) : address,
    );
    for (const depth of DEPTHS) {
      school.control.leaveEmpty(depth);
      for (const address of screens) {
        await page.goto(address, { waitUntil: 'networkidle' });
        // Runs the page's timers through the pause before the second try. Without it the text
        // could be read before a failure is told.
        await page.clock.runFor(UNTIL_TOLD_MS);
        const text = await page.locator('body').innerText();
        // The s flag lets the dot cross line breaks, so the forbidden words are looked for in the
        // whole text. The \w at the end makes a blank page fail. Being soft, a failure doesn't
        // stop the remaining screens and depths.
        expect.soft(text, `${address}, empty at ${depth}`).toMatch(/^(?!.*(Nie udało się|undefined|NaN)).*\w/s);
      }
    }
  });
