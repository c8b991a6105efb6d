// Whether the school's AI takes part in a lesson.

import { keepPreviousData, useQuery, type QueryClient } from '@tanstack/react-query';
import { appClient, call, idem } from '#/api/client';
import { ROOT } from '#/api/keys';
import { useKeyedMutation } from '#/api/send-once';
import type { RoomAiMode } from './rules';

/** As the service sends it. */
export type ServerLessonAi = {
  lessonId: string;
  enabled?: boolean;
  /** Why the AI can't take part, such as "NO_CREDITS". */
  gate?: string;
  reason?: string | null;
  /** This person may turn it on and off. */
  canManage?: boolean;
  teacherDisabled?: boolean;
};

type LessonAiState = ServerLessonAi & { sessionId: string; reason: string | null };

const GATES = ['NO_CREDITS', 'UNVERIFIED'];

const toState = (sent: ServerLessonAi): LessonAiState => ({
  ...sent,
  sessionId: sent.lessonId,
  reason: GATES.find((gate) => gate === sent.gate) ?? sent.reason ?? null,
});

const PATH = '/lessons/{lessonId}/ai';

const fetchLessonAi = async (lessonId: string) =>
  toState(await call<ServerLessonAi>(appClient().GET(PATH, { params: { path: { lessonId } } })));

type AiChoice = { enabled: boolean; keepTranscript: boolean };

const setLessonAi = async (lessonId: string, body: AiChoice, key: string) =>
  toState(
    await call<ServerLessonAi>(appClient().PUT(PATH, { params: { path: { lessonId }, header: idem(key) }, body })),
  );

/** The AI's state as staff see it, and the way to change it. It is read again whenever the room's mode changes. */
export function useLessonAiDetail(lessonId: string, enabled: boolean, { known, enabled: isOn, reason }: RoomAiMode) {
  const queryKey = [ROOT.liveSessions, lessonId, 'ai', known, isOn, reason];
  const { data = null } = useQuery({
    queryKey,
    queryFn: () => fetchLessonAi(lessonId),
    enabled,
    placeholderData: keepPreviousData,
  });
  const readAgain = (client: QueryClient) => client.invalidateQueries({ queryKey });
  const { mutateAsync: change } = useKeyedMutation((choice: AiChoice, key) => setLessonAi(lessonId, choice, key), {
    scope: `lesson-ai/${lessonId}`,
    done: (client, state) => {
      client.setQueryData<LessonAiState>(queryKey, state);
      void readAgain(client);
    },
    unsure: readAgain,
  });
  return { data, change };
}
