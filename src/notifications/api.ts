import { appClient, call, idem } from '#/api/client';
import type { Query } from '#/api/requests/http';
import type { NotificationItem, UnreadNotificationsCount } from './types';

/** Keeps the texts and numbers of a notification's data, as texts. */
export const textData = (data: Record<string, unknown> | null | undefined): Record<string, string> =>
  Object.fromEntries(
    Object.entries(data ?? {}).flatMap(([key, value]) =>
      typeof value === 'string' || typeof value === 'number' ? [[key, String(value)]] : [],
    ),
  );

type SentNotification = Omit<NotificationItem, 'data'> & { data?: Record<string, unknown> | null };

export async function listNotifications(query: Query = {}): Promise<NotificationItem[]> {
  const { items } = await call<{ items: SentNotification[] }>(appClient().GET('/notifications', { params: { query } }));
  return items.map((item) => ({ ...item, data: textData(item.data) }));
}

export async function getUnreadCount(): Promise<UnreadNotificationsCount> {
  const { unread } = await call<{ unread: number }>(appClient().GET('/notifications/unread-count'));
  return { count: unread };
}

export async function markRead(notificationId: string): Promise<void> {
  await call(appClient().POST('/notifications/{notificationId}/read', { params: { path: { notificationId } } }));
}

export async function markAllRead(): Promise<void> {
  await call(appClient().POST('/notifications/read-all', { params: { header: idem() } }));
}
