// Reports of messages to the school's administration.

import { appClient, call, idem } from '#/api/client';
import { statusOf, problemCode } from '#/api/problems';
import { messagingErrorMessage } from '#/api/refusals';
import type { Message } from '#/messaging/messages/types';
import { isLocalMessage } from '#/messaging/outbox/outgoing';

/**
 * The details field is optional because buildReportBody leaves it out when nothing was typed.
 */
export type MessageReportBody = { reason: 'HARASSMENT' | 'SPAM' | 'INAPPROPRIATE' | 'OTHER'; details?: string };
export type ReportReason = MessageReportBody['reason'];

export const REPORT_REASONS: readonly { id: ReportReason; label: string }[] = [
  { id: 'HARASSMENT', label: 'Nękanie lub obraźliwe treści' },
  { id: 'SPAM', label: 'Spam lub oszustwo' },
  { id: 'INAPPROPRIATE', label: 'Nieodpowiednie treści' },
  { id: 'OTHER', label: 'Inne' },
];

/**
 * Counted in UTF-16 code units, since buildReportBody applies it with slice.
 */
export const REPORT_DETAILS_MAX = 500;
export const REPORT_SENT_TEXT = 'Zgłoszenie wysłane. Administracja szkoły je sprawdzi.';
const REPORT_ALREADY_TEXT = 'To zgłoszenie już wysłano.';

/**
 * Trims before cutting, so blanks at the front do not use up the limit: 10 spaces followed by 495
 * letters keep all 495 letters, while 510 letters are cut to 500.
 */
export function buildReportBody(reason: ReportReason, text = ''): MessageReportBody {
  const details = text.trim().slice(0, REPORT_DETAILS_MAX);
  // Spreading an empty string adds no keys, so a report with blank text carries no details field
  // instead of an empty one.
  return { reason, ...(details && { details }) };
}

/**
 * Nothing is caught here; reportErrorOutcome is what turns a failure into a text.
 */
export const reportMessage = (conversationId: string, messageId: string, body: MessageReportBody, reportKey?: string) =>
  call<void>(
    appClient().POST('/conversations/{conversationId}/messages/{messageId}/report', {
      params: { path: { conversationId, messageId }, header: idem(reportKey) },
      body,
    }),
  );

/** Only what somebody else has written. */
export const canReportMessage = (message: Message, myId: string | undefined) =>
  !isLocalMessage(message) && message.senderId !== 'me' && Boolean(myId) && message.senderId !== myId;

export type ReportOutcome = { kind: 'sent' | 'error'; text: string };

/** What a failed report means. If the message was reported before, that is as good as sent. */
export function reportErrorOutcome(failure: unknown): ReportOutcome {
  const code = problemCode(failure);
  // The status is looked at only when the failure has no problem code. A 404 or 409 that comes
  // with some other code therefore skips both branches below and gets its text from
  // messagingErrorMessage.
  const status = code ? null : statusOf(failure);
  if (code === 'already_reported' || status === 409) return { kind: 'sent', text: REPORT_ALREADY_TEXT };
  if (status === 404) return { kind: 'error', text: 'Wiadomość już nie istnieje.' };
  const text = messagingErrorMessage(failure, 'Nie udało się wysłać zgłoszenia. Spróbuj ponownie.');
  return { kind: 'error', text };
}
