// Turns any failure into one Polish sentence. Where a subject has words of its own they come first: those of messages
// and files stand in refusals.ts, others in a feature's failures.ts.

import {
  ApiError,
  hadNoReply,
  isNetworkError,
  isRecord,
  STORAGE_LIMIT_CODE,
  TRANSCRIPT_EXPIRED_CODE,
} from './problems';

export const NETWORK_MESSAGE = 'Brak połączenia. Spróbuj ponownie.';
export const SERVER_MESSAGE = 'Serwer jest chwilowo niedostępny. Spróbuj za chwilę.';
export const TIMEOUT_MESSAGE = 'Serwer nie odpowiedział na czas. Spróbuj ponownie.';
export const SESSION_EXPIRED_MESSAGE = 'Sesja wygasła. Zaloguj się ponownie.';
export const FORBIDDEN_MESSAGE = 'Nie masz uprawnień do tej czynności.';
export const NOT_FOUND_MESSAGE = 'Nie znaleziono — mogło zostać usunięte.';
export const RATE_LIMIT_MESSAGE = 'Za dużo prób w krótkim czasie. Spróbuj za chwilę.';
export const OUTDATED_MESSAGE = 'Ta wersja aplikacji jest za stara. Zaktualizuj aplikację.';

const NETWORK_ADVICE = 'Sprawdź internet i spróbuj ponownie.';
/** What a form says when it was sent without a connection. */
export const NETWORK_TEXT = `Brak połączenia z serwerem. ${NETWORK_ADVICE}`;

// Letters with diacritics belong to words: "Za późno" holds no English "no".
const LETTER = 'A-Za-z0-9_ąćęłńóśźżĄĆĘŁŃÓŚŹŻ';
const wordOf = (words: string) => new RegExp(`(?<![${LETTER}])(?:${words})(?![${LETTER}])`, 'i');

const ENGLISH = wordOf(
  "the|is|was|not|no|failed|failure|error|invalid|request|must|cannot|can't|found|unauthori[sz]ed|forbidden|internal|bad|gateway|exception|null|undefined|missing|required|expected|allowed|denied|unavailable|service|timeout|conflict|too many",
);
const POLISH = wordOf(
  'nie|jest|lub|oraz|ma|dla|do|na|w|z|ze|od|po|przez|tej|ten|to|tego|brak|za|zbyt|wersja|konto|plik|kurs|lekcja|lekcji|termin',
);
const DIACRITIC = /[ąćęłńóśźż]/i;
const CODE = /^(?:HTTP \d+|[a-z][a-z0-9_.]*|[A-Z][A-Z0-9_]+)$/;

/** Whether a service's text reads as a sentence meant for the user. */
export function isUserFacingText(text: string | null | undefined): boolean {
  const trimmed = text?.trim() ?? '';
  if (trimmed.length < 3 || trimmed.length > 300) return false;
  if (CODE.test(trimmed) || ENGLISH.test(trimmed)) return false;
  return DIACRITIC.test(trimmed) || POLISH.test(trimmed);
}

function statusMessage(status: number): string | null {
  if (status === 401) return SESSION_EXPIRED_MESSAGE;
  if (status === 403) return FORBIDDEN_MESSAGE;
  if (status === 404 || status === 410) return NOT_FOUND_MESSAGE;
  if (status === 408 || status === 504) return TIMEOUT_MESSAGE;
  if (status === 426) return OUTDATED_MESSAGE;
  if (status === 429) return RATE_LIMIT_MESSAGE;
  return status >= 500 ? SERVER_MESSAGE : null;
}

export function errorMessage(failure: unknown, fallback: string): string {
  if (!(failure instanceof ApiError)) return isNetworkError(failure) ? NETWORK_MESSAGE : fallback;
  if (failure.status < 500 && isUserFacingText(failure.message)) return failure.message;
  return statusMessage(failure.status) ?? fallback;
}

/** For a write: where no reply came, a sentence that only names the failure says also what one can do. */
export const withAdvice = (text: string, failure: unknown): string =>
  hadNoReply(failure) && !/spróbuj/i.test(text) ? `${text} ${NETWORK_ADVICE}` : text;

/** An `ApiError` for a reply that did not pass through the REST client, such as an upload's. */
export function toApiError(status: number, body: unknown): ApiError {
  return new ApiError(messageFor(status, body), status, body);
}

function messageFor(status: number, body: unknown): string {
  if (status === 413) return 'Plik jest za duży.';
  if (isRecord(body)) {
    const code = typeof body.code === 'string' ? body.code.toLowerCase() : '';
    if (status === 402 && code === STORAGE_LIMIT_CODE) return 'Brak miejsca na pliki w planie szkoły.';
    if (code === TRANSCRIPT_EXPIRED_CODE)
      return typeof body.detail === 'string' && body.detail.trim()
        ? body.detail
        : 'Transkrypcja tej lekcji została już usunięta — bez zleconego podsumowania przechowujemy ją 30 dni. Podsumowanie nie może już powstać.';
    if ('message' in body) return String(body.message);
  }
  return `HTTP ${status}`;
}
