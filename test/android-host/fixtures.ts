// What every run starts from: a phone with the app just installed, and a demo school that no other run touches.
import { expect, test as base } from '@playwright/test';
import type { AccountName } from '../../school/people.ts';
import { startSchool, type School } from '../../school/school.ts';
import { passSignInPage } from '../../school/sign-in.ts';
import { startPhone, type Phone } from './phone.ts';

type Fixtures = {
  /** It is a Wednesday at ten, which has lessons before and after. */
  phone: Phone;
  /** Goes through the login as a person does, and waits for the app to open. */
  signIn: (person: AccountName) => Promise<void>;
};

function wednesdayAtTen(): Date {
  const date = new Date();
  date.setDate(date.getDate() - date.getDay() + 3);
  date.setHours(10, 0, 0, 0);
  return date;
}

export const test = base.extend<Fixtures, { school: School }>({
  school: [
    // oxlint-disable-next-line no-empty-pattern -- the test runner reads from it which fixtures are wanted
    async ({}, provide) => {
      const school = await startSchool({ controls: true });
      process.env.PELVAN_API = school.origin;
      process.env.PELVAN_ISSUER = school.issuer;
      process.env.PELVAN_MOBILE_CONFIG = `${school.origin}/.well-known/pelvan-mobile.json`;
      await provide(school);
      school.close();
    },
    { scope: 'worker' },
  ],
  phone: async ({ school }, provide) => {
    const now = wednesdayAtTen();
    school.control.reset(now.getTime());
    const phone = await startPhone(now);
    await provide(phone);
    phone.close();
    expect(phone.problems, 'warnings and errors of the app').toEqual([]);
  },
  signIn: async ({ phone }, provide) => {
    await provide(async (person) => {
      await phone.press('Zaloguj się');
      const back = await passSignInPage(await phone.opensPage(), person);
      await phone.openLink(back.href);
      await phone.show(true);
      await phone.sees('Dziś');
    });
  },
});

export { expect };
