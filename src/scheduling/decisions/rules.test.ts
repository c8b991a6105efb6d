import { expect, test } from 'vitest';
import { ApiError } from '#/api/problems';
import type { InboxItem, ViewerSide } from '../proposals/types';
import { counterProblem, currentTermLabel, inboxItemTitle, rowActions, type RowAction } from './rules';
import { decisionErrorMessage, decisionNotice, type DecisionKind } from './texts';

const item = (fields: Partial<InboxItem> = {}): InboxItem => ({
  proposalId: 'p',
  counterpartyUserId: 'u',
  counterpartyDisplayName: '',
  instructorId: 't',
  courseId: null,
  startsAt: '2027-03-02T16:00:00Z',
  endsAt: '2027-03-02T17:00:00Z',
  pendingRole: 'TEACHER',
  lastActionAt: '2027-03-01T10:00:00Z',
  itemType: 'LESSON',
  seriesId: null,
  rrule: null,
  proposedByRole: 'STUDENT',
  lessonId: null,
  originStartsAt: null,
  originEndsAt: null,
  from: null,
  openChoice: false,
  ...fields,
});
const series = item({ itemType: 'SERIES', originStartsAt: 'x' });
const newSeries = item({ itemType: 'SERIES' });
const choice = item({ openChoice: true, originStartsAt: 'x' });
const move = item({ originStartsAt: '2027-03-01T16:00:00Z' });

test.each<[string, InboxItem, RowAction[]]>([
  ['a series', series, ['reject', 'accept']],
  ['an open choice', choice, ['reject', 'pick']],
  ['an answered choice', item({ openChoice: true, counterProposalCount: 1 }), ['reject', 'counter', 'accept']],
  ['a fourth counter', item({ counterProposalCount: 4 }), ['reject', 'counter', 'accept']],
  ['the last counter', item({ counterProposalCount: 5 }), ['reject', 'accept']],
  ['an item without a proposal', item({ proposalId: '' }), []],
])('%s offers whoever decides %j %j', (_, given, actions) => {
  expect(rowActions(given, 'staff')).toEqual(actions);
  expect(rowActions({ ...given, canAnswer: true }, 'student')).toEqual(actions);
  expect(rowActions(given, 'student')).toEqual(actions.length > 0 ? ['withdraw'] : []);
  expect(rowActions({ ...given, canAnswer: false }, 'staff')).toEqual(actions.length > 0 ? ['withdraw'] : []);
});

const countered = { ...move, counterProposalCount: 2 };
test.each<[InboxItem, ViewerSide, boolean, string]>([
  [series, 'staff', true, 'Prośba o zmianę cyklu'],
  [series, 'student', false, 'Twoja prośba o zmianę cyklu'],
  [choice, 'staff', false, 'Prośba o wybór terminu'],
  [choice, 'student', true, 'Nauczyciel prosi o wybór terminu'],
  [countered, 'staff', true, 'Uczeń proponuje inny termin'],
  [countered, 'student', false, 'Twoja propozycja innego terminu'],
  [{ ...countered, proposedByRole: 'TEACHER' }, 'staff', false, 'Twoja propozycja innego terminu'],
  [{ ...countered, proposedByRole: 'TEACHER' }, 'student', true, 'Nauczyciel proponuje inny termin'],
  [countered, 'staff', false, 'Propozycja nowego terminu'],
  [move, 'staff', true, 'Prośba o zmianę terminu'],
  [move, 'student', false, 'Twoja prośba o zmianę terminu'],
  [item(), 'staff', true, 'Prośba o lekcję'],
  [item(), 'student', false, 'Twoja prośba o lekcję'],
])('%# is titled by turn and subject', (given, side, canAnswer, title) => {
  expect(inboxItemTitle({ ...given, canAnswer }, side)).toBe(title);
});

