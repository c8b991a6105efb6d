import { useRef, useState, type ComponentRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';
import { hasFailed } from '#/api/read';
import { messagingErrorMessage } from '#/api/refusals';
import { useMessagingActions } from '#/messaging/actions';
import type { Conversation } from '#/messaging/conversations/types';
import { announce } from '#/platform/reading/announce';
import { useAuth } from '#/session/auth';
import { useDraft } from '#/ui/draft';
import { useSheetWrite } from '#/ui/sheet-write';
import { toggled } from '#/ui/toggled';
import { useCandidates } from '../queries';
import {
  draftProblem,
  emptyDraft,
  sendersOf,
  toCreateChannelInput,
  type AudienceChoice,
  type ChannelDraft,
} from './draft';

export type Step = 'form' | 'course' | 'people' | 'staff' | 'senders';

/** A new channel from the first tap to the service. */
export function useChannelCreation(open: boolean, onClose: () => void, onCreated: (channel: Conversation) => void) {
  const { user } = useAuth();
  const isAdmin = user?.isAdmin ?? false;
  const [step, setStep] = useState<Step>('form');
  const [hasTried, setTried] = useState(false);
  const students = useCandidates('STUDENTS', open);
  const staff = useCandidates('STAFF', open && isAdmin);
  const { createChannel } = useMessagingActions();
  const write = useSheetWrite(open);
  const [draft, setDraft, isNew] = useDraft('channel', emptyDraft(), write);
  const courses = students.data?.courses ?? [];
  const edit = (change: Partial<ChannelDraft>) => setDraft({ ...draft, ...change });

  /** Each choice of people takes the form's place for a while. It comes back as far down as it was. */
  const scrolled = useRef(0);
  const scroll = {
    ref: (form: ComponentRef<typeof ScrollView> | null) => form?.scrollTo({ y: scrolled.current, animated: false }),
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
      scrolled.current = nativeEvent.contentOffset.y;
    },
    scrollEventThrottle: 100,
  };

  const close = () => {
    scrolled.current = 0;
    setStep('form');
    setTried(false);
    write.clearError();
    onClose();
  };

  /** A course gives the channel its name, unless one was typed. */
  const given = courses.find((course) => course.courseId === draft.courseId)?.title;
  const isTyped = draft.title.trim() !== '' && draft.title !== given;
  const chooseCourse = ({ courseId, title }: (typeof courses)[number]) => {
    edit({ choice: 'COURSE', courseId, title: isTyped ? draft.title : (title ?? '') });
    setStep('form');
  };
  const choose = (choice: AudienceChoice) => {
    const [only] = courses.length === 1 ? courses : [];
    const wasChosen = draft.choice === choice;
    edit({ choice });
    if (choice === 'MANUAL') setStep('people');
    if (choice !== 'COURSE') return;
    if (only && !draft.courseId) chooseCourse(only);
    // That step has a button to try again.
    else if (hasFailed(students)) setStep('course');
    else if (courses.length > 1 && (wasChosen || !draft.courseId)) setStep('course');
  };

  const lists = {
    people: { ids: draft.memberIds, toggle: (id: string) => edit({ memberIds: toggled(draft.memberIds, id) }) },
    staff: {
      ids: draft.staffIds,
      toggle: (id: string) =>
        edit({
          staffIds: toggled(draft.staffIds, id),
          // Somebody who is taken out of the channel can't be one of its senders.
          senderIds: draft.staffIds.includes(id) ? draft.senderIds.filter((one) => one !== id) : draft.senderIds,
        }),
    },
    senders: { ids: sendersOf(draft), toggle: (id: string) => edit({ senderIds: toggled(draft.senderIds, id) }) },
  };

  const problem = draftProblem(draft);
  const errorText = () => {
    if (write.error) return write.error;
    if (hasTried) return problem;
    return students.error && messagingErrorMessage(students.error, 'Nie udało się pobrać kursów i kursantów.');
  };

  const shownError = errorText();

  return {
    isAdmin,
    draft,
    isNew,
    isTyped,
    edit,
    step,
    setStep,
    courses,
    students,
    staff,
    colleagues: (staff.data?.people ?? []).filter(({ userId }) => userId !== user?.uid),
    lists,
    choose,
    chooseCourse,
    close,
    scroll,
    error: shownError,
    isSending: write.busy !== null,
    create: () => {
      setTried(true);
      write.clearError();
      // The same words as before change nothing on screen, so nothing else would say them.
      if (problem && problem === shownError) announce(problem);
      if (problem) return;
      void write.run({
        send: () => createChannel.mutateAsync(toCreateChannelInput(draft)),
        lost: 'Nie udało się utworzyć kanału.',
        failed: messagingErrorMessage,
        notice: () => ({ title: 'Kanał utworzony' }),
        isSeen: true,
        done: (channel) => {
          close();
          onCreated(channel);
        },
      });
    },
  };
}

export type ChannelCreation = ReturnType<typeof useChannelCreation>;
