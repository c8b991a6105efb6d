import { useQuery } from '@tanstack/react-query';
import { appClient, call } from '../../api/client';
import { ROOT } from '../../api/keys';

export const useUnreadMessages = (enabled = true) =>
  useQuery({
    queryKey: [ROOT.conversations, 'unread'],
    queryFn: () => call<{ count: number }>(appClient().GET('/conversations/unread-count')),
    refetchInterval: 30_000,
    enabled,
  });
