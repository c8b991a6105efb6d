// A day's report: what it may hold, when it is ready, and the words around it.

import { ApiError, problemCode } from '#/api/problems';
import { DEFAULT_STUDENT_FILE_POLICY, type StudentFilePolicy } from '#/files/student/rules';
import type { ChipTone } from '#/ui';
import type { DailyReport, Difficulty, ReportBody, ReportChips, ReportElement, ReportForm, ReportTexts } from './types';

export const REPORT_NOTE_MAX = 2000;
export const REPORT_QUESTION_MAX = 1000;
export const REPORT_MINUTES = [5, 15, 30, 60] as const;
export const REPORT_DIFFICULTY: readonly Difficulty[] = ['EASY', 'OK', 'HARD'];
export const DIFFICULTY_LABEL: Record<Difficulty, string> = { EASY: 'Łatwo', OK: 'W sam raz', HARD: 'Trudno' };
export const minutesLabel = (minutes: number) => (minutes >= 60 ? '60+ min' : `${minutes} min`);

export const REPORT_FILE_POLICY: StudentFilePolicy = {
  ...DEFAULT_STUDENT_FILE_POLICY,
  otherExtensions: ['mp3', 'm4a'],
};

export const REPORT_SENT_NOTICE = { title: 'Raport wysłany', body: 'Nauczyciel zobaczy go w pracach uczniów.' };
export const REPORT_UPDATED_NOTICE = { title: 'Raport poprawiony', body: 'Zmiany zapisane.' };
export const REPORT_NETWORK_TEXT = 'Brak połączenia. Sprawdź internet i spróbuj ponownie.';

export const EMPTY_REPORT_FORM: ReportForm = { chips: {}, note: '', question: '' };

type ReportState = 'todo' | 'sent' | 'reviewed';

export const reportOfDay = (reports: readonly DailyReport[] | undefined, date: string) =>
  reports?.find(({ reportDate }) => reportDate === date) ?? null;

export const reportState = (report: Pick<DailyReport, 'review'> | null | undefined): ReportState =>
  report ? (report.review ? 'reviewed' : 'sent') : 'todo';

const STATES: Record<ReportState, { label: string; tone: ChipTone }> = {
  todo: { label: 'do zrobienia', tone: 'info' },
  sent: { label: 'wysłany', tone: 'neutral' },
  reviewed: { label: 'sprawdzony', tone: 'positive' },
};
export const reportStateView = (state: ReportState) => STATES[state];

export const initialForm = (report: DailyReport | null, suggested?: ReportChips | null): ReportForm =>
  report
    ? { chips: { ...report.chips }, note: report.note ?? '', question: report.question ?? '' }
    : { ...EMPTY_REPORT_FORM, chips: { ...suggested } };

/** A second press takes the choice back. */
export function toggleChip<Field extends keyof ReportChips>(
  chips: ReportChips,
  field: Field,
  value: ReportChips[Field],
): ReportChips {
  const { [field]: before, ...others } = chips;
  return before === value ? others : { ...chips, [field]: value };
}

const MISSING_TEXT: Record<ReportElement, string> = {
  CHIPS: 'Zaznacz odpowiedzi na pytania o dzień.',
  NOTE: 'Dopisz krótką notatkę.',
  ATTACHMENT: 'Dołącz zdjęcie lub nagranie.',
};

/** The texts of a form, or of what was touched of it. */
export function textsOf(form: Partial<ReportForm>): Partial<ReportTexts> {
  const { chips: _, ...texts } = form;
  return texts;
}

/** Those that say anything, as they are sent. */
function filledTexts(form: ReportForm): Partial<ReportTexts> {
  const trimmed = Object.entries(textsOf(form)).map(([field, text]) => [field, text.trim()] as const);
  return Object.fromEntries(trimmed.filter(([, text]) => text));
}

type Files = { count: number; busy: boolean; failed: boolean; existing?: number };

export function validateReport(
  form: ReportForm,
  required: readonly ReportElement[],
  { count, busy, failed, existing = 0 }: Files,
): { ok: boolean; text: string | null } {
  const texts = filledTexts(form);
  const has: Record<ReportElement, boolean> = {
    CHIPS: Object.keys(form.chips).length > 0,
    NOTE: texts.note !== undefined,
    ATTACHMENT: count + existing > 0,
  };
  const isEmpty = !Object.values(has).includes(true) && Object.keys(texts).length === 0;
  if (busy || failed || isEmpty) return { ok: false, text: null };
  const missing = required.find((element) => !has[element]);
  return { ok: !missing, text: missing ? MISSING_TEXT[missing] : null };
}

type Given = { assignmentId: string; reportDate: string; form: ReportForm; added: string[]; existing?: string[] };

export function buildReportBody({ assignmentId, reportDate, form, added, existing = [] }: Given): ReportBody {
  const attachmentIds = [...existing, ...added];
  return {
    assignmentId,
    reportDate,
    chips: form.chips,
    ...filledTexts(form),
    ...(attachmentIds.length > 0 && { attachmentIds }),
  };
}

const ERROR_TEXT = new Map([
  ['report_reviewed', 'Nauczyciel już sprawdził ten raport — nie można go zmienić.'],
  ['report_already_submitted', 'Raport z tego dnia już wysłano.'],
  ['report_empty', 'Raport jest pusty — wypełnij coś albo dołącz plik.'],
  ['report_element_required', 'Brakuje elementu wymaganego w tym kursie.'],
  ['report_date_out_of_window', 'Tego dnia nie można już zgłosić.'],
]);

export const isDayOver = (failure: unknown) => problemCode(failure, ERROR_TEXT) === 'report_date_out_of_window';

export function reportErrorText(failure: unknown): string {
  if (!(failure instanceof ApiError)) return 'Nie udało się wysłać raportu. Spróbuj ponownie.';
  const known = ERROR_TEXT.get(problemCode(failure, ERROR_TEXT) ?? '');
  return known ?? (failure.status === 0 ? REPORT_NETWORK_TEXT : 'Nie udało się wysłać raportu. Spróbuj ponownie.');
}
