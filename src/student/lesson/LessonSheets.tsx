import { InboxSheet } from '#/scheduling/decisions/InboxSheet';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useCourses, type NameOf } from '#/session/people/directory';
import { CancelLessonSheet } from '../cancellation/CancelLessonSheet';
import { RequestSlotSheet } from '../request/RequestSlotSheet';
import { ReschedulePicker } from '../reschedule/ReschedulePicker';
import type { ShownSheet, useLessonSheets } from './sheets';
import { StudentLessonSheet } from './StudentLessonSheet';
import { useLessonTitle } from './title';

type Props = {
  sheets: ReturnType<typeof useLessonSheets>;
  /** Where the newest state of the shown lesson is found. */
  lessons: readonly ScheduledLesson[];
  now: Date;
  nameOf: NameOf;
};

export function LessonSheets({ sheets, lessons, now, nameOf }: Props) {
  const { shown, close } = sheets;
  const titleOf = useLessonTitle();
  const { title: courseTitle } = useCourses();
  const shownIn = (sheet: ShownSheet['sheet']) => {
    if (!shown || shown.sheet !== sheet || !('lesson' in shown)) return null;
    return lessons.find(({ id }) => id === shown.lesson.id) ?? shown.lesson;
  };
  const lesson = shownIn('lesson');
  const moved = shownIn('move');
  const cancelled = shownIn('cancel');
  return (
    <>
      <StudentLessonSheet
        lesson={lesson}
        now={now}
        title={lesson ? titleOf(lesson) : ''}
        teacherName={nameOf(lesson?.instructorId)}
        courseTitle={courseTitle(lesson?.courseId)}
        onClose={close}
        onEnter={sheets.enter}
        onReschedule={sheets.move}
        onCancel={sheets.cancel}
        onOpenProposals={sheets.inbox}
      />
      <ReschedulePicker
        lesson={moved}
        onClose={close}
        onCancelInstead={() => moved && sheets.cancel(moved)}
        onRequestInstead={sheets.request}
      />
      <CancelLessonSheet lesson={cancelled} title={cancelled ? titleOf(cancelled) : undefined} onClose={close} />
      <RequestSlotSheet open={shown?.sheet === 'request'} onClose={close} />
      <InboxSheet open={shown?.sheet === 'inbox'} onClose={close} nameOf={nameOf} />
    </>
  );
}
