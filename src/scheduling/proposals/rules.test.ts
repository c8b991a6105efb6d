import { expect, test } from 'vitest';
import { expiresLabel, hasConcreteTerm, isUnansweredChoice, proposalChip, studentProposalState } from './rules';
import type { PendingProposal } from './types';

const term = { startsAt: '2027-03-01T12:00:00Z', endsAt: '2027-03-01T13:00:00Z' };
const proposal = (fields: Partial<PendingProposal>): PendingProposal => ({
  id: 'p',
  awaitingSide: 'STUDENT',
  openChoice: false,
  ...fields,
});

test.each<[Partial<PendingProposal>, string, string, string]>([
  [{ awaitingSide: 'SCHOOL', ...term }, 'teacher', 'czeka na Ciebie', 'zmiana terminu czeka na nauczyciela'],
  [{ openChoice: true }, 'open', 'uczeń wybiera termin', 'wybierz nowy termin'],
  [{ openChoice: true, counterCount: 0, ...term }, 'open', 'uczeń wybiera termin', 'wybierz nowy termin'],
  [{ openChoice: true, ...term }, 'student', 'czeka na ucznia', 'nauczyciel proponuje inny termin'],
  [term, 'student', 'czeka na ucznia', 'nauczyciel proponuje inny termin'],
])('%j', (fields, state, forStaff, forStudent) => {
  const pendingProposal = proposal(fields);
  expect(studentProposalState({ pendingProposal })).toBe(state);
  expect(proposalChip(pendingProposal, 'staff')).toBe(forStaff);
  expect(proposalChip(pendingProposal, 'student')).toBe(forStudent);
});

test('a term is concrete once somebody has named it whole', () => {
  expect(hasConcreteTerm(proposal(term))).toBe(true);
  expect(hasConcreteTerm(proposal({ startsAt: term.startsAt }))).toBe(false);
  expect(isUnansweredChoice(proposal(term))).toBe(false);
  expect(hasConcreteTerm(proposal({ openChoice: true, counterCount: 0, ...term }))).toBe(false);
});

const now = new Date(2027, 2, 6, 23, 50);
test.each([
  [null, null],
  ['kiedyś', null],
  [new Date(2027, 2, 6, 23, 50), 'wygasła'],
  [new Date(2027, 2, 6, 23, 55), 'wygasa dziś o 23:55'],
  [new Date(2027, 2, 7, 0, 10), 'wygasa jutro o 0:10'],
  [new Date(2027, 2, 8, 9, 5), 'wygasa pon 08.03 o 9:05'],
])('an expiry at %s reads %s', (at, label) => {
  expect(expiresLabel(at instanceof Date ? at.toISOString() : at, now)).toBe(label);
});
