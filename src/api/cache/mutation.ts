import { useMutation, useQueryClient, type QueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { leavesDoubt, useKeyedSender } from '../kept-key';
import { currentStay, inStay } from '../stay';

/**
 * A write with what follows its success, and what is to be read again when a failure leaves doubt about what the service
 * holds. Tried again after a lost reply, the same content is the same write for the service, so it is stored once. It
 * belongs to the stay of the screen that it came from.
 */
export function useKeyedMutation<Variables, Result>(
  write: (variables: Variables, key: string) => Promise<Result>,
  done: (client: QueryClient, result: Result, variables: Variables) => unknown,
  unsure?: (client: QueryClient, variables: Variables) => unknown,
) {
  const client = useQueryClient();
  const send = useKeyedSender();
  const [stay] = useState(currentStay);
  return useMutation({
    mutationFn: (variables: Variables) => inStay(stay, () => send(variables, (key) => write(variables, key))),
    onSuccess: (result, variables) => done(client, result, variables),
    onError: (failure, variables) => leavesDoubt(failure) && unsure?.(client, variables),
  });
}
