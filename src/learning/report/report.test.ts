import { expect, test } from 'vitest';
import { ApiError } from '#/api/problems';
import { buildReportBody, EMPTY_REPORT_FORM, minutesLabel, reportErrorText, toggleChip, validateReport } from './rules';
import type { ReportElement, ReportForm } from './types';

const none = { count: 0, busy: false, failed: false };
const form = (fields: Partial<ReportForm>): ReportForm => ({ ...EMPTY_REPORT_FORM, ...fields });

test.each<[string, Partial<ReportForm>, ReportElement[], object, boolean, string | null]>([
  ['a question alone', { question: 'Jak?' }, [], {}, true, null],
  ['blanks', { question: '  ' }, [], {}, false, null],
  ['a file on its way', { note: 'x' }, [], { count: 1, busy: true }, false, null],
  ['the files of before', {}, ['ATTACHMENT'], { existing: 1 }, true, null],
  [
    'the first that is missing',
    { chips: { stuck: false } },
    ['NOTE', 'ATTACHMENT'],
    {},
    false,
    'Dopisz krótką notatkę.',
  ],
])('ready or not: %s', (_, fields, required, files, ok, text) => {
  expect(validateReport(form(fields), required, { ...none, ...files })).toEqual({ ok, text });
});

test('a second press takes a choice back', () => {
  expect(toggleChip({ minutes: 15 }, 'minutes', 15)).toEqual({});
  expect(toggleChip({ minutes: 15 }, 'planDone', false)).toEqual({ minutes: 15, planDone: false });
  expect([5, 60].map(minutesLabel)).toEqual(['5 min', '60+ min']);
});

test('a correction names its old files first, and leaves out what is blank', () => {
  const given = { assignmentId: 'a', reportDate: '2027-03-04', form: form({ note: ' ' }) };
  expect(buildReportBody({ ...given, added: ['c'], existing: ['a', 'b'] })).toEqual({
    assignmentId: 'a',
    reportDate: '2027-03-04',
    chips: {},
    attachmentIds: ['a', 'b', 'c'],
  });
});

test.each([
  [409, 'report_reviewed', 'Nauczyciel już sprawdził ten raport — nie można go zmienić.'],
  [0, 'network', 'Brak połączenia. Sprawdź internet i spróbuj ponownie.'],
  [500, 'internal_error', 'Nie udało się wysłać raportu. Spróbuj ponownie.'],
])('%i %s reads: %s', (status, code, text) => expect(reportErrorText(new ApiError('', status, { code }))).toBe(text));
