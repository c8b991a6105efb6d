import { expect, test } from 'vitest';
import {
  canEditMembers,
  canManage,
  canPinIn,
  channelSubtitle,
  conversationTitle,
  counterpartOf,
  previewLine,
} from './rules';
import { listWhen, relativeDay, firstNameGenitive, writeToLabel } from './texts';
import type { Conversation } from './types';

const conversation = (fields: Partial<Conversation>): Conversation => ({
  id: 'c',
  unreadCount: 0,
  createdAt: '2027-03-01T10:00:00Z',
  ...fields,
});
const person = (userId: string, displayName: string | null, role = 'MEMBER') => ({ userId, displayName, role });
const nobody = () => undefined;

test.each([
  ['Agnieszka Nowak', 'Agnieszki'],
  ['Olga', 'Olgi'],
  ['Kasia', 'Kasi'],
  ['Ania', 'Ani'],
  ['Julia', 'Julii'],
  ['Maja', 'Mai'],
  ['Lucja', 'Lucji'],
  ['Ola', 'Oli'],
  ['Anna', 'Anny'],
  ['Kuba', 'Kuby'],
  ['Antoni', 'Antoniego'],
  ['Jerzy', 'Jerzego'],
  ['Staś', 'Stasia'],
  ['Paweł', 'Pawła'],
  ['Maciek', null],
  ['Marek', 'Marka'],
  ['Bruno', 'Bruna'],
  ['Aleksander', 'Aleksandra'],
  ['Kacper', 'Kacpra'],
  ['Sylwester', 'Sylwestra'],
  [' Piotr  Zych ', 'Piotra'],
  ['Oliwier', 'Oliwiera'],
  ['Max', null],
  ['Noe', null],
  ['Anna-Maria', null],
  ['ANNA', null],
  ['A', null],
  [undefined, null],
])('a letter to %s goes to %s', (name, genitive) => {
  expect(firstNameGenitive(name)).toBe(genitive);
  expect(writeToLabel(name)).toBe(`Napisz do ${genitive ?? 'nauczyciela'}`);
});

test('a direct conversation is called by the other person', () => {
  const withName = conversation({ participants: [person('me', 'Ja'), person('ola', 'Ola Bąk')] });
  const without = conversation({ instructorId: 'me', studentId: 'ola' });
  expect([withName, without].map((one) => counterpartOf(one, 'me'))).toEqual(['ola', 'ola']);
  expect(conversationTitle(withName, 'me', nobody)).toBe('Ola Bąk');
  expect(conversationTitle(without, 'me', (id) => `Uczeń ${id}`)).toBe('Uczeń ola');
  expect(conversationTitle(without, 'me', nobody)).toBe('Rozmowa');
  expect(conversationTitle(conversation({ type: 'GROUP', title: '  ' }), 'me', nobody)).toBe('Grupa');
});

test.each<[Partial<Conversation>, string | null]>([
  [{}, null],
  [{ type: 'ANNOUNCEMENTS' }, 'Tylko do odczytu'],
  [{ type: 'BROADCAST' }, 'Kanał nadawczy'],
  [{ type: 'BROADCAST', memberCount: 12, participants: [person('a', 'A', 'SENDER')] }, 'Kanał nadawczy · 11 kursantów'],
  [{ type: 'BROADCAST', audience: 'STAFF', memberCount: 2 }, 'Kanał nadawczy · 2 osoby z kadry'],
  [{ type: 'GROUP', memberCount: 3, archivedAt: '2027' }, 'Grupa · 3 osoby · zarchiwizowany'],
])('under the title of %o stands "%s"', (fields, subtitle) => {
  expect(channelSubtitle(conversation(fields))).toBe(subtitle);
});

test('who may do what', () => {
  expect([
    canPinIn(conversation({ instructorId: 'me' }), 'me'),
    canPinIn(conversation({ studentId: 'me' }), 'me'),
  ]).toEqual([true, false]);
  const course = conversation({ type: 'BROADCAST', myRole: 'SENDER', membershipRule: 'COURSE' });
  expect([canManage(course), canEditMembers(course)]).toEqual([true, false]);
  expect(canEditMembers({ ...course, membershipRule: undefined })).toBe(true);
  expect(canEditMembers({ ...course, membershipRule: 'MANUAL', archivedAt: '2027' })).toBe(false);
});

test('the last message names its writer where that is not clear', () => {
  const last = { lastMessagePreview: 'Cześć', lastMessageSenderId: 'ola', participants: [person('ola', 'Ola Bąk')] };
  expect(previewLine(conversation({ type: 'GROUP', ...last }), 'me')).toBe('Ola: Cześć');
  expect(previewLine(conversation({ type: 'GROUP', ...last }), 'ola')).toBe('Ty: Cześć');
  expect(previewLine(conversation(last), 'me')).toBe('Cześć');
  expect(previewLine(conversation({}), 'me')).toBe('Brak wiadomości');
});

test('yesterday is a day, not a number of hours', () => {
  const now = new Date(2027, 2, 3, 0, 5);
  const [lately, before] = [new Date(2027, 2, 2, 23, 59), new Date(2027, 2, 1, 12)];
  expect([now, lately, before].map((at) => listWhen(at, now))).toEqual(['00:05', 'wczoraj', 'pon 1 mar']);
  expect([now, lately].map((at) => relativeDay(at, now))).toEqual(['Dziś', 'Wczoraj']);
});
