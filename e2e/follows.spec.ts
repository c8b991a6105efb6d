// What is open while somebody else changes the lesson: it says so by itself, and offers nothing that can't be done any
// more. Each row is played by two people, once with live events and once without.

import type { Page } from '@playwright/test';
import { at, idOf } from '../school/base/index.ts';
import type { AccountName } from '../school/people/people.ts';
import type { DemoSchool } from '../school/school.ts';
import { comeAlong, expect, test } from './fixtures.ts';
import { button, drag, press } from './hands.ts';
import { chooseTerm, idOfLesson, openLesson } from './lessons.ts';

/**
 * Serves both the school's time and the page's clock, which count in milliseconds.
 */
const MINUTE_MS = 60_000;

/**
 * Gets the page and the school, so that a step can either go through the screen or call the school
 * directly. What it returns is awaited and then dropped.
 */
type Act = (page: Page, school: DemoSchool) => Promise<unknown>;
/**
 * Played in this order: who opens something, other acts on a page of their own, and then says,
 * gone and after are checked on the first page. Without gone only the text is looked for.
 */
type Row = {
  who: AccountName;
  open: Act;
  other: AccountName;
  meanwhile: Act;
  /** What is read then. */
  says: string | RegExp;
  /** A button that was there before. */
  gone?: string | RegExp;
  after?: Act;
};

/**
 * Gives back a function instead of acting at once, so that a row can name it as its open, or a
 * longer step can call it with its own page.
 */
const inSheet =
  (name: string, ...buttons: string[]) =>
  async (page: Page) => {
    await openLesson(page, name);
    for (const one of buttons) await press(page, one);
  };

/**
 * Waits for the confirmation, as the others that act through the screen wait for a sign of
 * success. The colleague's context is closed right after meanwhile, and a request still on its way
 * could be cut off.
 */
const cancelsIt = (name: string) => async (page: Page) => {
  await inSheet(name, 'Więcej', 'Odwołaj lekcję…', 'Odwołaj')(page);
  await expect(page.getByText('Lekcja odwołana')).toBeVisible();
};
/**
 * Works on 'tomorrow' alone, so a row that uses it has to have that lesson open. The button in the
 * dialog has the same name as the one that opens it.
 */
const studentCancels = async (page: Page) => {
  await page.goto(`/lessons/${idOfLesson('tomorrow')}`);
  await press(page, 'Odwołaj lekcję');
  await page.getByRole('dialog').getByRole('button', { name: 'Odwołaj lekcję' }).click();
  await expect(page.getByText('Lekcja odwołana')).toBeVisible();
};
/**
 * Starts from the first page, where comeAlong leaves the student. The \s in the patterns also
 * matches a no-break space, which a typed space wouldn't.
 */
const studentWithdraws = async (page: Page) => {
  await press(page, /prośba\so\stermin$/);
  await press(page, /^Wycofaj\sprośbę\so\slekcję/);
  await expect(page.getByText('Prośba wycofana')).toBeVisible();
};

/**
 * Stops before the waiting room is entered: the person has only reached the lobby when the lesson
 * changes.
 */
const waitInLobby = async (page: Page) => {
  await page.goto(`/lessons/${idOfLesson('running')}`);
  await press(page, 'Dołącz do lekcji');
  await expect(button(page, 'Wejdź do poczekalni')).toBeVisible();
};

const CANCELLED = 'Ta lekcja jest już odwołana.';

/**
 * The keys become the names of the tests, two for each row.
 */
