// All forms, by the rules that they share: what is being sent can't be changed, leaving loses nothing, a failure is told
// by its matter, one press is one request, and only the school's yes is called a success. A new form is a new row.

import type { Page } from '@playwright/test';
import { at, idOf } from '../school/base/index.ts';
import { courseIds } from '../school/courses/courses.ts';
import { user, type AccountName } from '../school/people/people.ts';
import type { DemoSchool } from '../school/school.ts';
import { expect, test } from './fixtures.ts';
import { button, press } from './hands.ts';
import { chooseTerm, idOfLesson } from './lessons.ts';

/** A lesson of that student at 11:00, but a shorter one. */
const hasShortLesson = (student: AccountName) => (school: DemoSchool) =>
  school.call('jadwiga', '/lessons', {
    courseId: courseIds.matematyka,
    instructorId: user('oliwia').id,
    studentId: user(student).id,
    startsAt: at(3, '11:00'),
    endsAt: at(3, '11:45'),
    markCompleted: false,
    force: true,
  });
/**
 * Changes something of the lesson that the form didn't ask for, except in the topic's own form,
 * where it stores a text other than the typed one. In either case a lesson that looks different
 * must not be taken for a success.
 */
const changesTopic = (school: DemoSchool) =>
  school.call('jadwiga', `/lessons/${idOfLesson('next')}/topic`, { topic: 'Coś innego' }, 'PATCH');

/**
 * Only who, open, send, path, lost and stored are required. The test below reads the rest as steps
 * to add or skip, or falls back to POST, 'Zamknij' and a refusal of 409.
 */
type Form = {
  who: AccountName;
  /** Opens it from wherever the person is, also for the second time. */
  open: (page: Page) => Promise<unknown>;
  /** The field that takes any text, by its name. */
  field?: string;
  /** What has to be chosen besides. */
  fill?: (page: Page) => Promise<unknown>;
  /**
   * Pressed as the last button of this name, because what opened the form may be called the same,
   * as with 'Odwołaj lekcję'.
   */
  send: string | RegExp;
  /** Leads away; closes the sheet unless told otherwise. */
  leave?: string;
  /** The request that sends it. */
  path: string;
  /**
   * Also selects which requests are counted. With a wrong method none would be found, and the test
   * would wait in vain for the first one.
   */
  method?: string;
  /** Said to somebody who has left, when it fails. */
  lost: string;
  /** Said once it is stored. */
  stored: string | RegExp;
  /** What is typed outlives closing, so that nobody is asked. */
  isKept?: boolean;
  /** After lost replies the screen shows by itself that it is stored, in place of what sends it. */
  shows?: string | RegExp;
  /** The app asks the school by itself whether it has arrived. */
  isLookedFor?: boolean;
  /** What is there already, and could be taken for what is sent. */
  older?: (school: DemoSchool) => Promise<unknown>;
  /** What a colleague changes of it while nobody knows whether it was stored. */
  meanwhile?: (school: DemoSchool) => Promise<unknown>;
  /** A refusal that says "it is there" counts as sent. */
  refusal?: number;
};

/**
 * Also the sign of success in some rows: as the new topic, or as the name of a channel.
 */
const TYPED = 'Dzień dobry';

const openTab = (page: Page, name: string) => page.getByRole('tab', { name: new RegExp(`^${name}`) }).click();
/**
 * One at a time, since a button may appear only after the one before it was pressed.
 */
async function pressAll(page: Page, ...names: (string | RegExp)[]) {
  for (const name of names) await press(page, name);
}
/**
 * Takes whichever free term comes first, so no row depends on a particular day.
 */
const chooseFree = (page: Page) =>
  button(page, /^Wybierz termin /)
    .first()
    .click();
/** Opens a lesson, unless it is still open, and goes on from there. */
async function inLesson(page: Page, lesson: RegExp, ...names: (string | RegExp)[]) {
  // isVisible answers at once without waiting. If no sheet is open the lesson is pressed first,
  // otherwise the buttons are looked for in the topmost sheet, and not on the page below it.
  const sheet = page.getByRole('dialog').last();
  if (!(await sheet.isVisible())) await button(page, lesson).first().click();
  for (const name of names) await sheet.getByRole('button', { name, exact: true }).click();
}

/**
 * A key ends the name of its test. The functions open and fill run several times within one test,
 * so they have to cope with a form that is partly filled or still open.
 */
