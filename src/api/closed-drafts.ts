import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { nullOn404 } from './problems';
import { unsent } from './unsent';

/**
 * Once somebody else has closed what a draft is about, such as a colleague who grades the same hand-in, nobody is asked
 * any more about what was typed. That is looked at whenever `root` is read again. The drafts are at `place` + id; without
 * any, nothing is read.
 */
export function useClosedDrafts<T>(
  root: string,
  place: string,
  read: (id: string) => Promise<T>,
  isOpen: (now: T) => boolean,
) {
  const closeOver = async () => {
    for (const id of unsent.about(place)) {
      const now = await nullOn404(read(id));
      if (now === null || !isOpen(now)) unsent.close((one) => one === place + id);
    }
    return unsent.about(place).length;
  };
  const { refetch } = useQuery({ queryKey: [root, 'drafts', place], queryFn: closeOver });
  useEffect(() => unsent.onRestored(() => void refetch()), [refetch]);
}
