import { useRouter } from 'expo-router';
import { IconButton } from '#/ui';
import { useUnreadNotifications } from '../queries';

export function NotificationBell() {
  const router = useRouter();
  const unread = useUnreadNotifications().data?.count ?? 0;
  return (
    <IconButton icon="bell" label="Powiadomienia" dot={unread > 0} onPress={() => router.dismissTo('/notifications')} />
  );
}