test('only one lesson that moves has a present term', () => {
  const labels = [series, choice, item(), move].map((one) => currentTermLabel(one, (at) => at));
  expect(labels).toEqual([null, null, null, 'Obecny termin: 2027-03-01T16:00:00Z']);
});

test.each<[DecisionKind, ViewerSide, InboxItem, string, string]>([
  ['withdraw', 'staff', series, 'Propozycja wycofana', 'Uczeń dostanie powiadomienie. Cykl zostaje bez zmian.'],
  [
    'withdraw',
    'staff',
    move,
    'Propozycja wycofana',
    'Uczeń dostanie powiadomienie. Lekcja zostaje w obecnym terminie.',
  ],
  ['withdraw', 'student', item(), 'Propozycja wycofana', 'Nauczyciel dostanie powiadomienie. Lekcja nie powstanie.'],
  ['withdraw', 'student', newSeries, 'Propozycja wycofana', 'Nauczyciel dostanie powiadomienie. Cykl nie powstanie.'],
  ['reject', 'staff', newSeries, 'Prośba odrzucona', 'Uczeń dostanie powiadomienie. Cykl nie powstanie.'],
  [
    'counter',
    'student',
    choice,
    'Termin wysłany',
    'Nauczyciel dostanie powiadomienie i potwierdzi termin. Do tego czasu obowiązuje obecny.',
  ],
  ['counter', 'student', item(), 'Propozycja wysłana', 'Nauczyciel dostanie powiadomienie i zdecyduje.'],
  ['reject', 'staff', item(), 'Prośba odrzucona', 'Uczeń dostanie powiadomienie.'],
  [
    'reject',
    'student',
    move,
    'Propozycja odrzucona',
    'Nauczyciel dostanie powiadomienie. Lekcja zostaje w obecnym terminie.',
  ],
  ['confirm', 'staff', move, 'Zmiana terminu przyjęta', 'Uczeń dostanie powiadomienie. Lekcja jest w nowym terminie.'],
  ['confirm', 'student', item(), 'Termin przyjęty', 'Nauczyciel dostanie powiadomienie. Lekcja jest w kalendarzu.'],
])('%s by %s', (kind, side, given, title, body) => {
  expect(decisionNotice(kind, side, given)).toEqual({ title, body });
});

test.each([
  [{ code: 'payer_blocked' }, 422, 'Szkoła wstrzymała potwierdzanie lekcji. Skontaktuj się ze szkołą.'],
  [{ code: 'time_conflict' }, 409, 'Ten termin koliduje z inną lekcją. Wybierz inny.'],
  [{ code: 'something_new' }, 409, 'Ta sprawa została już rozpatrzona. Odśwież skrzynkę.'],
  [null, 403, 'Nie możesz rozpatrzyć tej sprawy.'],
  [null, 0, 'Brak połączenia z serwerem. Sprawdź internet i spróbuj ponownie.'],
  [null, 418, 'Nie udało się wycofać propozycji. Spróbuj ponownie.'],
])('a decision refused with %j and %i', (body, status, text) => {
  expect(decisionErrorMessage(new ApiError('x', status, body), 'withdraw')).toBe(text);
});

const term = (startsAt: string) => ({ startsAt, endsAt: startsAt });
test.each([
  [move, null, 'Wybierz termin.'],
  [move, term('2027-03-01T12:00:00Z'), 'Ten termin już minął. Wybierz późniejszy.'],
  [
    move,
    term('2027-03-02T17:00:00+01:00'),
    'To ten sam termin, który jest w propozycji. Wybierz inny albo go przyjmij.',
  ],
  [choice, term('2027-03-02T16:00:00Z'), 'To obecny termin lekcji. Wybierz inny.'],
  [move, term('2027-03-02T16:30:00Z'), null],
])('%#: a counter term of %j has the problem %s', (given, chosen, problem) => {
  expect(counterProblem(given, chosen, new Date('2027-03-01T12:00:00Z'))).toBe(problem);
});
