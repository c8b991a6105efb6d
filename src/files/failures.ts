// Why a file was not sent, and what a person can do about it.

import { NETWORK_MESSAGE } from '#/api/error-text';
import { ApiError, problemCode } from '#/api/problems';
import { messagingErrorMessage } from '#/api/refusals';
import { MAX_FILE_BYTES, MAX_IMAGE_BYTES, type AttachmentKind } from './mime';
import { formatBytes } from './texts';

export type UploadFailure = {
  kind: 'network' | 'storage' | 'tooLarge' | 'unavailable' | 'expired' | 'rejected';
  /** Shown to the person. */
  message: string;
  retryable: boolean;
  /** The message can still be sent: it uploads the file again. */
  includeOnSend: boolean;
};

const STORAGE_BANNER_ADMIN = 'Szkoła wykorzystała miejsce na dane. Zwolnij miejsce, usuwając stare pliki.';
const STORAGE_BANNER_MEMBER = 'Szkoła wykorzystała miejsce na dane. Pliki są chwilowo zablokowane.';
const UNAVAILABLE_MESSAGE = 'Wysyłanie plików jest chwilowo niedostępne.';

const STORAGE_FULL = 'Szkoła wykorzystała miejsce na dane.';
const TOO_MANY_REQUESTS = 'Za dużo żądań. Spróbuj za chwilę.';
export const NOT_SENT = 'Nie udało się wysłać pliku.';

/** With these codes the service can't use an uploaded file any more: it must be uploaded again. */
const INVALID_ATTACHMENT_CODES = new Set([
  'attachment_not_found',
  'attachment_expired',
  'attachment_not_owned',
  'attachment_conversation_mismatch',
]);

const temporary = (message: string): UploadFailure => ({
  kind: 'network',
  message,
  retryable: true,
  includeOnSend: true,
});

export const finalFailure = (kind: UploadFailure['kind'], message: string): UploadFailure => ({
  kind,
  message,
  retryable: false,
  includeOnSend: false,
});

/** The file was deleted from the device before it was sent. The upload itself reports that as a lost connection. */
export const FILE_GONE = finalFailure('rejected', NOT_SENT);

/** Whether the service replied at all. */
export const hasReply = (failure: unknown): failure is ApiError => failure instanceof ApiError && failure.status !== 0;

function tooLargeMessage(limit: number | undefined, kind: AttachmentKind): string {
  const usual = kind === 'IMAGE' ? MAX_IMAGE_BYTES : MAX_FILE_BYTES;
  return `Plik jest za duży. Limit to ${formatBytes(limit && limit > 0 ? limit : usual)}.`;
}

export function classifyUploadError(failure: unknown, kind: AttachmentKind): UploadFailure {
  if (!hasReply(failure)) return temporary(NETWORK_MESSAGE);
  const { status, limit } = failure;
  if (status === 402) return { ...finalFailure('storage', STORAGE_FULL), retryable: true };
  if (status === 413) return finalFailure('tooLarge', tooLargeMessage(limit, kind));
  if (status === 503) return { ...finalFailure('unavailable', UNAVAILABLE_MESSAGE), retryable: true };
  if (status === 410) return finalFailure('expired', 'Plik wygasł.');
  if (status === 429) return temporary(TOO_MANY_REQUESTS);
  const isRefused = status >= 400 && status < 500 && status !== 401 && status !== 408;
  if (isRefused) return finalFailure('rejected', messagingErrorMessage(failure, NOT_SENT));
  return temporary(`${NOT_SENT} Spróbuj ponownie.`);
}

export const isAttachmentIdInvalid = (failure: unknown): boolean =>
  failure instanceof ApiError && (failure.status === 410 || INVALID_ATTACHMENT_CODES.has(problemCode(failure) ?? ''));

/** Why a message with its uploaded files was not sent. */
export function classifySendError(failure: unknown): UploadFailure {
  if (!hasReply(failure)) return temporary(NETWORK_MESSAGE);
  const { status } = failure;
  if (status === 429) return temporary(TOO_MANY_REQUESTS);
  if (status >= 500 || status === 401 || status === 408) return temporary('Nie udało się wysłać. Spróbuj ponownie.');
  if (isAttachmentIdInvalid(failure)) return { ...temporary('Załącznik trzeba wysłać ponownie.'), kind: 'rejected' };
  return finalFailure('rejected', messagingErrorMessage(failure, 'Nie udało się wysłać wiadomości.'));
}

export const storageBannerText = (isAdmin: boolean): string => (isAdmin ? STORAGE_BANNER_ADMIN : STORAGE_BANNER_MEMBER);
