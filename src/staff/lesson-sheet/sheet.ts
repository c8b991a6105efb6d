import { useState } from 'react';
import { useNow } from '#/platform/clock';
import { draftPlace } from '#/scheduling/lessons/drafts';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useAskedSeries } from '#/scheduling/proposals/queries';
import type { TopicInfo } from '#/scheduling/topics/rules';
import { useScheduleWrite } from '#/scheduling/writing/write';
import type { NameOf } from '#/session/people/directory';
import { useSettled } from '#/ui';
import { addDays } from '#/ui/dates';
import { useDraft } from '#/ui/draft';
import {
  capabilitiesOf,
  footerActions,
  isOffered,
  isViewOpen,
  moreActions,
  NO_CHOICES,
  type Drafts,
  type FooterAction,
  type LessonView,
  type MoreAction,
} from './rules';
import { CHANGE } from './texts';
import { useLessonWrites } from './writes';

type SheetHost = {
  onClose: () => void;
  onPlanNext?: (lesson: ScheduledLesson, start: Date) => void;
};

export type LessonSheetProps = SheetHost & {
  /** The lesson to show; null closes the sheet. */
  item: ScheduledLesson | null;
  studentName?: string;
  instructorName?: string;
  courseTitle?: string;
  /** What a lesson without a topic of its own is probably about. */
  topicInfo?: TopicInfo;
  nameOf?: NameOf;
  /** It is all that its page shows. */
  isPage?: boolean;
  /** Where the lesson was dropped in the calendar: the sheet then only asks whether to move it there. */
  dropStart?: Date;
};

type Host = SheetHost & { open: boolean };

/** One lesson in its sheet: what shows, what was typed, and what each button does. */
export function useLessonSheet(lesson: ScheduledLesson, { open: isOpen, onClose, onPlanNext }: Host) {
  const now = useNow();
  const [view, setView] = useState<LessonView>('main');
  const [over, setOver] = useState<'move' | 'attendance' | null>(null);
  const [hasHistory, setHasHistory] = useState(false);
  const write = useScheduleWrite(isOpen);
  const [topic, setTopic] = useDraft<string | null>(draftPlace('topic', lesson.id), null, write, {
    sentBy: 'saveTopic',
  });
  const [cancelNote, setCancelNote, isNoteNew] = useDraft(draftPlace('cancel', lesson.id), '', write, {
    sentBy: 'cancel',
  });
  const [choices, setChoices] = useState(NO_CHOICES);
  const asked = useAskedSeries(lesson, isOpen);
  // A series is taken or refused as it is, also one that has come in place of what the picker was opened for.
  const isCountering = choices.isCountering && asked.series === null;
  const drafts: Drafts = { ...choices, isCountering, topic, cancelNote };

  // An earlier failure is no longer about what is on screen.
  const edit = ({ topic: newTopic, cancelNote: newNote, ...change }: Partial<Drafts>) => {
    if (newTopic !== undefined) setTopic(newTopic);
    if (newNote !== undefined) setCancelNote(newNote);
    setChoices((before) => ({ ...before, ...change }));
    write.clearProblem();
  };
  const { leave, ...writes } = useLessonWrites(lesson, {
    write,
    series: asked.series,
    drafts,
    onClose,
    onTopicSaved: () => setTopic(null),
  });
  const show = (next: LessonView) => {
    setView(next);
    write.clearProblem();
  };
  const open = (sheet: 'move' | 'attendance') => {
    setOver(sheet);
    write.clearProblem();
  };
  const steps = {
    more: () => show('more'),
    back: () => show('main'),
    cancelling: () => show('cancel'),
    keep: () => show('main'),
    move: () => open('move'),
    attendance: () => open('attendance'),
    planNext: () => leave(() => onPlanNext?.(lesson, addDays(lesson.startsAt, 7))),
  };
  const press = { ...writes, ...steps } satisfies Record<FooterAction | MoreAction, () => void>;

  const offer = { lesson, now, can: capabilitiesOf(lesson, now), canPlan: Boolean(onPlanNext) };
  // What the lesson no longer allows closes by itself, unless this sheet is just bringing that about.
  if (write.busy === null && !isViewOpen(view, offer)) setView('main');
  // So does the picker of another term, with what was chosen there, once the request waits for the school no more.
  if (choices.isCountering && !isOffered('counter', view, offer, drafts))
    setChoices((before) => ({ ...before, isCountering: false, term: null }));
  const footer = footerActions(view, offer);
  const { id: proposalId, awaitingSide } = lesson.pendingProposal ?? {};
  const isSettled = useSettled([...footer, proposalId, awaitingSide].join(), view);
  return {
    ...offer,
    view,
    over,
    returnTo: () => setOver(null),
    hasHistory,
    showHistory: () => setHasHistory(true),
    drafts,
    isNoteNew,
    edit,
    asked,
    write: { ...write, error: write.errorWhile(isOffered(write.last, view, offer, drafts)) },
    leave,
    footer,
    more: moreActions(offer),
    /** The state of an action's button. Only those that write wait for another write to end. */
    button: (action: keyof typeof press) => ({
      onPress: press[action],
      loading: write.busy === action || (action === 'accept' && asked.isWaiting),
      disabled:
        action in steps
          ? write.busy !== null && action === 'keep'
          : write.busy !== null || !isSettled || (action in CHANGE && !asked.isKnown),
    }),
  };
}

export type LessonSheetState = ReturnType<typeof useLessonSheet>;
