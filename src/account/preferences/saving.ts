import { hashKey, useIsMutating, useMutation, useQueryClient, type QueryKey } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { useSender } from '#/api/send-once';
import { finishing } from '#/api/stay';
import { useInView } from '#/ui/in-view';
import { tellLost } from '#/ui/sheet-write';

/** Saves settings at each tap, one after the other, so that the reply to the last tap has them all. */
export function useSaves<Change, Settings>(queryKey: QueryKey, save: (change: Change) => Promise<Settings>) {
  const client = useQueryClient();
  const send = useSender<Change, Settings>();
  const [failed, setFailed] = useState<Change | null>(null);
  const isInView = useInView();
  const { mutate } = useMutation({
    mutationKey: queryKey,
    scope: { id: hashKey(queryKey) },
    mutationFn: (change: Change) => finishing(send(change, () => save(change))),
    onMutate: () => setFailed(null),
    onError: (failure, change) => {
      setFailed(change);
      if (!isInView()) tellLost('Nie udało się zapisać ustawień.', failure);
    },
    onSuccess: (_, change) => setFailed((now) => (hashKey([now]) === hashKey([change]) ? null : now)),
    onSettled: async (settings) => {
      if (!settings && client.isMutating({ mutationKey: queryKey }) > 1) return;
      if (!settings) return client.invalidateQueries({ queryKey });
      // A read that began before the save may know only what was there then.
      await client.cancelQueries({ queryKey });
      client.setQueryData(queryKey, settings);
    },
  });
  return { save: mutate, isSaving: useIsMutating({ mutationKey: queryKey }) > 0, failed };
}

/** Edits a record that is saved as a whole: quick edits add up, each on top of what was sent last. */
export function useRecordEdits<T extends object>(stored: T, isSaving: boolean, send: (record: T) => void) {
  const known = useRef(stored);
  useEffect(() => {
    if (!isSaving) known.current = stored;
  }, [stored, isSaving]);
  return (change: Partial<T>) => {
    known.current = { ...known.current, ...change };
    send(known.current);
  };
}
