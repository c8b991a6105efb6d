// Whether the school's AI takes part in a lesson.

import { appClient, call, idem } from '#/api/client';

/** What the service sends; there may be more. */
export type ServerLessonAi = {
  lessonId: string;
  enabled?: boolean;
  /** What keeps the AI out, such as "NO_CREDITS". */
  gate?: string;
  reason?: string | null;
  /** This person may turn it on and off. */
  canManage?: boolean;
  teacherDisabled?: boolean;
};

export type LessonAiState = ServerLessonAi & { sessionId: string; reason: string | null };

const GATES = ['NO_CREDITS', 'UNVERIFIED'];

const toState = (sent: ServerLessonAi): LessonAiState => ({
  ...sent,
  sessionId: sent.lessonId,
  reason: GATES.find((gate) => gate === sent.gate) ?? sent.reason ?? null,
});

const PATH = '/lessons/{lessonId}/ai';

export const fetchLessonAi = async (lessonId: string) =>
  toState(await call<ServerLessonAi>(appClient().GET(PATH, { params: { path: { lessonId } } })));

export const setLessonAi = async (lessonId: string, enabled: boolean, keepTranscript = false) =>
  toState(
    await call<ServerLessonAi>(
      appClient().PUT(PATH, { params: { path: { lessonId }, header: idem() }, body: { enabled, keepTranscript } }),
    ),
  );
