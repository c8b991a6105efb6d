// The cache keys of conversations. Live events, pushes and sent messages refresh everything under the root.

import { ROOT } from '#/api/keys';

export const CONVERSATIONS_KEY = [ROOT.conversations] as const;

export const listKey = [ROOT.conversations, 'list'] as const;
export const unreadKey = [ROOT.conversations, 'unread'] as const;
export const counterpartsKey = [ROOT.conversations, 'counterparts'] as const;
export const detailKey = (conversationId: string) => [ROOT.conversations, 'detail', conversationId] as const;
/** The newest page of a conversation. */
export const messagesKey = (conversationId: string) => [ROOT.conversations, 'messages', conversationId] as const;
export const olderKey = (conversationId: string) => [ROOT.conversations, 'older', conversationId] as const;
export const pinsKey = (conversationId: string) => [ROOT.conversations, 'pins', conversationId] as const;
export const membersKey = (conversationId: string) => [ROOT.conversations, 'members', conversationId] as const;
export const readsKey = (conversationId: string, messageId: string) =>
  [ROOT.conversations, 'reads', conversationId, messageId] as const;
