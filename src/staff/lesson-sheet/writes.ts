import { useNavigation, useRouter } from 'expo-router';
import { useMessagingActions } from '#/messaging/actions';
import { confirm } from '#/platform/dialogs';
import { PROPOSED_TERM_TEXT } from '#/scheduling/decisions/rules';
import { decisionErrorMessage, decisionNotice, LOST_DECISION } from '#/scheduling/decisions/texts';
import { useLessonActions } from '#/scheduling/lessons/queries';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useTermProposalActions } from '#/scheduling/proposals/queries';
import type { InboxItem } from '#/scheduling/proposals/types';
import { useLessonSeriesActions } from '#/scheduling/series/queries';
import { pastProblem, termProblem } from '#/scheduling/terms/rules';
import { requestErrorMessage } from '#/scheduling/writing/failures';
import type { NoticeText, useScheduleWrite } from '#/scheduling/writing/write';
import type { NoticeInput } from '#/ui/notices';
import { hasNewTopic, stopsSeries, type Drafts } from './rules';
import {
  ASKED,
  BOOKING,
  cancelledNotice,
  CHANGE,
  MARK_UNDONE,
  MARKED,
  REMOVED,
  RESTORED,
  stoppedNotice,
  TOPIC_SAVED,
} from './texts';

type Sheet = {
  write: ReturnType<typeof useScheduleWrite>;
  /** The series that the lesson's proposal is about. */
  series: InboxItem | null;
  drafts: Drafts;
  onClose: () => void;
  onTopicSaved: () => void;
};

/**
 * Everything that the sheet of a lesson can change. What succeeds closes the sheet, except a new topic. `leave` is the
 * way out for all that doesn't ask first: it saves a typed topic along, and the sheet stays if that fails.
 */
