import { InboxSheet } from '#/scheduling/decisions/InboxSheet';
import { useOpenLesson } from '#/scheduling/lessons/queries';
import { useCourses, useUserDirectory } from '#/session/people/directory';
import { CancelLessonSheet } from '../changes/CancelLessonSheet';
import { ReschedulePicker } from '../changes/ReschedulePicker';
import { RequestSlotSheet } from '../request/RequestSlotSheet';
import { useLessonTitle } from './queries';
import type { ShownSheet, useLessonSheets } from './sheets';
import { StudentLessonSheet } from './StudentLessonSheet';

type Props = {
  sheets: ReturnType<typeof useLessonSheets>;
  now: Date;
};

export function LessonSheets({ sheets, now }: Props) {
  const { shown, close } = sheets;
  const titleOf = useLessonTitle();
  const { title: courseTitle } = useCourses();
  const opened = useOpenLesson(shown && 'lesson' in shown ? shown.lesson : null);
  // A list names only the teachers that it shows.
  const { name: nameOf } = useUserDirectory([opened.lesson?.instructorId]);
  const shownIn = (sheet: ShownSheet['sheet']) => (shown?.sheet === sheet ? opened.lesson : null);
  const lesson = shownIn('lesson');
  const moved = shownIn('move');
  const cancelled = shownIn('cancel');
  return (
    <>
      <StudentLessonSheet
        lesson={lesson}
        isGone={opened.isGone}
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
        isGone={opened.isGone}
        onClose={close}
        onCancelInstead={() => moved && sheets.cancel(moved)}
        onRequestInstead={sheets.request}
      />
      <CancelLessonSheet
        lesson={cancelled}
        isGone={opened.isGone}
        title={cancelled ? titleOf(cancelled) : undefined}
        onClose={close}
      />
      <RequestSlotSheet open={shown?.sheet === 'request'} onClose={close} />
      <InboxSheet open={shown?.sheet === 'inbox'} onClose={close} />
    </>
  );
}
