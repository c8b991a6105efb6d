import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { listNotifications, markAllRead, markRead } from '../api';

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