export function useLessonWrites(
  lesson: ScheduledLesson,
  { write, series: asked, drafts, onClose, onTopicSaved }: Sheet,
) {
  const { run } = write;
  const lessons = useLessonActions();
  const series = useLessonSeriesActions();
  const proposals = useTermProposalActions();
  const conversations = useMessagingActions();
  const router = useRouter();
  const navigation = useNavigation();
  const { id, version, studentId, seriesId, awaiting } = lesson;
  const proposed = lesson.pendingProposal?.startsAt ?? lesson.startsAt;

  const saveTopic = (done?: () => void) =>
    void run({
      key: 'saveTopic',
      send: () => lessons.updateTopic.mutateAsync({ id, version, req: { topic: drafts.topic?.trim() || null } }),
      notice: () => (done ? null : TOPIC_SAVED),
      lost: 'Nie udało się zapisać tematu.',
      done: () => {
        onTopicSaved();
        done?.();
      },
    });
  const leave = (go: () => void) => (hasNewTopic(drafts, lesson) ? saveTopic(go) : go());
  const close = () => leave(onClose);

  type Change<Result> = {
    send: (force: boolean) => Promise<Result>;
    lost: string;
    notice?: (result: Result) => NoticeInput;
    isSeen?: boolean;
    forcible?: boolean;
    done?: () => void;
  };
  const change = <Result>(key: string, { done = close, ...sent }: Change<Result>) =>
    void run({ ...sent, key, failed: requestErrorMessage, done });

  const mark = (key: 'done' | 'absent', { mutateAsync }: typeof lessons.complete) =>
    change(key, {
      send: () => mutateAsync({ id, version }),
      notice: () => MARKED[key],
      isSeen: true,
      lost: 'Nie udało się oznaczyć lekcji.',
    });

  const revert = (key: 'undoMark' | 'restore', notice: NoticeText, lost: string) =>
    change(key, {
      send: (force) => lessons.revert.mutateAsync({ id, version, force }),
      forcible: true,
      notice: () => notice,
      lost,
    });

  const decide = (
    key: keyof typeof CHANGE,
    send: (proposal: { id: string; force: boolean }) => Promise<unknown>,
    check?: () => string | null,
  ) => {
    const kind = key === 'accept' ? 'confirm' : key;
    const ofLesson = awaiting && key in BOOKING ? BOOKING[key as keyof typeof BOOKING] : CHANGE[key];
    void run({
      key,
      check,
      send: (force) => send({ id: lesson.pendingProposal?.id ?? '', force }),
      forcible: key === 'accept',
      notice: () => (asked ? decisionNotice(kind, 'staff', asked) : ofLesson),
      lost: LOST_DECISION[kind],
      failed: (failure) => decisionErrorMessage(failure, kind),
      done: close,
    });
  };

  const cancel = () => {
    if (seriesId && stopsSeries(lesson, drafts)) {
      const isFollowing = drafts.cancelScope === 'following';
      change('cancel', {
        send: () => {
          const from = isFollowing ? lesson.startsAt : new Date().toISOString();
          return series.stop.mutateAsync({ id: seriesId, from });
        },
        notice: ({ cancelledCount }) => stoppedNotice(cancelledCount),
        lost: 'Nie udało się zakończyć cyklu.',
      });
    } else {
      change('cancel', {
        send: () => lessons.cancel.mutateAsync({ id, version, note: drafts.cancelNote.trim() || undefined }),
        notice: () => cancelledNotice(Boolean(studentId)),
        lost: 'Nie udało się odwołać lekcji.',
      });
    }
  };

  const undoMark = async () => {
    const sure = await confirm({
      title: 'Cofnąć oznaczenie?',
      message: 'Lekcja wróci do zaplanowanych, a naliczenie za nią zostanie cofnięte.',
      confirm: 'Cofnij',
    });
    if (sure) revert('undoMark', MARK_UNDONE, 'Nie udało się cofnąć oznaczenia.');
  };

  const remove = async () => {
    const sure = await confirm({
      title: 'Usunąć lekcję na stałe?',
      message:
        lesson.status === 'COMPLETED'
          ? 'Zniknie z historii, rozliczeń i postępu ucznia.'
          : 'Odwołanie zostawia ją w historii, usunięcie nie.',
      confirm: 'Usuń',
      destructive: true,
    });
    if (sure)
      change('remove', {
        send: () => lessons.remove.mutateAsync({ id, version }),
        notice: () => REMOVED,
        isSeen: true,
        lost: 'Nie udało się usunąć lekcji.',
        done: onClose,
      });
  };

  return {
    leave,
    done: () => mark('done', lessons.complete),
    absent: () => mark('absent', lessons.noShow),
    ask: () =>
      change('ask', {
        send: () => proposals.ask.mutateAsync(id),
        notice: () => ASKED,
        lost: 'Nie udało się wysłać prośby.',
      }),
    undoMark: () => void undoMark(),
    restore: () => revert('restore', RESTORED, 'Nie udało się przywrócić lekcji.'),
    remove: () => void remove(),
    cancel,
    accept: () =>
      decide('accept', proposals.accept.mutateAsync, () =>
        // The later lessons of a series are still to come.
        asked ? null : pastProblem(proposed, new Date()),
      ),
    reject: () => decide('reject', proposals.reject.mutateAsync),
    withdraw: () => decide('withdraw', proposals.withdraw.mutateAsync),
    counter: () =>
      decide(
        'counter',
        async ({ id: proposalId }) => drafts.term && proposals.counter.mutateAsync({ id: proposalId, ...drafts.term }),
        () => termProblem(drafts.term, proposed, new Date(), PROPOSED_TERM_TEXT),
      ),
    saveTopic: () => saveTopic(),
    message: () =>
      void run({
        key: 'message',
        send: () => conversations.open.mutateAsync(studentId ?? ''),
        lost: 'Nie udało się otworzyć rozmowy.',
        done: (conversation) => {
          // Another screen may come over the sheet before either reply.
          if (!navigation.isFocused()) return;
          leave(() => {
            if (!navigation.isFocused()) return;
            onClose();
            router.navigate(`/messages/${conversation.id}`);
          });
        },
      }),
  };
}
