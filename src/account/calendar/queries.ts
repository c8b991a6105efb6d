import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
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
  const write = (send: () => Promise<CalendarFeed | void>) => ({
    mutationFn: send,
    onSuccess: (feed: CalendarFeed | void) => {
      setFailed(false);
      client.setQueryData(KEY, feed ?? { active: false });
    },
    onError: () => setFailed(true),
  });
  return {
    query: useQuery({ queryKey: KEY, queryFn: fetchCalendarFeed, retry: false }),
    create: useMutation(write(createCalendarFeed)),
    rotate: useMutation(write(rotateCalendarFeed)),
    revoke: useMutation(write(revokeCalendarFeed)),
    hasFailed,
  };
}
