import { useQuery } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { getUnreadCount } from './api';

export const useUnreadNotifications = () =>
  useQuery({ queryKey: [ROOT.notifications, 'unread-count'], queryFn: getUnreadCount, refetchInterval: 30_000 });