const FORMS: Record<string, Form> = {
  grade: {
    who: 'kacper',
    open: async (page) => {
      await page.getByRole('tab', { name: /^Prace/ }).click();
      await press(page, /^Adam Bąk\./);
    },
    field: 'Komentarz',
    // The 18 comes back in shows, which accepts a text like "18 / 20". Change both together.
    fill: (page) => page.getByRole('textbox', { name: 'Punkty' }).fill('18'),
    send: 'Oceń',
    leave: 'Wstecz',
    path: '/submissions/*/grade',
    lost: 'Nie udało się zapisać oceny.',
    stored: 'Zapisano. Następna praca.',
    shows: /^Ocenione|18 \/ /,
  },
  'the topic of a lesson': {
    who: 'kacper',
    // The topic is either a field already or a text with 'Zmień' beside it. Waiting for one of the
    // two comes first, because isVisible doesn't wait and would answer no while the sheet is
    // loading.
    open: async (page) => {
      await press(page, /, Zofia Lipka, /);
      const change = button(page, 'Zmień');
      await change.or(page.getByLabel('Temat lekcji')).waitFor();
      if (await change.isVisible()) await change.click();
    },
    field: 'Temat lekcji',
    send: 'Zapisz',
    path: '/lessons/*/topic',
    method: 'PATCH',
    lost: 'Nie udało się zapisać tematu.',
    stored: 'Temat zapisany',
    shows: TYPED,
    meanwhile: changesTopic,
  },
  'the end of a lesson that a teacher cancels': {
    who: 'kacper',
    // The button with the dots only leads on to the question. Names are compared exactly, so
    // 'Odwołaj' doesn't match it.
    open: (page) => inLesson(page, /, Zofia Lipka, /, 'Więcej', 'Odwołaj lekcję…'),
    field: 'Notatka dla ucznia (opcjonalnie)',
    send: 'Odwołaj',
    path: '/lessons/*/cancel',
    lost: 'Nie udało się odwołać lekcji.',
    stored: 'Lekcja odwołana',
    shows: /^odwołana/,
    meanwhile: changesTopic,
  },
  'a move': {
    who: 'kacper',
    open: (page) => inLesson(page, /, Zofia Lipka, /, 'Przełóż'),
    // The hour chosen here is what shows looks for, so the two belong together.
    fill: (page) => chooseTerm(page, at(3, '11:00')),
    send: 'Przenieś teraz',
    path: '/lessons/*/move',
    lost: 'Nie udało się przenieść lekcji.',
    stored: 'Lekcja przeniesiona',
    shows: /, 11:00/,
    meanwhile: changesTopic,
  },
  'a new lesson': {
    who: 'kacper',
    open: async (page) => {
      await openTab(page, 'Lekcje');
      await press(page, 'Nowa lekcja');
    },
    // Pressed only if the student isn't chosen yet: fill runs again after each failure, and
    // another press could take the choice back. The older lesson starts at the same hour for the
    // same student but ends at 11:45, so a match by start alone would be wrong.
    fill: async (page) => {
      const student = button(page, 'Antoni Mazurek');
      if ((await student.getAttribute('aria-pressed')) !== 'true') await student.click();
      await chooseTerm(page, at(3, '11:00'));
    },
    send: 'Zaplanuj',
    path: '/lessons',
    lost: 'Nie udało się zaplanować lekcji.',
    stored: 'Lekcja zaplanowana',
    older: hasShortLesson('antek'),
  },
  'who was absent': {
    who: 'kacper',
    open: (page) => press(page, /^Obecność: /),
    // check() leaves a ticked box as it is, so filling again doesn't remove the absence.
    fill: (page) => page.getByRole('dialog').getByRole('checkbox').first().check(),
    send: 'Zapisz obecność',
    path: '/lessons/*/attendance',
    method: 'PUT',
    lost: 'Nie udało się zapisać obecności.',
    stored: 'Obecność zapisana',
    shows: /^Zapisane. Żeby to zmienić/,
  },
  'another term from the inbox': {
    who: 'kacper',
    open: (page) => pressAll(page, 'Rozpatrz', 'Inny termin: Antoni Mazurek'),
    fill: chooseFree,
    send: 'Wyślij propozycję',
    path: '/term-proposals/*/counter',
    lost: 'Nie udało się wysłać propozycji.',
    stored: 'Propozycja wysłana.',
    shows: 'Wycofaj propozycję',
  },
  'why a summary is rejected': {
    who: 'kacper',
    open: async (page) => {
      await press(page, 'Rozpatrz');
      await page.getByRole('radio', { name: /^Podsumowania/ }).click();
      await button(page, /^Odrzuć z uwagą/)
        .first()
        .click();
    },
    field: 'Co poprawić w podsumowaniu?',
    send: 'Odrzuć',
    path: '/ai-artifacts/*/review',
    lost: 'Nie udało się odrzucić podsumowania.',
    stored: 'Podsumowanie odrzucone',
    shows: 'Nic do zatwierdzenia.',
  },
  'time off': {
    who: 'kacper',
    // The note outlives closing, so the part of the test that throws a text away is skipped for
    // this row.
    open: async (page) => {
      await openTab(page, 'Lekcje');
      await press(page, 'Dostępność');
      await page.getByRole('radio', { name: 'Wolne', exact: true }).click();
    },
    field: 'Notatka',
    isKept: true,
    send: /^Zapisz wolne/,
    path: '/unavailability',
    lost: 'Nie wszystko udało się zapisać.',
    stored: 'Wolne zapisane',
  },
  'how long lessons are': {
    who: 'kacper',
    open: async (page) => {
      await openTab(page, 'Lekcje');
      await press(page, 'Dostępność');
      await page.getByRole('radio', { name: 'Ustawienia', exact: true }).click();
    },
    // Not a fixed value but one press more at each call, and fill is called four times in a test.
    fill: (page) => button(page, /^Zwiększ: przerwa/i).click(),
    send: 'Zapisz ustawienia',
    path: '/instructor-prefs',
    method: 'PUT',
    lost: 'Nie udało się zapisać ustawień.',
    stored: 'Ustawienia zapisane',
  },
  'a request for a lesson': {
    who: 'zofia',
    open: async (page) => {
      await openTab(page, 'Lekcje');
      await press(page, 'Poproś o termin');
    },
    // Course and teacher come first, then the first free term that is offered for them.
    fill: async (page) => {
      await pressAll(page, 'Matematyka bez łez – klasa 8', 'Oliwia Żuraw');
      await chooseFree(page);
    },
    send: 'Wyślij prośbę',
    path: '/term-proposals',
    lost: 'Nie udało się wysłać prośby.',
    stored: 'Lekcja umówiona',
    older: hasShortLesson('zofia'),
  },
  'the end of a lesson that a student cancels': {
    who: 'zofia',
    // The lesson is found by the teacher's name at the end of its row, and its sheet is used again
    // if it is still open.
    open: (page) => inLesson(page, / Kacper Wilczek$/, 'Odwołaj lekcję'),
    field: 'Wiadomość do nauczyciela',
    send: 'Odwołaj lekcję',
    path: '/lessons/*/cancel',
    lost: 'Nie udało się odwołać lekcji.',
    stored: 'Lekcja odwołana',
    shows: /^Ta lekcja jest już odwołana/,
  },
  'a request for another term': {
    who: 'zofia',
    open: (page) => inLesson(page, / Kacper Wilczek$/, /^Przełóż lekcję/),
    fill: chooseFree,
    send: 'Wyślij prośbę',
    path: '/term-proposals',
    lost: 'Nie udało się wysłać prośby.',
    stored: 'Prośba wysłana',
  },
  'name of a channel': {
    who: 'kacper',
    // Goes to the address only if the conversation isn't on the screen, since goto loads the whole
    // app anew. Several rows below do the same.
    open: async (page) => {
      const options = button(page, 'Opcje rozmowy');
      if (!(await options.isVisible())) await page.goto(`/messages/${idOf('conversation/matematyka')}`);
      await options.click();
      await press(page, 'Zmień nazwę');
    },
    field: 'Nazwa kanału',
    send: 'Zapisz',
    path: '/conversations/*',
    method: 'PATCH',
    lost: 'Nie udało się zmienić nazwy.',
    stored: TYPED,
  },
  'new channel': {
    who: 'kacper',
    open: async (page) => {
      await page.getByRole('tab', { name: /^Wiadomości/ }).click();
      await press(page, 'Nowy kanał');
    },
    field: 'Nazwa kanału',
    fill: (page) => page.getByRole('radio', { name: /^Moi kursanci/ }).click(),
    send: 'Utwórz kanał',
    path: '/conversations/groups',
    lost: 'Nie udało się utworzyć kanału.',
    stored: TYPED,
    // A channel with the very title that will be typed, and with this teacher as a member. The
    // title can therefore be on the screen before anything is sent, which is why the test compares
    // numbers of matches and doesn't expect none.
    older: (school) =>
      school.call('jadwiga', '/conversations/groups', {
        title: TYPED,
        audience: 'STAFF',
        broadcast: false,
        membershipRule: 'MANUAL',
        memberIds: [user('kacper').id],
      }),
  },
  'report of a message': {
    who: 'zofia',
    open: async (page) => {
      // The last message from her is the one that gets reported.
      const message = page.getByLabel(/^Oliwia Żuraw: /).last();
      if (!(await message.isVisible())) await page.goto(`/messages/${idOf('conversation/oliwia-zofia')}`);
      // Held down for 600 ms, a long press, which brings up the actions of the message.
      await message.click({ delay: 600 });
      await press(page, /^Zgłoś/);
    },
    field: 'Opis zgłoszenia',
    fill: (page) => page.getByRole('radio', { name: 'Spam lub oszustwo' }).click(),
    send: 'Wyślij zgłoszenie',
    path: '/conversations/*/messages/*/report',
    lost: 'Nie udało się wysłać zgłoszenia.',
    stored: 'Zgłoszenie wysłane. Administracja szkoły je sprawdzi.',
    refusal: 403,
  },
  'deletion of the account': {
    who: 'zofia',
    open: async (page) => {
      const row = button(page, /^Usuń konto/);
      if (!(await row.isVisible())) await page.goto('/profile');
      await row.click();
    },
    field: 'Powód usunięcia konta',
    // As with the absences, check() can be repeated without undoing the consent.
    fill: (page) => page.getByRole('checkbox', { name: 'Potwierdzam, że chcę usunąć konto' }).check(),
    send: 'Wyślij wniosek',
    path: '/me/account-deletion',
    lost: 'Nie udało się wysłać wniosku o usunięcie konta.',
    stored: /^Wniosek/,
    refusal: 403,
  },
  homework: {
    who: 'zofia',
    // After the lost replies the test doesn't press again for this row: the app itself has to find
    // out that the work has arrived.
    open: async (page) => {
      const task = button(page, /^Zadanie: Płotek dla ogródka babci/);
      if (!(await task.isVisible())) await page.goto(`/learn/lesson/${idOf('curriculum/pierwiastki')}`);
      await task.click();
    },
    field: 'Rozwiązanie',
    isKept: true,
    send: 'Oddaj',
    path: '/submissions',
    lost: 'Nie udało się oddać pracy.',
    stored: 'Praca oddana',
    isLookedFor: true,
  },
  "the day's report": {
    who: 'zofia',
    open: async (page) => {
      await page.getByRole('tab', { name: /^Nauka/ }).click();
      await press(page, /^Raport na dziś/);
    },
    field: 'Notatka do raportu',
    isKept: true,
    send: 'Wyślij raport',
    path: '/daily-reports',
    lost: 'Nie udało się wysłać raportu.',
    stored: 'Raport wysłany',
    shows: 'Popraw raport',
  },
  'withdrawal from a course': {
    who: 'zofia',
    open: async (page) => {
      await page.getByRole('tab', { name: /^Nauka/ }).click();
      const line = button(page, /^Zrezygnuj z kursu/);
      // The wheel acts on what lies under the mouse, so the pointer is first put over the content
      // that has to scroll.
      await page.getByRole('button', { name: /^Raport na dziś/ }).hover();
      // Scrolls and tries again until the press succeeds. The short limit of 500 ms makes a miss
      // lead to the next turn of the wheel instead of a long wait for a line that isn't there yet.
      await expect(async () => {
        await page.mouse.wheel(0, 5000);
        await line.click({ timeout: 500 });
      }).toPass();
    },
    field: 'Opisz powód rezygnacji',
    // A reason has to be picked besides the text.
    fill: (page) => press(page, 'Cena'),
    send: 'Wyślij prośbę',
    path: '/enrollments/*/withdrawal-requests',
    lost: 'Nie udało się wysłać prośby o rezygnację z kursu.',
    stored: 'Prośba wysłana',
  },
  'report of a question': {
    who: 'zofia',
    open: async (page) => {
      const flag = button(page, 'Zgłoś błąd w pytaniu');
      if (!(await flag.isVisible())) await page.goto(`/practice/new?course=${courseIds.python}&kind=REVIEW`);
      await flag.click();
    },
    field: 'Uwaga do pytania',
    send: 'Wyślij zgłoszenie',
    path: '/questions/*/flag',
    lost: 'Nie udało się wysłać zgłoszenia.',
    stored: 'Zgłoszenie wysłane',
  },
};

