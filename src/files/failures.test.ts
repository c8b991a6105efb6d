import { expect, test } from 'vitest';
import { ApiError } from '#/api/problems';
import { classifySendError, classifyUploadError } from './failures';

const refusal = (status: number, body: object | null = null) => new ApiError('Server says no', status, body);
/** What a person can do: try again, and send the message with it all the same. */
const ways = ({ retryable, includeOnSend }: { retryable: boolean; includeOnSend: boolean }) =>
  `${retryable ? 'again' : 'never'}${includeOnSend ? ', with the message' : ''}`;

test.each<[unknown, string, string, string]>([
  [new Error('aborted'), 'network', 'Brak połączenia. Spróbuj ponownie.', 'again, with the message'],
  [refusal(0), 'network', 'Brak połączenia. Spróbuj ponownie.', 'again, with the message'],
  [refusal(402), 'storage', 'Szkoła wykorzystała miejsce na dane.', 'again'],
  [refusal(413, { limit: 5_242_880 }), 'tooLarge', 'Plik jest za duży. Limit to 5 MB.', 'never'],
  [refusal(413), 'tooLarge', 'Plik jest za duży. Limit to 10 MB.', 'never'],
  [refusal(503), 'unavailable', 'Wysyłanie plików jest chwilowo niedostępne.', 'again'],
  [refusal(410), 'expired', 'Plik wygasł.', 'never'],
  [refusal(429), 'network', 'Za dużo żądań. Spróbuj za chwilę.', 'again, with the message'],
  [refusal(409, { code: 'attachment_corrupted' }), 'rejected', 'Plik jest uszkodzony.', 'never'],
  [refusal(404), 'rejected', 'Rozmowa nie istnieje albo nie masz do niej dostępu.', 'never'],
  [refusal(401), 'network', 'Nie udało się wysłać pliku. Spróbuj ponownie.', 'again, with the message'],
  [refusal(500), 'network', 'Nie udało się wysłać pliku. Spróbuj ponownie.', 'again, with the message'],
])('an upload that fails with %s is "%s"', (failure, kind, message, next) => {
  const classified = classifyUploadError(failure, 'IMAGE');
  expect({ ...classified, next: ways(classified) }).toMatchObject({ kind, message, next });
});

test.each<[unknown, string, string, string]>([
  [refusal(0), 'network', 'Brak połączenia. Spróbuj ponownie.', 'again, with the message'],
  [refusal(408), 'network', 'Nie udało się wysłać. Spróbuj ponownie.', 'again, with the message'],
  [refusal(410), 'rejected', 'Załącznik trzeba wysłać ponownie.', 'again, with the message'],
  [
    refusal(409, { detail: 'attachment_expired' }),
    'rejected',
    'Załącznik trzeba wysłać ponownie.',
    'again, with the message',
  ],
  [refusal(402, { code: 'storage_limit_exceeded' }), 'rejected', 'Szkoła wykorzystała miejsce na dane.', 'never'],
  [refusal(403), 'rejected', 'Nie udało się wysłać wiadomości.', 'never'],
])('a message that fails with %s is "%s"', (failure, kind, message, next) => {
  const classified = classifySendError(failure);
  expect({ ...classified, next: ways(classified) }).toMatchObject({ kind, message, next });
});
