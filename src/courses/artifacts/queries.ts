import { queryOptions, useMutation, useQuery, useQueryClient, type QueryClient } from '@tanstack/react-query';
import { useKeyedMutation, leavesDoubt } from '#/api/kept-key';
import { ROOT } from '#/api/keys';
import { approveArtifact, composeDailyBrief, fetchAiArtifacts, fetchDailyBrief, rejectArtifact } from './api';
import type { AiArtifact, ArtifactFilter } from './types';

export const artifactsQuery = (filter: ArtifactFilter, enabled = true) =>
  queryOptions({
    queryKey: [ROOT.aiArtifacts, filter],
    queryFn: () => fetchAiArtifacts(filter),
    staleTime: 60_000,
    enabled,
  });

export const useAiArtifacts = (filter: ArtifactFilter, enabled = true) => useQuery(artifactsQuery(filter, enabled));

// Waited for, so that a decided text has left the list when its button stops being busy.
const refresh = (client: QueryClient) => client.invalidateQueries({ queryKey: [ROOT.aiArtifacts] });

/** Where the reply was lost, or a colleague was faster, the text may stand as decided all the same. */
const orAsDecided = (id: string, isDecided: (now: AiArtifact) => boolean) => async (failure: unknown) => {
  const all = leavesDoubt(failure) ? await fetchAiArtifacts().catch(() => []) : [];
  const now = all.find((one) => one.id === id);
  if (now && isDecided(now)) return now;
  throw failure;
};

export const useArtifactActions = () => ({
  approve: useKeyedMutation(
    (id: string, key) => approveArtifact(id, key).catch(orAsDecided(id, ({ status }) => status === 'PUBLISHED')),
    refresh,
    refresh,
  ),
  reject: useKeyedMutation(
    ({ id, note }: { id: string; note: string }, key) =>
      rejectArtifact(id, note, key).catch(
        orAsDecided(id, (now) => now.reviewStatus === 'REJECTED' && now.reviewNote === note),
      ),
    refresh,
    refresh,
  ),
});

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
