import { ApiError } from '../../api/problems';
import { isLocalMessage } from '../conversations/rules';
import { messagingErrorMessage, problemCode } from '../errors';
import type { Message } from '../messages/types';
import type { MessageReportBody } from './api';

export type ReportReason = MessageReportBody['reason'];

export const REPORT_REASONS: readonly { id: ReportReason; label: string }[] = [
  { id: 'HARASSMENT', label: 'Nękanie lub obraźliwe treści' },
  { id: 'SPAM', label: 'Spam lub oszustwo' },
  { id: 'INAPPROPRIATE', label: 'Nieodpowiednie treści' },
  { id: 'OTHER', label: 'Inne' },
];

export const REPORT_DETAILS_MAX = 500;
export const REPORT_SENT_TEXT = 'Zgłoszenie wysłane. Administracja szkoły je sprawdzi.';
export const REPORT_ALREADY_TEXT = 'To zgłoszenie już wysłano.';

export function buildReportBody(reason: ReportReason, text = ''): MessageReportBody {
  const details = text.trim().slice(0, REPORT_DETAILS_MAX);
  return { reason, ...(details && { details }) };
}

/** Only what somebody else has written. */
export const canReportMessage = (message: Message, myId: string | undefined) =>
  !isLocalMessage(message) && message.senderId !== 'me' && Boolean(myId) && message.senderId !== myId;

/** The status of a refusal without a code of its own. */
const bareStatus = (failure: unknown) => (failure instanceof ApiError && !problemCode(failure) ? failure.status : null);

/** The message was reported before. */
export const isReportedAlready = (failure: unknown) =>
  problemCode(failure) === 'already_reported' || bareStatus(failure) === 409;

export const reportErrorText = (failure: unknown): string =>
  bareStatus(failure) === 404
    ? 'Wiadomość już nie istnieje.'
    : messagingErrorMessage(failure, 'Nie udało się wysłać zgłoszenia. Spróbuj ponownie.');
