import { isWaiting } from '#/api/read';
import { useAiArtifacts } from '#/courses/artifacts/queries';
import { useInboxCount } from '#/scheduling/proposals/queries';
import { useLessonTodo } from '#/scheduling/todo/queries';
import type { Waiting } from './rules';

/** What waits for the person. A source that is not there, or not yet, counts as nothing. */
export function useWaiting(): Waiting & { isCounting: boolean } {
  const inbox = useInboxCount();
  const summaries = useAiArtifacts({ audience: 'STUDENT', reviewStatus: 'PENDING_REVIEW' });
  const todo = useLessonTodo();
  return {
    requests: inbox.data?.pendingMyActionCount ?? 0,
    summaries: summaries.data?.length ?? 0,
    todo: todo.data,
    isCounting: [inbox, summaries, todo].some(isWaiting),
  };
}
