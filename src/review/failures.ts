import { statusOf } from '#/api/problems';

const OTHER_TEXT = 'Nie udało się zapisać. Spróbuj ponownie.';

/** A colleague has graded the hand-in, or the student has changed it. */
export const TAKEN_TEXT = 'Ta praca została już oceniona albo zmieniona. Odśwież listę.';

/** Why a review was not stored, by the status of the reply; without one there was no reply. */
function reviewErrorText(status: number): string {
  if (status === 0) return 'Brak połączenia. Spróbuj ponownie.';
  if (status === 409) return TAKEN_TEXT;
  if (status === 403 || status === 404) return 'Ta praca nie jest już dostępna.';
  if (status === 400 || status === 422) return 'Sprawdź punkty i komentarz.';
  return status >= 500 ? 'Serwer nie odpowiada. Spróbuj za chwilę.' : OTHER_TEXT;
}

export const gradingFailed = (failure: unknown) => reviewErrorText(statusOf(failure));

/** A report has no points to check. */
export function reportReviewFailed(failure: unknown): string {
  const status = statusOf(failure);
  return status === 400 || status === 422 ? OTHER_TEXT : reviewErrorText(status);
}
