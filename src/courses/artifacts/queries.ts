import { queryOptions, useQuery, type QueryClient } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { useKeyedMutation } from '#/api/send-once';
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

const PENDING: ArtifactFilter = { audience: 'STUDENT', reviewStatus: 'PENDING_REVIEW' };

/** What AI wrote for students and a teacher has yet to approve. */
export const usePendingSummaries = (enabled = true) => useAiArtifacts(PENDING, enabled);

const refresh = (client: QueryClient) => client.invalidateQueries({ queryKey: [ROOT.aiArtifacts] });

/** Until the list is read again, a second tap would be refused. */
function leaveList(client: QueryClient, { id }: AiArtifact) {
  client.setQueryData(artifactsQuery(PENDING).queryKey, (waiting) => waiting?.filter((one) => one.id !== id));
  return refresh(client);
}

export const useArtifactActions = () => ({
  approve: useKeyedMutation(approveArtifact, { done: leaveList, unsure: refresh }),
  reject: useKeyedMutation(({ id, note }: { id: string; note: string }, key) => rejectArtifact(id, note, key), {
    done: leaveList,
    unsure: refresh,
  }),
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

export const useComposeDailyBrief = () =>
  useKeyedMutation(({ date, force }: { date: string; force?: boolean }, key) => composeDailyBrief(date, force, key), {
    done: (client, brief) => client.setQueryData(briefKey(brief.date), brief),
    unsure: (client, { date }) => client.invalidateQueries({ queryKey: briefKey(date) }),
  });
