/*
 * Builds test messages whose time follows the digits of their id: 'm7' is sent at .007 seconds.
 */
import type { Message } from './messages/types';

export const message = (id: string, fields: Partial<Message> = {}): Message => ({
  id,
  conversationId: 'c',
  senderId: 'u',
  body: id,
  sessionId: null,
  sentAt: `2027-03-01T12:00:00.${id.replace(/\D/g, '').padStart(3, '0')}Z`,
  ...fields,
});
