// All forms, by the rules that they share: what is being sent can't be changed, leaving loses nothing, a failure is told
// by its matter, and a reply that is lost is no failure. A new form is a new row.

import type { Page } from '@playwright/test';
import { idOf } from '../school/base/index.ts';
import { courseIds } from '../school/courses/courses.ts';
import type { AccountName } from '../school/people/people.ts';
import { expect, test } from './fixtures.ts';
import { button, press } from './hands.ts';

type Form = {
  who: AccountName;
  /** Opens it from wherever the person is, also for the second time. */
  open: (page: Page) => Promise<unknown>;
  /** The field that takes any text, by its name. */
  field?: string;
  /** What has to be chosen besides. */
  fill?: (page: Page) => Promise<unknown>;
  send: string | RegExp;
  /** Leads away; closes the sheet unless told otherwise. */
  leave?: string;
  /** The request that sends it. */
  path: string;
  method?: string;
  /** Said to somebody who has left, when it fails. */
  lost: string;
  /** Said once it is stored. */
  stored: string | RegExp;
  /** The school can't be asked whether it has it: a second press finds out. */
  isUnreadable?: boolean;
};

const TYPED = 'Dzień dobry';

const FORMS: Record<string, Form> = {
  grade: {
    who: 'kacper',
    open: async (page) => {
      await page.getByRole('tab', { name: /^Prace/ }).click();
      await press(page, /^Adam Bąk\./);
    },
    field: 'Komentarz',
    fill: (page) => page.getByRole('textbox', { name: 'Punkty' }).fill('18'),
    send: 'Oceń',
    leave: 'Wstecz',
    path: '/submissions/*/grade',
    lost: 'Nie udało się zapisać oceny.',
    stored: 'Zapisano. Następna praca.',
  },
  'name of a channel': {
    who: 'kacper',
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
  },
  'report of a message': {
    who: 'zofia',
    open: async (page) => {
      const message = page.getByLabel(/^Oliwia Żuraw: /).last();
      if (!(await message.isVisible())) await page.goto(`/messages/${idOf('conversation/oliwia-zofia')}`);
      await message.click({ delay: 600 });
      await press(page, /^Zgłoś/);
    },
    field: 'Opis zgłoszenia',
    fill: (page) => page.getByRole('radio', { name: 'Spam lub oszustwo' }).click(),
    send: 'Wyślij zgłoszenie',
    path: '/conversations/*/messages/*/report',
    lost: 'Nie udało się wysłać zgłoszenia.',
    stored: 'Zgłoszenie wysłane. Administracja szkoły je sprawdzi.',
    isUnreadable: true,
  },
  'deletion of the account': {
    who: 'zofia',
    open: async (page) => {
      const row = button(page, /^Usuń konto/);
      if (!(await row.isVisible())) await page.goto('/profile');
      await row.click();
    },
    field: 'Powód usunięcia konta',
    fill: (page) => page.getByRole('checkbox', { name: 'Potwierdzam, że chcę usunąć konto' }).check(),
    send: 'Wyślij wniosek',
    path: '/me/account-deletion',
    lost: 'Nie udało się wysłać wniosku o usunięcie konta.',
    stored: /^Wniosek/,
    isUnreadable: true,
  },
  homework: {
    who: 'zofia',
    open: async (page) => {
      const task = button(page, /^Zadanie: Płotek dla ogródka babci/);
      if (!(await task.isVisible())) await page.goto(`/learn/lesson/${idOf('curriculum/pierwiastki')}`);
      await task.click();
    },
    field: 'Rozwiązanie',
    send: 'Oddaj',
    path: '/submissions',
    lost: 'Nie udało się oddać pracy.',
    stored: 'Praca oddana',
  },
  "the day's report": {
    who: 'zofia',
    open: async (page) => {
      await page.getByRole('tab', { name: /^Nauka/ }).click();
      await press(page, /^Raport na dziś/);
    },
    field: 'Notatka do raportu',
    send: 'Wyślij raport',
    path: '/daily-reports',
    lost: 'Nie udało się wysłać raportu.',
    stored: 'Raport wysłany',
  },
  'withdrawal from a course': {
    who: 'zofia',
    open: async (page) => {
      await page.getByRole('tab', { name: /^Nauka/ }).click();
      const line = button(page, /^Zrezygnuj z kursu/);
      await page.getByRole('button', { name: /^Raport na dziś/ }).hover();
      await expect(async () => {
        await page.mouse.wheel(0, 5000);
        await line.click({ timeout: 500 });
      }).toPass();
    },
    field: 'Opisz powód rezygnacji',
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
    isUnreadable: true,
    stored: 'Zgłoszenie wysłane',
  },
};

for (const [name, form] of Object.entries(FORMS)) {
  test(`nothing in a form is lost, doubled or called done: ${name}`, async ({ page, school, signIn }) => {
    const { field, send, path, method = 'POST', lost, stored, leave = 'Zamknij' } = form;
    const requests = async () => (await school.control.requests()).filter((one) => one.method === method);
    const text = field ? page.getByRole('textbox', { name: field }) : null;
    await signIn(form.who);
    await form.open(page);
    await form.fill?.(page);
    await text?.fill(TYPED);

    // Whoever leaves while it is sent is asked nothing, reads what has failed, and finds the text again.
    school.control.fail({ path, method, waitMs: 1500, status: 500 });
    await press(page, send);
    if (text) await expect(text).not.toBeEditable();
    await button(page, leave).last().click();
    await expect(page.getByRole('alert').filter({ hasText: lost })).toBeVisible();
    await form.open(page);
    if (text) await expect(text).toHaveValue(TYPED);
    await form.fill?.(page);

    // The first try is stored, its reply and that of the second are lost.
    const before = (await requests()).length;
    school.control.fail({ path, method, cut: 'after', times: 2 });
    await press(page, send);
    if (form.isUnreadable) {
      await expect.poll(async () => (await requests()).length).toBe(before + 2);
      await press(page, send);
    }
    await expect(page.getByText(stored).filter({ visible: true }).first()).toBeVisible();
    const keys = (await requests()).slice(before).map(({ headers }) => headers['idempotency-key']);
    expect(new Set(keys).size).toBe(1);
  });
}
