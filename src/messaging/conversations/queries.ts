import { useQuery, useQueryClient } from '@tanstack/react-query';
import { appClient, call, callList, callPage, idem } from '#/api/client';
import { statusOf } from '#/api/problems';
import { allPages } from '#/api/requests/pages';
import { counterpartsKey, detailKey, listKey, unreadKey } from '../keys';
import type { Conversation, Counterpart } from './types';

const PAGE_SIZE = 100;

const ofId = (conversationId: string) => ({ path: { conversationId } });

export const listConversations = () =>
  allPages((cursor) =>
    callPage<Conversation>(appClient().GET('/conversations', { params: { query: { limit: PAGE_SIZE, cursor } } })),
  );

export const getConversation = (conversationId: string) =>
  call<Conversation>(appClient().GET('/conversations/{conversationId}', { params: ofId(conversationId) }));

/** The conversation is no longer there for this person, whatever was read of it before. */
export const isGone = (failure: unknown) => [403, 404, 410].includes(statusOf(failure));

/** Gives the conversation with one person, and creates it if there was none. */
export const openConversation = (counterpartId: string) =>
  call<Conversation>(appClient().POST('/conversations', { body: { counterpartId } }));

export const updateConversation = (
  conversationId: string,
  change: { title: string } | { archived: boolean },
  key?: string,
) =>
  call<Conversation>(
    appClient().PATCH('/conversations/{conversationId}', {
      params: { ...ofId(conversationId), header: idem(key) },
      body: change,
    }),
  );

export const setConversationMuted = (conversationId: string, muted: boolean) =>
  call<void>(
    appClient().POST('/conversations/{conversationId}/mute', { params: ofId(conversationId), body: { muted } }),
  );

export const markConversationRead = (conversationId: string) =>
  call<void>(appClient().POST('/conversations/{conversationId}/read', { params: ofId(conversationId) }));

export const getUnreadMessagesCount = () => call<{ count: number }>(appClient().GET('/conversations/unread-count'));

export const listCounterparts = () => callList<Counterpart>(appClient().GET('/conversations/counterparts'));

const POLL_MS = 30_000;

/** With a `pollMs` of 0 there is no polling. */
export const useConversations = (enabled = true, pollMs = POLL_MS) =>
  useQuery({ queryKey: listKey, queryFn: listConversations, refetchInterval: pollMs, enabled });

/** Starts with what the list knows of it, so that the screen has its title at once. */
export function useConversation(conversationId: string) {
  const client = useQueryClient();
  return useQuery({
    queryKey: detailKey(conversationId),
    queryFn: () => getConversation(conversationId),
    initialData: () => client.getQueryData<Conversation[]>(listKey)?.find(({ id }) => id === conversationId),
    initialDataUpdatedAt: () => client.getQueryState(listKey)?.dataUpdatedAt,
    enabled: conversationId !== '',
  });
}

export const useUnreadMessages = (enabled = true) =>
  useQuery({ queryKey: unreadKey, queryFn: getUnreadMessagesCount, refetchInterval: POLL_MS, enabled });

export const useCounterparts = (enabled = true) =>
  useQuery({ queryKey: counterpartsKey, queryFn: listCounterparts, staleTime: 60_000, enabled });
