import { expect, test } from 'vitest';
import { matchesQuery } from '#/messaging/match';
import { draftProblem, emptyDraft, toCreateChannelInput, type ChannelDraft } from './draft';

const draft = (fields: Partial<ChannelDraft>): ChannelDraft => ({
  ...emptyDraft(),
  title: ' Matura ',
  courseId: 'maths',
  ...fields,
});

test.each<[Partial<ChannelDraft>, string | null]>([
  [{}, null],
  [{ title: '  ' }, 'Podaj nazwę kanału.'],
  [{ title: '🦉'.repeat(120) }, null],
  [{ title: 'a'.repeat(121) }, 'Nazwa może mieć maksymalnie 120 znaków.'],
  [{ courseId: null }, 'Wybierz kurs.'],
  [{ choice: 'MANUAL' }, 'Wybierz co najmniej jednego kursanta.'],
  [{ choice: 'STAFF' }, null],
  [{ choice: 'STAFF', staffRule: 'MANUAL' }, 'Wybierz co najmniej jedną osobę z kadry.'],
])('a channel with %o lacks: %s', (fields, problem) => {
  expect(draftProblem(draft(fields))).toBe(problem);
});

test.each<[Partial<ChannelDraft>, object]>([
  [{}, { audience: 'STUDENTS', broadcast: true, membershipRule: 'COURSE', membershipRef: 'maths' }],
  [
    { choice: 'MANUAL', memberIds: ['ola'] },
    { audience: 'STUDENTS', broadcast: true, membershipRule: 'MANUAL', memberIds: ['ola'] },
  ],
  [
    { choice: 'STAFF', staffIds: ['kacper'], senderIds: ['kacper'] },
    { audience: 'STAFF', broadcast: false, membershipRule: 'ALL_STAFF' },
  ],
  [
    {
      choice: 'STAFF',
      staffRule: 'MANUAL',
      staffBroadcast: true,
      staffIds: ['kacper'],
      senderIds: ['oliwia', 'kacper'],
    },
    {
      audience: 'STAFF',
      broadcast: true,
      membershipRule: 'MANUAL',
      memberIds: ['kacper'],
      senderIds: ['kacper'],
    },
  ],
])('only what belongs to the choice is sent: %o', (fields, sent) => {
  expect(toCreateChannelInput(draft(fields))).toEqual({ title: 'Matura', ...sent });
});

test.each([
  ['Żółw', 'zolw', true],
  ['Łukasz', ' ŁUK ', true],
  [null, '', true],
  [null, 'a', false],
])('a search in %s for "%s" finds it: %s', (text, query, expected) => {
  expect(matchesQuery(text, query)).toBe(expected);
});
