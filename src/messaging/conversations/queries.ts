import { useQuery, useQueryClient } from '@tanstack/react-query';
import { counterpartsKey, detailKey, listKey, unreadKey } from '../keys';
import { getConversation, getUnreadMessagesCount, listConversations, listCounterparts } from './api';
import type { Conversation } from './types';

const POLL_MS = 30_000;

/** A poll of 0 leaves it at the first fetch. */
export const useConversations = (enabled = true, pollMs = POLL_MS) =>
  useQuery({ queryKey: listKey, queryFn: listConversations, refetchInterval: pollMs, enabled });

/** At first as the list has it, so that its screen knows at once what it is. */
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
