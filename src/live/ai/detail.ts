import { keepPreviousData, useQuery, useQueryClient } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { fetchLessonAi, setLessonAi, type LessonAiState } from './api';
import type { RoomAiMode } from './mode';

/** What staff may know and do about the AI of a lesson. Read again when the room's own mode changes. */
export function useLessonAiDetail(lessonId: string, enabled: boolean, { known, enabled: isOn, reason }: RoomAiMode) {
  const client = useQueryClient();
  const queryKey = [ROOT.liveSessions, lessonId, 'ai', known, isOn, reason];
  const { data = null } = useQuery({
    queryKey,
    queryFn: () => fetchLessonAi(lessonId),
    enabled,
    placeholderData: keepPreviousData,
  });
  const change = async (on: boolean, keepTranscript = false) => {
    try {
      client.setQueryData<LessonAiState>(queryKey, await setLessonAi(lessonId, on, keepTranscript));
    } finally {
      void client.invalidateQueries({ queryKey });
    }
  };
  return { data, change };
}
