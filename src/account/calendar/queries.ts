import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { showNotice, tellNotice } from '#/ui/notices';
import {
  createCalendarFeed,
  fetchCalendarFeed,
  revokeCalendarFeed,
  rotateCalendarFeed,
  type CalendarFeed,
} from './api';

const KEY = ['calendar-feed'];

export function useCalendarFeed() {
  const client = useQueryClient();
  const [hasFailed, setFailed] = useState(false);
  const write = (send: () => Promise<CalendarFeed | void>, tellDone: () => void) => ({
    mutationFn: send,
    onSuccess: async (feed: CalendarFeed | void) => {
      setFailed(false);
      // A read that began earlier would bring the old link back.
      await client.cancelQueries({ queryKey: KEY });
      client.setQueryData(KEY, feed ?? { active: false });
      tellDone();
    },
    onError: () => {
      setFailed(true);
      // Only the answer may be lost, and the link that shows be dead.
      void client.invalidateQueries({ queryKey: KEY });
    },
  });
  return {
    query: useQuery({ queryKey: KEY, queryFn: fetchCalendarFeed, retry: false }),
    create: useMutation(write(createCalendarFeed, () => tellNotice({ title: 'Link utworzony' }))),
    rotate: useMutation(write(rotateCalendarFeed, () => showNotice({ title: 'Nowy link jest gotowy' }))),
    // In place of the toast that may still praise the link.
    revoke: useMutation(write(revokeCalendarFeed, () => showNotice({ title: 'Link wyłączony' }))),
    hasFailed,
  };
}