// One test for each row, all with the same steps: throw away, be refused, meet a broken server,
// leave while sending, and lose the replies.
for (const [name, form] of Object.entries(FORMS)) {
  test(`nothing in a form is lost, doubled or called done: ${name}`, async ({ page, school, signIn }) => {
    test.slow();
    const { field, send, path, method = 'POST', lost, stored, shows, leave = 'Zamknij', refusal = 409 } = form;
    // Reads the school's own record, so it counts what arrived and not what the page believes it
    // sent. It uses route, which is declared below; that works because it is first called after
    // that line.
    const requests = async () =>
      (await school.control.requests(undefined, method)).filter(
        // Not what colleagues do.
        (one) => route.test(one.path) && one.headers['idempotency-key'],
      );
    const route = new RegExp(`^${path.replaceAll('*', '[^/]+')}$`);
    // Forms without a text field skip each step that types or compares a text.
    const text = field ? page.getByRole('textbox', { name: field }) : null;
    const success = page.getByText(stored).filter({ visible: true });
    const problem = page.getByRole('alert').filter({ visible: true });
    // Has to be there before the sign-in, so that the app knows it from the start.
    await form.older?.(school);
    await signIn(form.who);
    await form.open(page);

    // What somebody throws away is gone.
    if (text && !form.isKept) {
      // Remembered because a field needn't be empty at first: a topic or a channel's name may be
      // filled in, and that has to come back.
      const before = await text.inputValue();
      await text.fill('Nie to');
      await button(page, leave).last().click();
      // Inside the question, because one of the forms has an 'Odrzuć' of its own that sends it.
      await page.getByRole('alertdialog').getByRole('button', { name: 'Odrzuć' }).click();
      await expect(text).toBeHidden();
      await form.open(page);
      await expect(text).toHaveValue(before);
    }
    await form.fill?.(page);
    await text?.fill(TYPED);

    // Neither a refusal nor a broken server is a success, whatever is there already or changes meanwhile.
    for (const status of [refusal, 503]) {
      // Both numbers are taken before the press, so that earlier requests and texts which were
      // already there don't count.
      const before = (await requests()).length;
      const successes = await success.count();
      school.control.fail({ path, method, status });
      await button(page, send).last().click();
      await expect.poll(async () => (await requests()).length).toBe(before + 1);
      // Only after the 503, which leaves open whether anything was stored. A refusal is a clear
      // answer.
      if (status === 503) await form.meanwhile?.(school);
      // Long enough for what would go out by itself.
      await page.waitForTimeout(500);
      // Compared together after the pause: exactly one request has arrived, and no new success is
      // shown. If 2 had arrived before, 3 is right and 4 means that something was sent by itself.
      expect([(await requests()).length, await success.count()]).toEqual([before + 1, successes]);
      if (text) await expect(text).toHaveValue(TYPED);
      // Makes the other choices again before the next press, while the text must still be there
      // without help.
      await form.fill?.(page);
    }

    // Whoever leaves while it is sent is asked nothing, reads what has failed, and finds the text again.
    school.control.fail({ path, method, waitMs: 1500, status: 500 });
    await button(page, send).last().click();
    // The reply is held back for 1.5 seconds, which leaves time to see the field locked and to
    // leave before the failure arrives.
    if (text) await expect(text).not.toBeEditable();
    await button(page, leave).last().click();
    // The form has been left by now, so the failure must be told outside it, in words that name
    // the matter.
    await expect(page.getByText(lost).filter({ visible: true }).first()).toBeVisible();
    await form.open(page);
    if (text) await expect(text).toHaveValue(TYPED);
    // Only the text is expected to survive leaving; the other choices are made anew.
    await form.fill?.(page);

    // It is stored, but both its replies are lost: the screen shows it, or the next press finds out.
    const before = (await requests()).length;
    school.control.fail({ path, method, cut: 'after', times: 2 });
    await button(page, send).last().click();
    // A single press has to lead to two requests: the first reply is lost, the app repeats the
    // request by itself, and that reply is lost as well. From 5 the count goes to 7.
    await expect.poll(async () => (await requests()).length).toBe(before + 2);
    if (shows) {
      await expect(page.getByText(shows).filter({ visible: true }).first()).toBeVisible();
      // Once the screen shows that it is stored, no alert may still speak of a failure.
      await expect(problem).toHaveCount(0);
    } else {
      // The replies come through again now, so a further press gets its answer. A row with
      // isLookedFor does without the press.
      if (!form.isLookedFor) await button(page, send).last().click();
      await expect(success.first()).toBeVisible();
    }
    // Takes only the requests since the replies were lost, two or more of them. They must all
    // carry one key, by which the school can tell that they are the same thing sent again.
    const keys = (await requests()).slice(before).map(({ headers }) => headers['idempotency-key']);
    expect(new Set(keys).size).toBe(1);
  });
}
