import { useMutation, useQueryClient, type QueryClient } from '@tanstack/react-query';
import { useKeyedSender } from './kept-key';

/**
 * A write with what follows its success. Tried again after a lost reply, the same content is the same write for the
 * service, so it is stored once.
 */
export function useKeyedMutation<Variables, Result>(
  write: (variables: Variables, key: string) => Promise<Result>,
  done: (client: QueryClient, result: Result, variables: Variables) => void,
) {
  const client = useQueryClient();
  const send = useKeyedSender();
  return useMutation({
    mutationFn: (variables: Variables) => send(variables, (key) => write(variables, key)),
    onSuccess: (result, variables) => done(client, result, variables),
  });
}
