import { useEffect, useState } from 'react';
import { errorMessage } from '#/api/error-text';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useTodoActions } from '#/scheduling/todo/queries';
import { markText, pruneSelection, summarizeMark, toggleId } from '#/scheduling/todo/rules';
import type { MarkOutcome, MarkUndo } from '#/scheduling/todo/types';
import { useScheduleWrite } from '#/scheduling/writing/write';
import type { useMorePages } from './pages';

const UNDO_WINDOW_MS = 15_000;

type Pages = Pick<ReturnType<typeof useMorePages>, 'drop' | 'error' | 'clearError'>;
type Marked = { text: string; undo: MarkUndo[] };

/** Choosing lessons, marking them together, and taking the last mark back. */
export function useMarking(selectable: readonly ScheduledLesson[], pages: Pages) {
  const { mark, undo } = useTodoActions();
  const { run, busy, error } = useScheduleWrite();
  const [chosen, setChosen] = useState<ReadonlySet<string>>(new Set());
  const [offer, setOffer] = useState<Marked | null>(null);
  /** What a write that succeeded has left undone. */
  const [shortfall, setShortfall] = useState<string | null>(null);
  const selected = pruneSelection(chosen, selectable);

  useEffect(() => {
    if (!offer) return;
    const timer = setTimeout(() => setOffer(null), UNDO_WINDOW_MS);
    return () => clearTimeout(timer);
  }, [offer]);

  const markAs = (outcome: MarkOutcome) => {
    pages.clearError();
    setShortfall(null);
    return run({
      key: outcome,
      send: () => mark.mutateAsync({ ids: [...selected], outcome }),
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
      failed: (failure) => errorMessage(failure, 'Nie udało się oznaczyć lekcji.'),
    });
  };

  const takeBack = ({ undo: marks }: Marked) => {
    setShortfall(null);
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
      failed: (failure) => errorMessage(failure, 'Nie udało się cofnąć oznaczenia.'),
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
    error: error ?? shortfall ?? pages.error,
  };
}
