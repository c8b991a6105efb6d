import { expect, test } from 'vitest';
import { message } from '../message-for-tests';
import { mergeOlder, olderThan, withHistory } from './history';
import type { OlderPages } from './types';

const all = Array.from({ length: 200 }, (_, index) => message(`m${index}`));
const PAGE = 5;

/** What the service gives when it holds the first `count` messages. */
const newest = (count: number) => ({ items: all.slice(count - PAGE, count), nextCursor: `m${count - PAGE}` });
/**
 * The cursor names the first message already held: 'm15' gives m10 to m14 and the next cursor
 * 'm10'. At the start of the thread it is null.
 */
const before = (cursor: string) => {
  const end = Number(cursor.slice(1));
  const start = Math.max(0, end - PAGE);
  return { items: all.slice(start, end), nextCursor: start > 0 ? `m${start}` : null };
};

test('a thread that is read back while new messages arrive shows each of them once, in order', () => {
  let page = newest(20);
  let older: OlderPages = olderThan(page, undefined, []);
  expect(older).toEqual({ items: [], cursor: 'm15' });
  // One, two and four messages arrive, fewer than a page each time, so pages always overlap. At 21
  // the newest page is m16 to m20: m15 moves to the older ones, and m10 to m14 are read before it.
  for (const count of [21, 23, 27]) {
    const next = newest(count);
    older = olderThan(next, older, page.items);
    page = next;
    older = mergeOlder(older, before(older.cursor!));
  }
  expect(older.cursor).toBeNull();
  expect(withHistory(older.items, page.items)).toEqual(all.slice(0, 27));
});

test('after more new messages than a page holds, the history starts anew', () => {
  const page = newest(20);
  const older = mergeOlder(olderThan(page, undefined, []), before('m15'));
  // The page holds m21 to m25 and what was held ends at m19. As m20 is missing between them, the
  // older messages are dropped.
  expect(olderThan(newest(26), older, page.items)).toEqual({ items: [], cursor: 'm21' });
});

test('what repeats is shown as the newest page has it, and a page alone stays itself', () => {
  const changed = message('m2', { body: 'nowa' });
  expect(withHistory([all[1]!, all[2]!], [changed, all[3]!])).toEqual([all[1], changed, all[3]]);
  const page = [all[1]!];
  // The same array, not just an equal one, so what depends on its identity doesn't change.
  expect(withHistory([], page)).toBe(page);
  expect(mergeOlder({ items: [all[2]!], cursor: 'x' }, { items: [all[1]!, all[2]!], nextCursor: null })).toEqual({
    items: [all[1], all[2]],
    cursor: null,
  });
});
