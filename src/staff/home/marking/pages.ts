import { useState } from 'react';
import { errorMessage } from '#/api/error-text';
import { useWriteRunner } from '#/api/write';
import { getToMarkPage } from '#/scheduling/todo/api';
import type { ToMarkItem } from '#/scheduling/todo/types';

type Cursor = string | null | undefined;
type MorePages = { first: ToMarkItem[]; items: ToMarkItem[]; next: Cursor };

/** The pages that were asked for after the first, which the to-do brings. A changed first page starts afresh. */
export function useMorePages(first: ToMarkItem[], firstNext: Cursor) {
  const { run, busy, error, clearError } = useWriteRunner();
  const [pages, setPages] = useState<MorePages | null>(null);
  const { items, next } = pages?.first === first ? pages : { items: [], next: firstNext };

  const load = () =>
    run({
      send: () => getToMarkPage(next ?? ''),
      done: (page) => setPages({ first, items: [...items, ...page.items], next: page.next }),
      failed: (failure) => errorMessage(failure, 'Nie udało się pobrać kolejnych lekcji.'),
    });
  const drop = (ids: readonly string[]) =>
    setPages((now) => now && { ...now, items: now.items.filter(({ lesson }) => !ids.includes(lesson.id)) });

  return { items, hasNext: Boolean(next), load, isLoading: busy !== null, error, clearError, drop };
}
