import { useQuery } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { ROOT } from '#/api/keys';
import { IconButton } from '#/ui';
import { getUnreadCount } from '../api';

const POLL_MS = 30_000;

const useUnreadNotifications = (polls = true) =>
  useQuery({
    queryKey: [ROOT.notifications, 'unread-count'],
    queryFn: getUnreadCount,
    refetchInterval: polls && POLL_MS,
  });

type Props = {
  /** Asks again and again for what has come. */
  polls?: boolean;
};

export function NotificationBell({ polls }: Props) {
  const router = useRouter();
  const unread = useUnreadNotifications(polls).data?.count ?? 0;
  return (
    <IconButton icon="bell" label="Powiadomienia" dot={unread > 0} onPress={() => router.dismissTo('/notifications')} />
  );
}
