import { useQuery } from '@tanstack/react-query';
import type { Audience } from '../conversations/types';
import { membersKey } from '../keys';
import { listCandidates, listMembers } from './api';

export const useMembers = (conversationId: string, enabled: boolean) =>
  useQuery({
    queryKey: membersKey(conversationId),
    queryFn: () => listMembers(conversationId),
    staleTime: 60_000,
    enabled: enabled && conversationId !== '',
  });

export const useCandidates = (audience: Audience, enabled: boolean, courseId?: string) =>
  useQuery({
    queryKey: ['messaging-candidates', audience, courseId ?? null],
    queryFn: () => listCandidates(audience, courseId),
    staleTime: 300_000,
    enabled,
  });
