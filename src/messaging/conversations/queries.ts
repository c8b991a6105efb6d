import { useQuery } from '@tanstack/react-query';
import { counterpartsKey, detailKey, listKey, unreadKey } from '../keys';
import { getConversation, getUnreadMessagesCount, listConversations, listCounterparts } from './api';

const POLL_MS = 30_000;

/** A poll of 0 leaves it at the first fetch. */
export const useConversations = (enabled = true, pollMs = POLL_MS) =>
  useQuery({ queryKey: listKey, queryFn: listConversations, refetchInterval: pollMs, enabled });

export const useConversation = (conversationId: string) =>
  useQuery({
    queryKey: detailKey(conversationId),
    queryFn: () => getConversation(conversationId),
    enabled: conversationId !== '',
  });

export const useUnreadMessages = (enabled = true) =>
  useQuery({ queryKey: unreadKey, queryFn: getUnreadMessagesCount, refetchInterval: POLL_MS, enabled });

export const useCounterparts = (enabled = true) =>
  useQuery({ queryKey: counterpartsKey, queryFn: listCounterparts, staleTime: 60_000, enabled });
