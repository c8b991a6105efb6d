import { useMutation, useQuery, useQueryClient, type QueryClient } from '@tanstack/react-query';
import { appClient, call, callList, idem } from '#/api/client';
import { readJointly, type Root } from '#/api/joint-read';
import { ROOT } from '#/api/keys';
import { type Query } from '#/api/requests/http';
import { invalidateScheduling } from '#/scheduling/writing/write';
import { affectsAiCredits, affectsPractice, affectsSchedule } from './rules';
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
  const sent = await callList<SentNotification>(appClient().GET('/notifications', { params: { query } }));
  return sent.map((item) => ({
    ...item,
    subject: item.subject ?? '',
    body: item.body ?? '',
    data: textData(item.data),
  }));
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

const SHOWN = 50;

export const useNotifications = () =>
  useQuery({ queryKey: [ROOT.notifications, 'list'], queryFn: () => listNotifications({ limit: SHOWN }) });

export function useMarkingRead() {
  const client = useQueryClient();
  const onSuccess = () => client.invalidateQueries({ queryKey: [ROOT.notifications] });
  return {
    one: useMutation({ mutationFn: markRead, onSuccess }),
    all: useMutation({ mutationFn: markAllRead, onSuccess }),
  };
}

const POLL_MS = 30_000;

export const useUnreadNotifications = (polls = true) =>
  useQuery({
    queryKey: [ROOT.notifications, 'unread-count'],
    queryFn: getUnreadCount,
    refetchInterval: polls && POLL_MS,
  });

/** Reads again what a notification of this type tells of. */
export function refreshFor(type: string, cache: QueryClient) {
  const refresh = (root: Root) => readJointly(root, () => void cache.invalidateQueries({ queryKey: [root] }));
  refresh(ROOT.notifications);
  if (affectsSchedule(type)) invalidateScheduling(cache);
  if (type === 'AI_SUMMARY_READY') refresh(ROOT.aiArtifacts);
  if (affectsAiCredits(type)) refresh(ROOT.aiCredits);
  if (type === 'MESSAGE_RECEIVED') refresh(ROOT.conversations);
  if (affectsPractice(type)) refresh(ROOT.practice);
}
