import { ApiError } from '#/api/problems';

const ENROLLMENT_CODES = ['enrollment_unavailable', 'course_access_unavailable'];

/** Why a programme or a part of it didn't load. `subject` is what is missing, in the genitive. */
export function curriculumErrorText(failure: unknown, subject = 'lekcji'): string {
  const { status, code = '' } = failure instanceof ApiError ? failure : { status: 0 };
  if (status === 503 && ENROLLMENT_CODES.includes(code))
    return 'Nie udało się sprawdzić Twojego zapisu na kurs. Spróbuj za chwilę.';
  if (status === 403) return 'Nie masz dostępu do tego kursu.';
  if (status >= 500) return `Serwer nie odpowiada — nie udało się pobrać ${subject}. Spróbuj za chwilę.`;
  return `Nie udało się pobrać ${subject}. Sprawdź internet i spróbuj ponownie.`;
}