const ROWS: Record<string, Row> = {
  'a request that the teacher answers with a term weeks away': {
    who: 'hania',
    open: (page) => press(page, /prośba\so\stermin$/),
    other: 'kacper',
    // Calls the school in the teacher's name; his page is signed in but not used. Fifty days are
    // seven weeks and a day, so the new term is far from the one asked for.
    meanwhile: (_, school) =>
      school.call('kacper', `/term-proposals/${idOf('proposal/hania')}/counter`, {
        startsAt: at(50, '17:00'),
        endsAt: at(50, '18:00'),
      }),
    says: 'nauczyciel proponuje inny termin',
    gone: /^Wycofaj\sprośbę\so\slekcję/,
  },
  'a request that the student withdraws': {
    who: 'kacper',
    open: inSheet('hania/requested'),
    other: 'hania',
    meanwhile: studentWithdraws,
    says: 'Ta prośba nie czeka już na decyzję. Sprawdź listę lekcji.',
    gone: 'Potwierdź',
  },
  'a request that a colleague confirms': {
    who: 'kacper',
    open: inSheet('hania/requested'),
    other: 'jadwiga',
    meanwhile: async (page) => {
      await inSheet('hania/requested', 'Potwierdź')(page);
      await expect(page.getByText('Termin potwierdzony')).toBeVisible();
    },
    says: 'zaplanowana',
    gone: 'Potwierdź',
  },
  'another term for a request that a colleague answers': {
    who: 'kacper',
    // Leaves a term chosen but not sent. Only then does the button that is expected to disappear
    // mean a choice that came too late.
    open: async (page) => {
      await inSheet('antek/to-move', 'Zaproponuj inny termin')(page);
      await button(page, /^Wybierz termin .*polecany/)
        .first()
        .click();
    },
    other: 'jadwiga',
    meanwhile: (_, school) =>
      school.call('jadwiga', `/term-proposals/${idOf('proposal/antek')}/counter`, {
        startsAt: at(9, '17:00'),
        endsAt: at(9, '18:00'),
      }),
    says: 'Propozycja czeka na ucznia',
    gone: 'Wyślij propozycję',
    after: async (page) => {
      // Nothing is left to be asked about.
      await press(page, 'Zamknij');
      await expect(page.getByRole('dialog')).toHaveCount(0);
    },
  },
  'attendance, opened on the first page, that a colleague records': {
    who: 'kacper',
    // A tick that is never saved. The colleague ticks somebody else, so the two versions can be
    // told apart at the end.
    open: async (page) => {
      await press(page, /^Obecność: /);
      await page.getByRole('checkbox', { name: /^Zofia Lipka/ }).click();
    },
    other: 'jadwiga',
    meanwhile: async (page) => {
      await inSheet('group', 'Obecność')(page);
      await page.getByRole('checkbox', { name: /^Antoni Mazurek/ }).click();
      await press(page, 'Zapisz obecność');
      await expect(page.getByText('Obecność zapisana')).toBeVisible();
    },
    says: /^Zapisane. Żeby to zmienić/,
    gone: 'Zapisz obecność',
    // The recorded attendance has replaced the unsaved ticks instead of being mixed with them.
    after: async (page) => {
      await expect(page.getByRole('checkbox', { name: /^Antoni Mazurek/ })).toBeChecked();
      await expect(page.getByRole('checkbox', { name: /^Zofia Lipka/ })).not.toBeChecked();
    },
  },
  'attendance of a lesson that a colleague moves to another day': {
    who: 'kacper',
    open: async (page) => {
      await press(page, /^Obecność: /);
      await page.getByRole('checkbox', { name: /^Zofia Lipka/ }).click();
    },
    other: 'jadwiga',
    // Moves only this lesson, two days on, and through the school itself. The open sheet has an
    // unsaved tick and must stop offering to save it.
    meanwhile: (_, school) =>
      school.call('jadwiga', `/lessons/${idOfLesson('group')}/move`, {
        startsAt: at(2, '10:00'),
        endsAt: at(2, '11:30'),
        force: false,
        scope: 'OCCURRENCE',
      }),
    says: 'Obecności na tej lekcji nie można teraz zapisać.',
    gone: 'Zapisz obecność',
  },
  'a move of a lesson that the student cancels': {
    who: 'kacper',
    open: inSheet('tomorrow', 'Przełóż'),
    other: 'hania',
    meanwhile: studentCancels,
    says: CANCELLED,
  },
  'a lesson dropped at another time that the student cancels': {
    who: 'kacper',
    // Waits until the move could be confirmed, so that the cancellation meets a drop which is open
    // and not yet sent.
    open: async (page) => {
      await page.getByRole('tab', { name: /^Lekcje/ }).click();
      await press(page, 'Później');
      await drag(page, button(page, /Hanna Kruk.*Przytrzymaj, aby przenieść$/), 0, 56);
      await expect(button(page, 'Przenieś teraz')).toBeEnabled();
    },
    other: 'hania',
    meanwhile: studentCancels,
    says: CANCELLED,
    after: async (page) => {
      // Restored, the lesson doesn't ask again to be moved there.
      await press(page, 'Anuluj');
      await openLesson(page, 'tomorrow');
      await press(page, 'Przywróć lekcję');
      await expect(page.getByText('Lekcja przywrócona')).toBeVisible();
      await expect(page.getByRole('dialog')).toHaveCount(0);
    },
  },
  'a cancellation of a lesson that the student cancels': {
    who: 'kacper',
    open: inSheet('tomorrow', 'Więcej', 'Odwołaj lekcję…'),
    other: 'hania',
    meanwhile: studentCancels,
    says: /^odwołana/,
    gone: 'Odwołaj',
  },
  'a lobby whose lesson the teacher cancels': {
    who: 'antek',
    open: waitInLobby,
    other: 'kacper',
    meanwhile: cancelsIt('running'),
    says: 'Lekcja została odwołana',
    gone: 'Anuluj',
  },
  'a lobby whose lesson was deleted': {
    who: 'antek',
    open: waitInLobby,
    other: 'jadwiga',
    // Nothing is read here as a confirmation, so the closing of the sheet is the sign that the
    // deletion went through.
    meanwhile: async (page) => {
      await inSheet('running', 'Więcej', 'Usuń lekcję na stałe')(page);
      await page.getByRole('alertdialog').getByRole('button', { name: 'Usuń' }).click();
      await expect(page.getByRole('dialog')).toHaveCount(0);
    },
    says: 'Lekcja została odwołana',
    gone: 'Anuluj',
  },
  'a waiting room whose lesson the teacher moves to tomorrow': {
    who: 'zofia',
    // Before the move the bracket starts with a digit, as in "(10:30". Afterwards a word has to
    // come first, as in "(jutro 11:00", so the old text can't pass for the new one.
    open: async (page) => {
      await page.goto(`/lessons/${idOfLesson('next')}`);
      await press(page, 'Dołącz do lekcji');
      await press(page, 'Wejdź do poczekalni');
      await expect(page.getByText(/gdy nauczyciel rozpocznie lekcję \(\d/)).toBeVisible();
    },
    other: 'kacper',
    meanwhile: async (page) => {
      await inSheet('next', 'Przełóż')(page);
      await chooseTerm(page, at(1, '11:00'));
      await press(page, 'Przenieś teraz');
      await expect(page.getByText('Lekcja przeniesiona')).toBeVisible();
    },
    says: /gdy nauczyciel rozpocznie lekcję \([a-zś]+\s\d/,
  },
  'a room whose lesson a colleague cancels': {
    who: 'kacper',
    open: async (page) => {
      await inSheet('running', 'Otwórz pokój')(page);
      await press(page, 'Dołącz i prowadź');
      await expect(page.getByText('Czekamy na Antoni Mazurek…')).toBeVisible();
    },
    other: 'jadwiga',
    meanwhile: cancelsIt('running'),
    says: 'Lekcja została odwołana.',
    // Inside the room the sentence has a full stop, and exact matching tells it from the heading
    // without one, which is there after leaving.
    after: async (page) => {
      await expect(page.getByText(/^Czekamy na/)).toHaveCount(0);
      await press(page, 'Opuść');
      await page.getByRole('alertdialog').getByRole('button', { name: 'Opuść' }).click();
      await expect(page.getByRole('heading', { name: 'Lekcja została odwołana' })).toBeVisible();
    },
  },
};

for (const [name, { who, open, other, meanwhile, says, gone, after }] of Object.entries(ROWS))
  for (const isLive of [true, false])
    test(`${name}${isLive ? '' : ', without live events'}`, async ({ browser, page, school, signIn }) => {
      // Triples the time limit: two people sign in and act one after the other.
      test.slow();
      // Students come in from ten minutes before the start.
      if (who === 'zofia') school.control.reset(Date.now() - 15 * MINUTE_MS);
      // Both have to be in place before signIn loads the page. The sockets are answered by an
      // empty handler, so no event gets through, and the installed clock can be moved on below.
      // The colleague's page has neither.
      if (!isLive) {
        await page.routeWebSocket(/\/ws/, () => {});
        await page.clock.install();
      }
      await signIn(who);
      await open(page, school);
      // Without this, the absence checked later would prove nothing, since the button might never
      // have been there.
      if (gone) await expect(button(page, gone).last()).toBeVisible();
      // Comes along only now, when the first person already has the old state on the screen.
      const colleague = await comeAlong(browser, other);
      await meanwhile(colleague, school);
      // Closed before anything is checked, so the first page has to learn of the change from the
      // school.
      await colleague.context().close();
      // The next refresh brings it.
      if (!isLive) await page.clock.fastForward(MINUTE_MS);
      await expect(page.getByText(says, { exact: true }).last()).toBeVisible();
      if (gone) await expect(button(page, gone)).toHaveCount(0);
      await after?.(page, school);
    });
