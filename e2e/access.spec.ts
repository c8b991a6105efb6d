import { idOf } from '../school/base/index.ts';
import { courseIds } from '../school/courses/courses.ts';
import { lessonOf } from '../school/courses/lessons.ts';
import { user, type AccountName } from '../school/people/people.ts';
import { barriers } from './barriers.ts';
import { expect, test } from './fixtures.ts';
import { idOfLesson } from './lessons.ts';

/** An address, a text that shows once it has loaded, and the button of a sheet to open there. */
type Screen = [address: string, text: string, opens?: RegExp];

const { matematyka, python } = courseIds;
const lesson = (key: string, course = matematyka) => `/learn/lesson/${lessonOf(key).id}?course=${course}`;
const ofTomorrow = `/lessons/${idOfLesson('tomorrow')}`;

const SCREENS: [person: AccountName, what: string, Screen[]][] = [
  [
    'zofia',
    'a student’s day and lessons',
    [
      ['/', 'Po ostatniej lekcji'],
      ['/', 'Po ostatniej lekcji', /^Najbliższa lekcja/],
      ['/lessons', 'Wcześniejsze lekcje'],
      ['/lessons', 'Wcześniejsze lekcje', /^Poproś o termin/],
      [`/lessons/${idOfLesson('far')}`, 'Historia zmian', /^Przełóż lekcję/],
      [`/lessons/${idOfLesson('next')}`, 'Historia zmian', /^Odwołaj lekcję/],
      [`/lessons/${idOfLesson('zofia/4')}`, 'Słowniczek · 2'],
    ],
  ],
  [
    'zofia',
    'a student’s courses',
    [
      ['/learn', 'Potęgi, czyli króliki'],
      ['/learn', 'Potęgi, czyli króliki', /^Seria: /],
      ['/learn', 'Potęgi, czyli króliki', /^Raport na dziś/],
      ['/learn', 'Potęgi, czyli króliki', /^Sprawdzian: od potęg do równań/],
      [lesson('potegi'), 'Z zajęć', /^Zadanie: /],
      [lesson('petle', python), 'Do zaliczenia'],
      [lesson('bryly'), 'Droga do tej lekcji'],
      [`/learn/whole-note/${lessonOf('petle').id}?course=${python}`, 'for, czyli kara w dwóch linijkach'],
      [`/practice/new?course=${python}&kind=REVIEW`, 'Naucz kota mówić.', /^Nie wiem/],
      [`/interactive/${lessonOf('petle').id}?course=${python}`, 'Czego się nauczysz', /^Zaczynamy/],
    ],
  ],
  [
    'zofia',
    'an account',
    [
      ['/profile', 'Codziennie o 18:00'],
      ['/profile', 'Codziennie o 18:00', /^Usuń konto/],
      ['/notifications', 'Matematyka już pojutrze'],
      ['/settings/notifications', 'Godziny ciszy'],
      ['/settings/calendar', 'Utwórz link'],
      ['/settings/calendar', 'Utwórz link', /^Utwórz link/],
    ],
  ],
  [
    'kacper',
    'a teacher’s day and lessons',
    [
      ['/', 'Warto wiedzieć'],
      ['/', 'Warto wiedzieć', /^Rozpatrz/],
      ['/', 'Warto wiedzieć', /^Obecność/],
      ['/lessons', 'Antoni Mazurek'],
      ['/lessons', 'Antoni Mazurek', /^Nowa lekcja/],
      ['/lessons?availability=1', 'Dodaj blok'],
      [`/lessons/${idOfLesson('running')}`, 'Twierdzenie Pitagorasa', /^Otwórz pokój/],
      [ofTomorrow, 'Pokaż historię zmian'],
      [ofTomorrow, 'Pokaż historię zmian', /^Przełóż/],
      [`/lessons/${idOfLesson('zofia/5')}`, 'Zrozumiała:'],
    ],
  ],
  [
    'kacper',
    'what a teacher reviews',
    [
      ['/work', 'Adam Bąk'],
      [`/work/${idOf('submission/zofia/waga/1')}`, 'Odpowiedź ucznia', /^Poproś o sugestię/],
      ['/work?kind=reports', 'Igor Sęk', /^Zaznacz kilka/],
      ['/work?kind=reports', 'Igor Sęk', /^Celestyna Iskra/],
    ],
  ],
  [
    'jadwiga',
    'the people of a school',
    [
      ['/people', 'Adam Bąk'],
      [`/people/${user('zofia').id}`, 'Ostatnie lekcje'],
      ['/settings/notifications', 'Podsumowanie asystenta w aplikacji'],
    ],
  ],
  [
    'jadwiga',
    'what an owner sees of the school',
    [
      ['/lessons', 'Wszyscy'],
      ['/ai-credits', 'Razem'],
    ],
  ],
];

for (const [person, what, screens] of SCREENS)
  test(`${what} can be seen, heard and reached by everyone`, async ({ page, beginAt, signIn }) => {
    // Each screen is judged twice.
    test.setTimeout(300_000);
    // Later in the day more lessons are over, and those are faint.
    await beginAt('2027-01-13T09:00:00+01:00');
    await page.setViewportSize({ width: 390, height: 3000 });
    await signIn(person);
    for (const [address, text, opens] of screens) {
      await page.emulateMedia({ colorScheme: 'dark' });
      await page.goto(address);
      await expect(page.getByText(text).first()).toBeVisible();
      if (opens) await page.getByRole('button', { name: opens }).first().click();
      const screen = `${address} ${opens ?? ''}`;
      await expect.soft.poll(() => barriers(page), { message: screen, timeout: 60_000 }).toEqual([]);
      await page.emulateMedia({ colorScheme: 'light' });
      await expect.soft
        .poll(() => barriers(page, { rule: 'color-contrast' }), { message: `${screen}, light`, timeout: 60_000 })
        .toEqual([]);
    }
  });
