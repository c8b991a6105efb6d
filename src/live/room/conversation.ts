import { useEffect } from 'react';
import { useMessagingActions } from '#/messaging/actions';

/** The conversation with the lesson's other side. A group has none. */
export function useLessonConversation(counterpartId: string | null | undefined) {
  const { mutate, data, error } = useMessagingActions().open;
  useEffect(() => {
    if (counterpartId) mutate(counterpartId);
  }, [counterpartId, mutate]);
  return { id: data?.id, error, retry: () => counterpartId && mutate(counterpartId) };
}
