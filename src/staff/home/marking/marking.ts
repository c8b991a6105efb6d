import { useEffect, useState } from 'react';
import { errorMessage } from '#/api/error-text';
import { useWriteRunner } from '#/api/write';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { getToMarkPage } from '#/scheduling/todo/api';
import { useTodoActions } from '#/scheduling/todo/queries';
import { markText, pruneSelection, summarizeMark, toggleId } from '#/scheduling/todo/rules';
import type { MarkOutcome, MarkUndo, ToMarkItem } from '#/scheduling/todo/types';
import { useScheduleWrite } from '#/scheduling/writing/write';
import { fmtStart } from '#/ui/dates';

const UNDO_WINDOW_MS = 15_000;

type Pages = Pick<ReturnType<typeof useMorePages>, 'drop' | 'error' | 'clearError'>;
type Marked = { text: string; undo: MarkUndo[] };

/** Choosing lessons, marking them together, and taking the last mark back. */
export function useMarking(selectable: readonly ScheduledLesson[], pages: Pages) {
  const { mark, undo } = useTodoActions();
  const { run, busy, last, errorWhile } = useScheduleWrite();
  const [chosen, setChosen] = useState<ReadonlySet<string>>(new Set());
  const [offer, setOffer] = useState<Marked | null>(null);
  /** What a write that succeeded has left undone. */
  const [shortfall, setShortfall] = useState<string | null>(null);
  const [sent, setSent] = useState<readonly string[]>([]);
  const selected = pruneSelection(chosen, selectable);

  const isOffered = last === 'undo' ? offer !== null : pruneSelection(new Set(sent), selectable).size > 0;
  const isTakingBack = busy === 'undo';

  useEffect(() => {
    if (!offer || isTakingBack) return;
    const timer = setTimeout(() => setOffer(null), UNDO_WINDOW_MS);
    return () => clearTimeout(timer);
  }, [offer, isTakingBack]);

  const markAs = (outcome: MarkOutcome) => {
    pages.clearError();
    setShortfall(null);
    return run({
      key: outcome,
      send: () => {
        setSent([...selected]);
        const versions = selectable.flatMap(({ id, version }) => (selected.has(id) ? version : []));
        return mark.mutateAsync({ ids: [...selected], outcome, versions });
      },
      notice: ({ results }) => {
        const summary = summarizeMark(results);
        return { title: markText(outcome, summary), tone: summary.failed > 0 ? 'error' : 'success' };
      },
      isSeen: true,
      done: ({ results }) => {
        const summary = summarizeMark(results);
        const text = markText(outcome, summary);
        pages.drop(summary.undo.map(({ lessonId }) => lessonId));
        setChosen(new Set(summary.failedIds));
        setOffer(summary.undo.length > 0 ? { text, undo: summary.undo } : null);
        if (summary.failed > 0) setShortfall(text);
      },
      lost: 'Nie udało się oznaczyć lekcji.',
    });
  };

  const takeBack = (marked: Marked) => {
    const { undo: marks } = marked;
    setShortfall(null);
    // Its time begins anew: a failure ends with it, and has to be read first.
    setOffer({ ...marked });
    return run({
      key: 'undo',
      send: () => undo.mutateAsync(marks),
      notice: () => ({ title: 'Oznaczenie cofnięte' }),
      isSeen: true,
      done: ({ succeeded }) => {
        setOffer(null);
        if (succeeded < marks.length)
          setShortfall(`Cofnięto ${succeeded} z ${marks.length} — reszta zmieniła się w międzyczasie.`);
      },
      lost: 'Nie udało się cofnąć oznaczenia.',
    });
  };

  return {
    selected,
    toggle: (id: string) => setChosen(toggleId(selected, id)),
    selectAll: () => setChosen(new Set(selectable.map(({ id }) => id))),
    clear: () => setChosen(new Set()),
    markAs,
    offer,
    takeBack,
    busy,
    error: errorWhile(isOffered) ?? shortfall ?? pages.error,
  };
}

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

/** Every lesson once; where two pages have it, the first page is the fresher. */
export function withMore(first: readonly ToMarkItem[], more: readonly ToMarkItem[]): ToMarkItem[] {
  const known = new Set(first.map(({ lesson }) => lesson.id));
  return [...first, ...more.filter(({ lesson }) => !known.has(lesson.id))];
}

/** Lessons whose outcome is the same for all who take part. */
export const selectableOf = (items: readonly ToMarkItem[]) =>
  items.filter(({ attendanceRequired }) => !attendanceRequired).map(({ lesson }) => lesson);

/** śr 5 mar 17:00 · Ułamki */
export function whenAndWhat({ startsAt, topic }: Pick<ScheduledLesson, 'startsAt' | 'topic'>): string {
  const term = fmtStart(startsAt);
  return topic?.trim() ? `${term} · ${topic.trim()}` : term;
}
