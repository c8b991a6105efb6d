import { useQuery } from '@tanstack/react-query';
import { pinsKey } from '../keys';
import { listPins } from './api';

export const usePins = (conversationId: string, enabled: boolean) =>
  useQuery({
    queryKey: pinsKey(conversationId),
    queryFn: () => listPins(conversationId),
    staleTime: 30_000,
    enabled: enabled && conversationId !== '',
  });
