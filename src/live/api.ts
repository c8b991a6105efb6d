// The video session of a lesson. Its id is the lesson's.

import { appClient, call, idem } from '#/api/client';
import { nullOn404 } from '#/api/problems';

/** As the service sends it. */
export type ServerLiveSession = {
  lessonId: string;
  status: string;
  startedAt?: string | null;
  endedAt?: string | null;
  participants?: { userId: string; joinedAt: string }[];
};

export type LiveSession = {
  id: string;
  sessionId: string;
  /** "CREATED" before the start, "STARTED" or "ENDED". */
  status: string;
  startedAt: string | null;
  endedAt: string | null;
  attendance: { participantId: string; joinedAt: string; leftAt: string | null }[];
};

/** The credential for the media room. It must stay in memory. */
export type JoinToken = { token: string; wsUrl: string; expiresAt: string };

const toLiveSession = ({ lessonId, status, startedAt, endedAt, participants }: ServerLiveSession): LiveSession => ({
  id: lessonId,
  sessionId: lessonId,
  status: status === 'IDLE' ? 'CREATED' : status,
  startedAt: startedAt ?? null,
  endedAt: endedAt ?? null,
  attendance: (participants ?? []).map(({ userId, joinedAt }) => ({
    participantId: userId,
    joinedAt,
    leftAt: endedAt ?? null,
  })),
});

export const fetchLiveSession = async (lessonId: string) =>
  toLiveSession(
    await call<ServerLiveSession>(appClient().GET('/lessons/{lessonId}/live', { params: { path: { lessonId } } })),
  );

export const fetchJoinTokenAs = (lessonId: string, displayName?: string) =>
  call<JoinToken>(
    appClient().POST('/lessons/{lessonId}/join', {
      params: { path: { lessonId }, header: idem() },
      body: displayName ? { displayName } : {},
    }),
  );

const change =
  (path: '/lessons/{lessonId}/start' | '/lessons/{lessonId}/end') => async (lessonId: string, key?: string) =>
    toLiveSession(
      await call<ServerLiveSession>(appClient().POST(path, { params: { path: { lessonId }, header: idem(key) } })),
    );

export const startLiveSession = change('/lessons/{lessonId}/start');
export const endLiveSession = change('/lessons/{lessonId}/end');

/** The summaries that the school's AI makes of a lesson on request. */
export type LessonAnalysisStatus = {
  /** "NONE", "QUEUED", "DONE", "FAILED", or what a newer service says. */
  status: string;
  reason?: string | null;
};

const ANALYSIS = '/lessons/{lessonId}/analysis';

export const analyzeLesson = (lessonId: string, notes?: string, key?: string) =>
  call(appClient().POST(ANALYSIS, { params: { path: { lessonId }, header: idem(key) }, body: notes ? { notes } : {} }));

export async function fetchAnalysisStatus(lessonId: string): Promise<LessonAnalysisStatus> {
  const read = call<LessonAnalysisStatus>(appClient().GET(ANALYSIS, { params: { path: { lessonId } } }));
  return (await nullOn404(read)) ?? { status: 'NONE' };
}
