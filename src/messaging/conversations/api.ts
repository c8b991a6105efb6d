import { appClient, call } from '#/api/client';
import { allPages, type Page } from '#/api/requests/pages';
import type { Conversation, Counterpart } from './types';

const PAGE_SIZE = 100;

const ofId = (conversationId: string) => ({ path: { conversationId } });

export const listConversations = () =>
  allPages((cursor) =>
    call<Page<Conversation>>(appClient().GET('/conversations', { params: { query: { limit: PAGE_SIZE, cursor } } })),
  );

export const getConversation = (conversationId: string) =>
  call<Conversation>(appClient().GET('/conversations/{conversationId}', { params: ofId(conversationId) }));

/** The conversation with one person, made now if there was none. */
export const openConversation = (counterpartId: string) =>
  call<Conversation>(appClient().POST('/conversations', { body: { counterpartId } }));

export const updateConversation = (conversationId: string, change: { title: string } | { archived: boolean }) =>
  call<Conversation>(
    appClient().PATCH('/conversations/{conversationId}', { params: ofId(conversationId), body: change }),
  );

export const setConversationMuted = (conversationId: string, muted: boolean) =>
  call<void>(
    appClient().POST('/conversations/{conversationId}/mute', { params: ofId(conversationId), body: { muted } }),
  );

export const markConversationRead = (conversationId: string) =>
  call<void>(appClient().POST('/conversations/{conversationId}/read', { params: ofId(conversationId) }));

export const getUnreadMessagesCount = () => call<{ count: number }>(appClient().GET('/conversations/unread-count'));

export const listCounterparts = async () =>
  (await call<Page<Counterpart>>(appClient().GET('/conversations/counterparts'))).items;
