/*
 * Lists the summaries that wait for approval and sends the approval or the refusal with its note.
 * The query, the write and the note belong to the caller, while this component remembers which
 * card is being refused, which is unfolded and which was decided last. The last of these is
 * compared with the list after each load: as long as the summary is still there, an error is shown
 * below the cards, and once it has gone the error becomes a notice.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { errorMessage } from '#/api/error-text';
import { readState } from '#/api/read';
import { useArtifactActions, type useAiArtifacts } from '#/courses/artifacts/queries';
import type { AiArtifact } from '#/courses/artifacts/types';
import type { NameOf } from '#/session/people/directory';
import { EmptyState, ErrorState, ErrorText, Skeleton, useSettled } from '#/ui';
import { useHeld } from '#/ui/form';
import { showNotice } from '#/ui/notices';
import { dotted } from '#/ui/text/dotted';
import { space } from '#/ui/theme';
import type { useScheduleWrite } from '../writing/write';
import { SummaryCard } from './SummaryCard';

/**
 * Sent when the note is empty or only spaces, so a refusal always carries some text.
 */
const DEFAULT_NOTE = 'Do poprawy';

type Props = {
  summaries: ReturnType<typeof useAiArtifacts>;
  nameOf: NameOf;
  write: ReturnType<typeof useScheduleWrite>;
  /** One text for all cards: a note begun on one goes on at the next. */
  note: string;
  setNote: (note: string) => void;
};

/** Lesson summaries that AI wrote for students, who see one once a teacher has approved it. */
export function SummariesPane({ summaries, nameOf, write, note, setNote }: Props) {
  const { approve, reject } = useArtifactActions();
  const { run, busy, errorWhile, clearProblem } = write;
  // Holds an id and not a flag for each card, so opening the panel on one card closes it on
  // another. `whole` does the same for unfolding.
  const [rejecting, setRejecting] = useState<string | null>(null);
  const [decided, setDecided] = useState<AiArtifact | null>(null);
  const [whole, setWhole] = useState<string | null>(null);

  // The next one moves to its place, and would be sent unread.
  const isSettled = useSettled(String(summaries.data?.map(({ id }) => id)), String(summaries.data !== undefined));
  // Blank text doesn't count, nor does a note that is left when there is no summary to use it on.
  useHeld('text', note.trim() !== '' && Boolean(summaries.data?.length));

  // True while the list is unknown or still contains the summary decided last. Before the first
  // decision `decided` is null and matches no id.
  const isWaiting = !summaries.data || summaries.data.some(({ id }) => id === decided?.id);
  const error = errorWhile(isWaiting);
  // A colleague was faster, and the card that would say why has gone.
  const isGone = error !== null && !isWaiting;
  // Reads the latest names and error when it runs, so the effect depends on `isGone` alone and a
  // name that loads later can't repeat the notice. `clearProblem` removes the error, which turns
  // `isGone` false again.
  const tellGone = useEffectEvent(() => {
    const whose = dotted(decided?.studentId && nameOf(decided.studentId), decided?.title);
    showNotice({ title: error ?? '', body: `${whose}: ktoś już o tym zdecydował.`, tone: 'error' });
    clearProblem();
  });
  useEffect(() => {
    if (isGone) tellGone();
  }, [isGone]);

  const { isLoading, isError, refetch } = readState(summaries);
  // These returns have to stay below all the hooks, since React needs the same hooks in the same
  // order on each render.
  if (isLoading) return <Skeleton rows={2} height={120} />;
  if (isError) return <ErrorState compact onRetry={refetch} />;
  if (!summaries.data?.length) return <EmptyState title="Nic do zatwierdzenia." />;

  // The summary is remembered before sending, because `isWaiting` needs it to judge an error that
  // comes back.
  const sendApproval = (summary: AiArtifact) => {
    setDecided(summary);
    void run({
      key: 'approve',
      send: () => approve.mutateAsync(summary.id),
      notice: () => ({ title: 'Podsumowanie wysłane', body: 'Uczeń może je już przeczytać.' }),
      lost: 'Nie udało się zatwierdzić podsumowania.',
      failed: (failure) => errorMessage(failure, 'Nie udało się zatwierdzić.'),
    });
  };
  const sendRejection = (summary: AiArtifact) => {
    setDecided(summary);
    void run({
      key: 'reject',
      // Spaces at the ends are cut first, so a note of three spaces is sent as "Do poprawy".
      send: () => reject.mutateAsync({ id: summary.id, note: note.trim() || DEFAULT_NOTE }),
      notice: () => ({ title: 'Podsumowanie odrzucone' }),
      // The panel and the note are cleared here and not at the press, so the text is still there
      // while the refusal is under way.
      done: () => {
        setRejecting(null);
        setNote('');
      },
      lost: 'Nie udało się odrzucić podsumowania.',
      failed: (failure) => errorMessage(failure, 'Nie udało się odrzucić.'),
    });
  };

  // One `busy` value serves all cards, so a decision under way on one blocks approving on the
  // others. Only approving also waits for `isSettled`, as the first press of a refusal just opens
  // the note. The error line goes blank when `isGone` is true, so that the notice and the list
  // don't both show it.
  return (
    <View style={{ gap: space.md }}>
      {summaries.data.map((summary) => (
        <SummaryCard
          key={summary.id}
          summary={summary}
          studentName={summary.studentId ? nameOf(summary.studentId) : null}
          isWhole={whole === summary.id}
          onWhole={(isWhole) => setWhole(isWhole ? summary.id : null)}
          busy={busy}
          canApprove={busy === null && isSettled}
          onApprove={() => sendApproval(summary)}
          rejection={
            rejecting === summary.id
              ? { note, onNote: setNote, onBack: () => setRejecting(null), onSend: () => sendRejection(summary) }
              : null
          }
          onReject={() => setRejecting(summary.id)}
        />
      ))}
      <ErrorText live>{isGone ? null : error}</ErrorText>
    </View>
  );
}
