import { useQueryClient } from '@tanstack/react-query';
import { useNavigation, usePreventRemove, useRouter } from 'expo-router';
import { useState } from 'react';
import { announce } from '#/platform/reading/announce';
import { useGoBack } from '#/platform/window/go-back';
import { confirmDiscard } from '#/platform/window/unsaved';
import { useDraft } from '#/ui/draft';
import { useSheetWrite } from '#/ui/sheet-write';
import { sentences } from '#/ui/text/sentences';
import { gradingFailed } from '../failures';
import { queueKey } from '../queues/queries';
import { gradePlace } from './drafts';
import { useGradeActions } from './queries';
import { EMPTY_GRADE, holdsVerdict, parsePoints } from './rules';
import type { GradeDraft, SubmissionDetail } from './types';

export type Grading = ReturnType<typeof useGrading>;

/**
 * Sends the teacher's verdict. Once it is stored, the next hand-in that waits opens by itself. It belongs to the screen
 * of the hand-in, not to the form: the hand-in may be read again, as a graded one, before the next is known.
 */
export function useGrading(detail: SubmissionDetail) {
  const { id, status, assignmentPoints: max } = detail;
  const router = useRouter();
  const navigation = useNavigation();
  const goBack = useGoBack('/work');
  const client = useQueryClient();
  const actions = useGradeActions(id);
  const write = useSheetWrite();
  const { run, busy, error, clearError } = write;
  // It waits on the device only where nobody could be asked: the session or the app has ended, or the grade has failed
  // after its screen was left.
  const [draft, setDraft] = useDraft(gradePlace(id), EMPTY_GRADE, write, { isStored: true });
  const points = parsePoints(draft.points, max);
  const comment = draft.comment.trim();
  const [isStored, setStored] = useState(false);
  const isHeld = holdsVerdict(detail, points, comment);
  const hasUnsent = !busy && !isStored && !isHeld && Boolean(draft.points || comment);
  const discard = () => setDraft(EMPTY_GRADE);
  const edit = (change: Partial<GradeDraft>) => {
    setDraft({ ...draft, ...change });
    clearError();
  };
  /** For a button that writes into the fields: says what, and ends what was wrong with them before. */
  const fill = (next: GradeDraft, added: { points?: number | null; comment?: string | null }) => {
    edit(next);
    announce(
      sentences(added.points != null && `Punkty: ${added.points}`, added.comment && `Komentarz: ${added.comment}`),
    );
  };
  usePreventRemove(hasUnsent, async ({ repeat }) => {
    if (!(await confirmDiscard(['text']))) return;
    discard();
    repeat();
  });

  const finish = () => {
    // Whoever has left meanwhile isn't taken to the next one.
    let leadsOn = false;
    // Whoever came by a notification may have read no list of what waits.
    const isListKnown = client.getQueriesData({ queryKey: queueKey('SUBMITTED') }).some(([, list]) => list);
    return {
      failed: gradingFailed,
      done: (next: string | null) => {
        setStored(true);
        leadsOn = navigation.isFocused();
        if (!next) goBack();
        else if (leadsOn) router.replace({ pathname: '/work/[id]', params: { id: next } });
      },
      notice: (next: string | null) => {
        if (next) return { title: leadsOn ? 'Zapisano. Następna praca.' : 'Zapisano.' };
        return { title: isListKnown ? 'Zapisano. To była ostatnia praca.' : 'Zapisano.' };
      },
    };
  };
  const grade = () =>
    run({
      key: 'grade',
      lost: 'Nie udało się zapisać oceny.',
      check: () => (points === null ? `Punkty: liczba całkowita od 0 do ${max}.` : null),
      send: () => actions.grade(points ?? 0, comment),
      ...finish(),
    });
  const giveBack = () =>
    run({
      key: 'return',
      lost: 'Nie udało się zwrócić pracy.',
      check: () => (comment ? null : 'Zwrot do poprawy wymaga komentarza.'),
      send: () => actions.giveBack(comment),
      ...finish(),
    });
  // A colleague was faster: what was typed can't be sent any more, but still be read.
  const isLate = status !== 'SUBMITTED' && hasUnsent;
  return { draft, edit, fill, discard, busy, error, isLate, grade, giveBack };
}
