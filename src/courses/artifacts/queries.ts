import { queryOptions, useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { approveArtifact, composeDailyBrief, fetchAiArtifacts, fetchDailyBrief, rejectArtifact } from './api';
import type { ArtifactFilter } from './types';

export const artifactsQuery = (filter: ArtifactFilter, enabled = true) =>
  queryOptions({
    queryKey: [ROOT.aiArtifacts, filter],
    queryFn: () => fetchAiArtifacts(filter),
    staleTime: 60_000,
    enabled,
  });

export const useAiArtifacts = (filter: ArtifactFilter, enabled = true) => useQuery(artifactsQuery(filter, enabled));

export function useArtifactActions() {
  const client = useQueryClient();
  // Waited for, so that an answered text has left the list when its button stops being busy.
  const onSuccess = () => client.invalidateQueries({ queryKey: [ROOT.aiArtifacts] });
  return {
    approve: useMutation({ mutationFn: (id: string) => approveArtifact(id), onSuccess }),
    reject: useMutation({
      mutationFn: ({ id, note }: { id: string; note: string }) => rejectArtifact(id, note),
      onSuccess,
    }),
  };
}

/** What a teacher should know of a student before their lesson. */
export const useStudentBrief = (studentId: string | null | undefined) =>
  useQuery({
    queryKey: [ROOT.aiArtifacts, 'brief', studentId],
    queryFn: async () => {
      const briefs = await fetchAiArtifacts({
        audience: 'TEACHER',
        studentId: studentId ?? undefined,
        type: 'PRE_LESSON_BRIEF',
      });
      return briefs[0] ?? null;
    },
    staleTime: 120_000,
    enabled: Boolean(studentId),
  });

const briefKey = (date: string) => [ROOT.dailyBrief, date];

export const useDailyBrief = (date: string, enabled = true) =>
  useQuery({ queryKey: briefKey(date), queryFn: () => fetchDailyBrief(date), staleTime: 300_000, enabled });

export function useComposeDailyBrief() {
  const client = useQueryClient();
  return useMutation({
    mutationFn: ({ date, force }: { date: string; force?: boolean }) => composeDailyBrief(date, force),
    onSuccess: (brief) => void client.setQueryData(briefKey(brief.date), brief),
  });
}
