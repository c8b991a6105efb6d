// Who is there. Those of `accounts` can sign in; the others fill the lists of their schools.

import type { TENANT_ROLES } from '#/session/roles.ts';
import { idOf } from '../base/ids.ts';
import { onReset } from '../base/state.ts';
import { pogaduchy, sowa, type School } from './schools.ts';

export type Role = (typeof TENANT_ROLES)[number];

/** One person in one school. A person of two schools is two users. */
export type User = {
  id: string;
  account: AccountName | null;
  school: School;
  roles: Role[];
  fullName: string;
  email: string;
};

export const accounts = {
  jadwiga: 'Jadwiga Borowska',
  kacper: 'Kacper Wilczek',
  oliwia: 'Oliwia Żuraw',
  zofia: 'Zofia Lipka',
  antek: 'Antoni Mazurek',
  hania: 'Hanna Kruk',
  ryszard: 'Ryszard Grosz',
  marta: 'Marta Dwojak',
  celina: 'Celina Paragraf',
  bruno: 'Bruno Tułacz',
};
export type AccountName = keyof typeof accounts;

export const isAccount = (name: unknown): name is AccountName =>
  typeof name === 'string' && Object.hasOwn(accounts, name);
export const emailOf = (account: AccountName) => `${account}@pelvan.example`;

const places: [AccountName, School, ...Role[]][] = [
  ['jadwiga', sowa, 'TENANT_OWNER'],
  ['kacper', sowa, 'TEACHER'],
  ['oliwia', sowa, 'TEACHER'],
  ['zofia', sowa, 'STUDENT'],
  ['antek', sowa, 'STUDENT'],
  ['hania', sowa, 'STUDENT'],
  ['ryszard', sowa, 'BILLING_MANAGER'],
  ['marta', sowa, 'STUDENT'],
  ['marta', pogaduchy, 'TEACHER'],
  ['celina', pogaduchy, 'TENANT_ADMIN'],
];

const classmates: [School, string][] = [
  [
    sowa,
    `Adam Bąk, Agata Cicha, Alicja Dzik, Amelia Fiołek, Bartek Gawron, Błażej Hebda, Celestyna Iskra, Dawid Jarząb,
    Dorota Kania, Emil Łoś, Eryk Malina, Filip Narcyz, Gabriela Ogórek, Gustaw Pająk, Iga Rosa, Igor Sęk, Jagoda Śliwa,
    Janek Trzmiel, Julia Ugór, Kaja Wrona, Klara Ząbek, Leon Żbik, Lidia Babka, Łucja Czapla, Maja Dudek, Mikołaj Grab,
    Nadia Jemioła, Oskar Kozioł, Pola Mrówka, Róża Oset, Stefan Piórko, Tosia Rzepka, Wiktor Szpak, Zuzanna Wierzba`,
  ],
  [pogaduchy, 'Ignacy Szept, Helena Gaduła, Tymon Echo'],
];

export const users: User[] = [];

/** Gives an account a place in a school, as an accepted invitation does. */
export function join(account: AccountName, school: School, roles: Role[]): User {
  const user = {
    id: idOf(`${account}@${school.subdomain}`),
    account,
    school,
    roles,
    fullName: accounts[account],
    email: emailOf(account),
  };
  users.push(user);
  return user;
}

onReset(() => {
  users.length = 0;
  for (const [account, school, ...roles] of places) join(account, school, roles);
  for (const [school, names] of classmates)
    names.split(/,\s+/).forEach((fullName, index) =>
      users.push({
        id: idOf(`${fullName}@${school.subdomain}`),
        account: null,
        school,
        roles: ['STUDENT'],
        fullName,
        email: `${school.subdomain}${index + 1}@pelvan.example`,
      }),
    );
});

/** The user that an account is in a school: `user('zofia').id` */
export const user = (account: AccountName, school: School = sowa): User =>
  users.find((one) => one.account === account && one.school === school)!;

export const isStaff = ({ roles }: User) =>
  roles.some((role) => ['TENANT_OWNER', 'TENANT_ADMIN', 'TEACHER'].includes(role));
export const isAdmin = ({ roles }: User) => roles.some((role) => ['TENANT_OWNER', 'TENANT_ADMIN'].includes(role));
