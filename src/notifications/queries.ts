import { useQuery } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { getUnreadCount } from './api';

const POLL_MS = 30_000;

export const useUnreadNotifications = (polls = true) =>
  useQuery({
    queryKey: [ROOT.notifications, 'unread-count'],
    queryFn: getUnreadCount,
    refetchInterval: polls && POLL_MS,
  });
