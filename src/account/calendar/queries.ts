import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { appClient, call, idem } from '#/api/client';
import { showNotice, tellNotice } from '#/ui/notices';

export type CalendarFeed = {
  /** A link exists and works. */
  active: boolean;
  url?: string;
  /** When a calendar last read it. */
  lastAccessedAt?: string;
};

const PATH = '/calendar-feed/token';
const once = () => ({ params: { header: idem() } });

const fetchCalendarFeed = () => call<CalendarFeed>(appClient().GET(PATH));
const createCalendarFeed = () => call<CalendarFeed>(appClient().POST(PATH, once()));
/** Gives a new link; the old one stops working. */
const rotateCalendarFeed = () => call<CalendarFeed>(appClient().POST(`${PATH}/rotate`, once()));
const revokeCalendarFeed = () => call<void>(appClient().DELETE(PATH, once()));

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
      // Perhaps only the reply was lost, and the link that shows is dead.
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
