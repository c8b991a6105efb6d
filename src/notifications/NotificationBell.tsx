import { useRouter } from 'expo-router';
import { IconButton } from '#/ui';
import { useUnreadNotifications } from './queries';

type Props = {
  /** Keeps asking whether something new has come. */
  polls?: boolean;
};

export function NotificationBell({ polls }: Props) {
  const router = useRouter();
  const unread = useUnreadNotifications(polls).data?.count ?? 0;
  return (
    <IconButton icon="bell" label="Powiadomienia" dot={unread > 0} onPress={() => router.dismissTo('/notifications')} />
  );
}
