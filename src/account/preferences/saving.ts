import { partialMatchKey, useIsMutating, useMutation, useQueryClient, type QueryKey } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { ifAsSent, orFound } from '#/api/kept-key';
import { finishing } from '#/api/stay';
import { useInView } from '#/ui/in-view';
import { tellLost } from '#/ui/sheet-write';

/**
 * Saves settings at each tap. A reply shows what the service holds only if no other save ran beside it: after several
 * taps the settings are read again, as they are after a failure.
 */
export function useSaves<Change, Settings>(
  queryKey: QueryKey,
  save: (change: Change) => Promise<Settings>,
  read: () => Promise<Settings>,
) {
  const client = useQueryClient();
  const runs = useRef({ count: 0, isSure: true });
  const [failed, setFailed] = useState<Change | null>(null);
  const isInView = useInView();
  const { mutate } = useMutation({
    mutationKey: queryKey,
    mutationFn: (change: Change) => {
      const find = () => ifAsSent(read(), (settings) => partialMatchKey([settings], [change]));
      return finishing(orFound(save(change), find));
    },
    onMutate: () => {
      setFailed(null);
      const { count } = runs.current;
      runs.current = { count: count + 1, isSure: count === 0 };
    },
    onError: (failure, change) => {
      setFailed(change);
      if (!isInView()) tellLost('Nie udało się zapisać ustawień.', failure);
      runs.current.isSure = false;
    },
    onSettled: async (settings) => {
      const { count, isSure } = runs.current;
      runs.current.count = count - 1;
      if (count > 1) return;
      if (!isSure) return client.invalidateQueries({ queryKey });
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
