import { useRouter } from 'expo-router';
import { useUnreadNotifications } from '../queries';
import { IconButton } from '../../ui';

export function NotificationBell() {
  const router = useRouter();
  const unread = useUnreadNotifications().data?.count ?? 0;
  return (
    <IconButton icon="bell" label="Powiadomienia" dot={unread > 0} onPress={() => router.navigate('/notifications')} />
  );
}
