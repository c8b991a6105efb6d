import type { QueryClient } from '@tanstack/react-query';
import { useKeyedMutation } from '#/api/kept-key';
import { invalidateScheduling } from './refresh';

/**
 * A write that changes the schedule: what came back shows at once, then all of the schedule is fetched again. So it is
 * when nobody knows whether the change was stored, or somebody else was faster.
 */
export const useScheduleMutation = <Variables, Result>(
  write: (variables: Variables, key: string) => Promise<Result>,
  patch?: (client: QueryClient, result: Result, variables: Variables) => void,
) =>
  useKeyedMutation(
    write,
    (client, result, variables) => {
      patch?.(client, result, variables);
      invalidateScheduling(client);
    },
    invalidateScheduling,
  );
