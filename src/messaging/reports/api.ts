import { appClient, call, idem } from '#/api/client';

export type MessageReportBody = { reason: 'HARASSMENT' | 'SPAM' | 'INAPPROPRIATE' | 'OTHER'; details?: string };

export const reportMessage = (conversationId: string, messageId: string, body: MessageReportBody, reportKey?: string) =>
  call<void>(
    appClient().POST('/conversations/{conversationId}/messages/{messageId}/report', {
      params: { path: { conversationId, messageId }, header: idem(reportKey) },
      body,
    }),
  );
