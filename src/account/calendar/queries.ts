import { useQuery, type QueryClient } from '@tanstack/react-query';
import { appClient, call, idem } from '#/api/client';
import { useKeyedMutation } from '#/api/send-once';
import { useStillSent } from '#/ui/draft';
import { useSheetWrite } from '#/ui/sheet-write';

export type CalendarFeed = {
  /** A link exists and works. */
  active: boolean;
  url?: string;
  /** When a calendar last read it. */
  lastAccessedAt?: string;
};

const PATH = '/calendar-feed/token';
const under = (key?: string) => ({ params: { header: idem(key) } });

const fetchCalendarFeed = () => call<CalendarFeed>(appClient().GET(PATH));

const createCalendarFeed = (key?: string) => call<CalendarFeed>(appClient().POST(PATH, under(key)));
/** The old link stops working. */
const rotateCalendarFeed = (key?: string) => call<CalendarFeed>(appClient().POST(`${PATH}/rotate`, under(key)));
const revokeCalendarFeed = (key?: string) => call(appClient().DELETE(PATH, under(key)));

const KEY = ['calendar-feed'];

/** A read that began earlier would bring the old link back. */
async function keep(client: QueryClient, feed: CalendarFeed) {
  await client.cancelQueries({ queryKey: KEY });
  client.setQueryData(KEY, feed);
}
const readAgain = (client: QueryClient) => client.invalidateQueries({ queryKey: KEY });

const OFF: CalendarFeed = { active: false };

/** The link to the person's calendar, and what makes, replaces and ends it. */
export function useCalendarFeed() {
  const query = useQuery({ queryKey: KEY, queryFn: fetchCalendarFeed, retry: false });
  const sheet = useSheetWrite();
  const { run, busy, last, errorWhile } = sheet;
  useStillSent('calendar-feed', sheet);
  const after = { done: keep, unsure: readAgain };
  const create = useKeyedMutation((_: void, key) => createCalendarFeed(key), after);
  const rotate = useKeyedMutation((_: void, key) => rotateCalendarFeed(key), after);
  const revoke = useKeyedMutation(async (_: void, key) => {
    await revokeCalendarFeed(key);
    return OFF;
  }, after);

  const write = (key: string, send: () => Promise<CalendarFeed>, title: string, isSeen = false) =>
    void run({
      key,
      send,
      lost: 'Nie udało się wykonać operacji.',
      failed: (_, lost) => lost,
      notice: () => ({ title }),
      isSeen,
    });
  return {
    query,
    busy,
    error: errorWhile((last === 'create') !== Boolean(query.data?.active && query.data.url)),
    create: () => write('create', () => create.mutateAsync(), 'Link utworzony', true),
    rotate: () => write('rotate', () => rotate.mutateAsync(), 'Nowy link jest gotowy'),
    revoke: () => write('revoke', () => revoke.mutateAsync(), 'Link wyłączony'),
  };
}
