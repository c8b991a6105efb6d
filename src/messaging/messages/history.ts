// One thread from two sources: the newest page, which is fetched again and again, and the pages read before it.

import type { Message, MessagePage, OlderPages } from './types';

type Sent = Pick<Message, 'sentAt'>;
/** From the oldest to the newest. The service's times can be compared as texts. */
export const bySentAt = (a: Sent, b: Sent) => Number(a.sentAt > b.sentAt) - Number(a.sentAt < b.sentAt);

const idsOf = (messages: readonly Message[]) => new Set(messages.map(({ id }) => id));

/** Puts the next older page before those already loaded. */
export function mergeOlder({ items }: OlderPages, page: MessagePage): OlderPages {
  const held = idsOf(items);
  return { items: [...page.items.filter(({ id }) => !held.has(id)), ...items], cursor: page.nextCursor };
}

/** The whole thread. What stands in both shows as the newest page has it. */
export function withHistory(older: Message[], newest: Message[]): Message[] {
  if (older.length === 0) return newest;
  const shown = idsOf(newest);
  return [...older.filter(({ id }) => !shown.has(id)), ...newest];
}

/** All that was loaded before, up to where messages may be missing. */
const heldBefore = (older: OlderPages | undefined, newest: Message[]) =>
  withHistory(older?.items ?? [], newest).filter(({ isAhead }) => !isAhead);

/** Whether a page that was read now has a message that was there before: then nothing is missing between them. */
export function joins(page: MessagePage, older: OlderPages | undefined, newestBefore: Message[]): boolean {
  const shown = idsOf(page.items);
  return heldBefore(older, newestBefore).some(({ id }) => shown.has(id));
}

/**
 * The older pages after the newest page was fetched again. New messages push others out of it, and those are kept. If
 * so many came that the page no longer touches what is held, nobody knows what lies between: the history starts anew.
 */
export function olderThan(page: MessagePage, older: OlderPages | undefined, newestBefore: Message[]): OlderPages {
  const held = heldBefore(older, newestBefore);
  const shown = idsOf(page.items);
  const meets = held.findIndex(({ id }) => shown.has(id));
  if (!older || meets < 0) return { items: [], cursor: page.nextCursor };
  return { items: held.slice(0, meets), cursor: older.cursor };
}
