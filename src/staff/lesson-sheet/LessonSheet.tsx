import { useOpenLesson } from '#/scheduling/lessons/queries';
import { goneText } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { topicLabel } from '#/scheduling/topics/rules';
import { WriteProblem } from '#/scheduling/writing/WriteProblem';
import { Sheet, Text, useOpened } from '#/ui';
import { durationMin, fmtDayLong, fmtRange } from '#/ui/dates';
import { useHeld } from '#/ui/form';
import { AttendanceSheet } from '../AttendanceSheet';
import { Footer, MoreView } from './Buttons';
import { CancelView } from './CancelView';
import { LessonDetails } from './LessonDetails';
import { MoveSheet } from './MoveSheet';
import { hasNewTerm, hasNewTopic } from './rules';
import { useLessonSheet, type LessonSheetProps } from './sheet';

type OpenProps = LessonSheetProps & { item: ScheduledLesson; open: boolean };

/** The one place where staff see a lesson and act on it. */
export function LessonSheet(props: LessonSheetProps) {
  const { item, dropStart } = props;
  const { value: shown, opening } = useOpened(item && props, item && `${item.id} ${dropStart?.getTime()}`);
  if (!shown?.item) return null;
  const open = item !== null;
  // Until the move is saved, the lesson stays where it was.
  if (shown.dropStart)
    return (
      <MoveSheet key={opening} lesson={shown.item} initialStart={shown.dropStart} open={open} onClose={props.onClose} />
    );
  return <OpenLesson key={opening} {...shown} item={shown.item} open={open} />;
}

const TITLES = { more: 'Więcej', cancel: 'Odwołanie lekcji' };

function OpenLesson(props: OpenProps) {
  const { item, open, onClose, isPage, courseTitle, topicInfo, nameOf } = props;
  const { lesson, isGone } = useOpenLesson(item, open);
  const sheet = useLessonSheet(lesson, props);
  const { view, over, returnTo, write, drafts } = sheet;
  const { startsAt, endsAt, awaiting } = lesson;
  const problem = <WriteProblem write={write} />;
  // The kit shows a notice above the footer; without one, the problem stands at the end of the content.
  const hasFooter = !isGone && sheet.footer.length > 0;
  const ownTitle = awaiting ? 'Prośba o termin' : (topicLabel(lesson, topicInfo, courseTitle) ?? 'Lekcja');

  return (
    <Sheet
      open={open}
      onClose={onClose}
      isPage={isPage}
      dirty={!isGone && hasNewTerm(drafts, lesson)}
      title={view === 'main' ? ownTitle : TITLES[view]}
      subtitle={`${fmtDayLong(startsAt)} · ${fmtRange(startsAt, endsAt)} · ${durationMin(lesson)} min`}
      full={view === 'main'}
      notice={!isGone && problem}
      footer={hasFooter && <Footer sheet={sheet} />}
    >
      {isGone ? (
        <Text>{goneText(lesson)}</Text>
      ) : (
        <>
          <TypedTopic isTyped={hasNewTopic(drafts, lesson)} />
          {view === 'main' && <LessonDetails {...props} sheet={sheet} />}
          {view === 'more' && <MoreView sheet={sheet} />}
          {view === 'cancel' && <CancelView sheet={sheet} />}
          {!hasFooter && problem}
        </>
      )}
      <MoveSheet lesson={lesson} open={over === 'move'} onClose={returnTo} onMoved={() => sheet.leave(onClose)} />
      <AttendanceSheet lesson={over === 'attendance' ? lesson : null} nameOf={nameOf} onClose={returnTo} />
    </Sheet>
  );
}

/** Has the sheet ask about a new topic also from its other views, where the field doesn't show. */
function TypedTopic({ isTyped }: { isTyped: boolean }) {
  useHeld('text', isTyped);
  return null;
}
