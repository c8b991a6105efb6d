// The pins of a conversation. Each call gives them as they stand afterwards, in the order in which they show.

import { useQuery } from '@tanstack/react-query';
import { appClient, callList } from '#/api/client';
import { type Reply } from '#/api/requests/http';
import { pinsKey } from '../keys';
import { toMessage, type MessageReply } from '../messages/queries';
import type { Message } from '../messages/types';

const PINS = '/conversations/{conversationId}/pins';
const PIN = '/conversations/{conversationId}/messages/{messageId}/pin';

const pinsOf = async (reply: Promise<Reply>): Promise<Message[]> =>
  (await callList<MessageReply>(reply)).map(toMessage);

export const listPins = (conversationId: string) =>
  pinsOf(appClient().GET(PINS, { params: { path: { conversationId } } }));

export const reorderPins = (conversationId: string, messageIds: string[]) =>
  pinsOf(appClient().PUT(PINS, { params: { path: { conversationId } }, body: { messageIds } }));

export const pinMessage = (conversationId: string, messageId: string) =>
  pinsOf(appClient().POST(PIN, { params: { path: { conversationId, messageId } } }));

export const unpinMessage = (conversationId: string, messageId: string) =>
  pinsOf(appClient().DELETE(PIN, { params: { path: { conversationId, messageId } } }));

export const usePins = (conversationId: string, enabled: boolean) =>
  useQuery({
    queryKey: pinsKey(conversationId),
    queryFn: () => listPins(conversationId),
    staleTime: 30_000,
    enabled: enabled && conversationId !== '',
  });
