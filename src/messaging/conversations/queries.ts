import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { appClient, call } from '../../api/client';
import { ROOT } from '../../api/keys';
import { openConversation } from './api';

export const useUnreadMessages = (enabled = true) =>
  useQuery({
    queryKey: [ROOT.conversations, 'unread'],
    queryFn: () => call<{ count: number }>(appClient().GET('/conversations/unread-count')),
    refetchInterval: 30_000,
    enabled,
  });

export function useMessagingActions() {
  const client = useQueryClient();
  const refresh = () => void client.invalidateQueries({ queryKey: [ROOT.conversations] });
  return { open: useMutation({ mutationFn: openConversation, onSuccess: refresh }) };
}
