// What every run starts from: a phone with the app just installed, and a demo school that no other run touches.

import { expect, test as base } from '@playwright/test';
import { now } from '../../school/base/index.ts';
import type { AccountName } from '../../school/people/people.ts';
import { startSchool, type DemoSchool } from '../../school/school.ts';
import { passSignInPage } from '../../school/sign-in/sign-in.ts';
import { startPhone, type Phone, type Settings } from './phone.ts';

export type Options = Pick<Settings, 'build'>;
type Fixtures = {
  /** What the app finds at its first start. */
  beginning: Pick<Settings, 'memory' | 'link'>;
  /** It is a Wednesday at ten, which has lessons before and after. */
  phone: Phone;
  /** Goes through the login as a person does, and waits for the app to open. */
  signIn: (person: AccountName) => Promise<void>;
  /** Somebody else, signed in on a phone of their own. */
  comeAlong: (person: AccountName) => Promise<Phone>;
};

function wednesdayAtTen(): Date {
  const date = new Date();
  date.setDate(date.getDate() - date.getDay() + 3);
  date.setHours(10, 0, 0, 0);
  return date;
}

async function signInOn(phone: Phone, person: AccountName) {
  await phone.press('Zaloguj się');
  const back = await passSignInPage(await phone.opensPage(), person);
  await phone.openLink(back.href);
  await phone.show(true);
  await phone.sees('Dziś');
}

function putAway(phone: Phone) {
  phone.close();
  const problems = phone.problems();
  if (problems.length > 0) throw new Error(`The app warned:\n\n${problems.join('\n\n')}`);
}

export const test = base.extend<Fixtures & Options, { school: DemoSchool }>({
  build: ['dist-phone', { option: true }],
  beginning: {},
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
  phone: async ({ school, build, beginning }, provide) => {
    school.control.reset(wednesdayAtTen().getTime());
    const phone = await startPhone({ build, now: new Date(now()), ...beginning });
    await provide(phone);
    putAway(phone);
  },
  signIn: async ({ phone }, provide) => {
    await provide((person) => signInOn(phone, person));
  },
  comeAlong: async ({ phone: _first, build }, provide) => {
    const phones: Phone[] = [];
    await provide(async (person) => {
      const phone = await startPhone({ build, now: new Date(now()) });
      phones.push(phone);
      await signInOn(phone, person);
      return phone;
    });
    phones.forEach(putAway);
  },
});

export { expect };
