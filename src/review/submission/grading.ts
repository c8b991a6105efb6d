import { useNavigation, usePreventRemove, useRouter } from 'expo-router';
import { useState } from 'react';
import { useGoBack } from '#/platform/window/go-back';
import { mayDiscard } from '#/platform/window/unsaved';
import { useSheetWrite } from '#/ui/sheet-write';
import { gradingFailed } from '../failures';
import { useGradeActions } from './queries';
import { parsePoints } from './rules';
import type { GradeDraft, SubmissionDetail } from './types';

export type Grading = ReturnType<typeof useGrading>;

/**
 * Sends the teacher's verdict. Once it is stored, the next hand-in that waits opens by itself. It belongs to the screen
 * of the hand-in, not to the form: the hand-in may be read again, as a graded one, before the next is known.
 */
export function useGrading({ id, status, assignmentPoints: max }: SubmissionDetail, draft: GradeDraft) {
  const router = useRouter();
  const navigation = useNavigation();
  const goBack = useGoBack('/work');
  const actions = useGradeActions(id);
  const { run, busy, error } = useSheetWrite();
  const points = parsePoints(draft.points, max);
  const comment = draft.comment.trim();
  const [isStored, setStored] = useState(false);
  const hasUnsent = !busy && !isStored && Boolean(draft.points || comment);
  usePreventRemove(hasUnsent, async ({ repeat }) => {
    if (await mayDiscard(['text'])) repeat();
  });

  const finish = () => {
    // Whoever has left meanwhile isn't taken to the next one.
    let leadsOn = false;
    return {
      failed: gradingFailed,
      done: (next: string | null) => {
        setStored(true);
        leadsOn = navigation.isFocused();
        if (!next) goBack();
        else if (leadsOn) router.replace({ pathname: '/work/[id]', params: { id: next } });
      },
      notice: (next: string | null) => {
        if (!next) return { title: 'Zapisano. To była ostatnia praca.' };
        return { title: leadsOn ? 'Zapisano. Następna praca.' : 'Zapisano.' };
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
  return { busy, error, isLate, grade, giveBack };
}
