// Why a change of the schedule failed, in words. It knows more refusals than the texts that all features share.

import { NETWORK_TEXT, SESSION_EXPIRED_MESSAGE } from '#/api/error-text';
import { ApiError, problemCode } from '#/api/problems';
import { fmtDayRange } from '#/ui/dates';

const REQUEST_ERROR_TEXT = new Map([
  ['no_tutor_assignment', 'Nie masz jeszcze przypisanego nauczyciela. Przypisanie wykonuje szkoła.'],
  ['slot_taken', 'Ten termin jest już zajęty. Wybierz inny.'],
  ['slot_not_open', 'Ten termin nie jest już wolny. Wybierz inny.'],
  ['time_conflict', 'Ten termin koliduje z inną lekcją. Wybierz inny.'],
  ['outside_availability', 'Ta godzina jest poza dostępnością nauczyciela. Wybierz termin z listy.'],
  ['proposal_already_pending', 'Na tę lekcję czeka już propozycja terminu. Odpowiedz na nią albo ją wycofaj.'],
  ['counter_limit_exceeded', 'Wyczerpano limit propozycji terminu dla tej lekcji.'],
  ['not_your_turn', 'Teraz decyduje nauczyciel.'],
  ['outside_late_window', 'Do lekcji zostało jeszcze dość czasu — wyślij prośbę o zmianę terminu.'],
  ['slot_not_available', 'Ten termin nie jest już wolny. Wybierz inny.'],
  [
    'proposal_not_allowed',
    'Dla tej lekcji nie można już zaproponować terminu: dotyczy to tylko zaplanowanych lekcji 1:1, które jeszcze się nie zaczęły.',
  ],
  ['illegal_state', 'Tej lekcji nie można już zmienić. Odśwież listę lekcji.'],
  ['illegal_transition', 'Tej lekcji nie można już zmienić. Odśwież listę lekcji.'],
  ['forbidden', 'Nie możesz zmienić tej lekcji.'],
  ['not_found', 'Tej lekcji już nie ma. Odśwież listę lekcji.'],
  ['bad_request', 'Nieprawidłowy termin. Wybierz go ponownie.'],
  ['tenant_context_missing', 'Sesja szkoły wygasła. Zaloguj się ponownie.'],
]);

/** What changes the schedule names a refusal by its type first. */
export const schedulingCode = (error: unknown): string | null =>
  problemCode(error, REQUEST_ERROR_TEXT, ['type', 'detail', 'code']);

/** No reply came, whatever way the failure took to get here. The one of api/error-text.ts leaves an `ApiError` out. */
export function isNetworkError(error: unknown): boolean {
  if (error instanceof ApiError) return error.status === 0;
  if (!(error instanceof Error)) return false;
  return (
    ['AbortError', 'TypeError'].includes(error.name) ||
    /network request failed|failed to fetch|aborted|timed? ?out/i.test(error.message)
  );
}

type Wording = {
  texts: ReadonlyMap<string, string>;
  fallback: string;
  /** For a refusal (409) whose code says nothing. */
  refused?: string;
};

export function failureText(error: unknown, { texts, fallback, refused = fallback }: Wording): string {
  const known = texts.get(schedulingCode(error) ?? '');
  if (known) return known;
  if (isNetworkError(error)) return NETWORK_TEXT;
  if (!(error instanceof ApiError)) return fallback;
  const { status } = error;
  if (status === 401) return SESSION_EXPIRED_MESSAGE;
  if (status === 403) return texts.get('forbidden') ?? fallback;
  if (status === 404) return texts.get('not_found') ?? fallback;
  if (status === 409) return refused;
  if (status === 429) return 'Za dużo żądań naraz. Spróbuj za chwilę.';
  return status >= 500 ? 'Serwer chwilowo nie odpowiada. Spróbuj za chwilę.' : fallback;
}

const TAKEN = ['slot_taken', 'slot_not_open', 'slot_not_available'];

/** The free term that was chosen has gone: only another one can be sent. */
export const isTermTaken = (error: unknown) => TAKEN.includes(schedulingCode(error) ?? '');

export const requestErrorMessage = (error: unknown, fallback = 'Nie udało się wysłać prośby. Spróbuj ponownie.') =>
  failureText(error, { texts: REQUEST_ERROR_TEXT, fallback });

/** A lesson that the teacher already has at that time. Staff may save all the same. */
export type TimeConflict = {
  lessonId?: string;
  startsAt: string;
  endsAt: string;
  studentName?: string | null;
  groupId?: string | null;
};

export const CONFLICT_LINES_LIMIT = 5;

const isConflict = (item: unknown): item is TimeConflict => {
  const { startsAt, endsAt } = (item ?? {}) as Record<string, unknown>;
  return typeof startsAt === 'string' && typeof endsAt === 'string';
};

/**
 * The clashing lessons, perhaps none of them named; null for any other failure. `problemCode` could prefer another code
 * that such a reply holds.
 */
export function timeConflictsOf(error: unknown): TimeConflict[] | null {
  if (!(error instanceof ApiError) || error.status !== 409) return null;
  const { code, detail, conflicts } = (error.body ?? {}) as Record<string, unknown>;
  if (code !== 'time_conflict' && detail !== 'time_conflict') return null;
  return Array.isArray(conflicts) ? conflicts.filter(isConflict) : [];
}

/** Ola Lis · pon 3 mar, 16:00–17:00 */
export function conflictLine({ studentName, groupId, startsAt, endsAt }: TimeConflict): string {
  const name = studentName?.trim() || (groupId ? 'Zajęcia grupowe' : 'Lekcja');
  return `${name} · ${fmtDayRange(startsAt, endsAt)}`;
}

export function conflictTitle(count: number): string {
  if (count === 0) return 'Ten termin koliduje z inną lekcją.';
  return count === 1 ? 'Ten termin koliduje z lekcją:' : `Ten termin koliduje z ${count} lekcjami:`;
}
