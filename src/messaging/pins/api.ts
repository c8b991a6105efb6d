// All of these give the pins as they stand afterwards, in the order in which they show.

import { appClient, call } from '#/api/client';
import type { Reply } from '#/api/requests/http';
import { toMessage, type MessageReply } from '../messages/api';
import type { Message } from '../messages/types';

const PINS = '/conversations/{conversationId}/pins';
const PIN = '/conversations/{conversationId}/messages/{messageId}/pin';

const pinsOf = async (reply: Promise<Reply>): Promise<Message[]> =>
  (await call<{ items: MessageReply[] }>(reply)).items.map(toMessage);

export const listPins = (conversationId: string) =>
  pinsOf(appClient().GET(PINS, { params: { path: { conversationId } } }));

export const reorderPins = (conversationId: string, messageIds: string[]) =>
  pinsOf(appClient().PUT(PINS, { params: { path: { conversationId } }, body: { messageIds } }));

export const pinMessage = (conversationId: string, messageId: string) =>
  pinsOf(appClient().POST(PIN, { params: { path: { conversationId, messageId } } }));

export const unpinMessage = (conversationId: string, messageId: string) =>
  pinsOf(appClient().DELETE(PIN, { params: { path: { conversationId, messageId } } }));
