import { InboxSheet } from '#/scheduling/decisions/InboxSheet';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useLessonTopics } from '#/scheduling/topics/queries';
import { useAuth } from '#/session/auth';
import { useCourses, type NameOf } from '#/session/people/directory';
import { AvailabilitySheet } from '../availability-sheet/AvailabilitySheet';
import { LessonSheet } from '../lesson-sheet/LessonSheet';
import { NewLessonSheet } from '../new-lesson/NewLessonSheet';
import { presetOf, type LessonPreset } from '../new-lesson/rules';

export type OpenSheets = {
  lesson: ScheduledLesson | null;
  planned: { start: Date; preset?: LessonPreset } | null;
  inbox: boolean;
  availability: boolean;
};

export const ALL_CLOSED: OpenSheets = { lesson: null, planned: null, inbox: false, availability: false };

type Props = {
  sheets: OpenSheets;
  show: (change: Partial<OpenSheets>) => void;
  /** The lessons beneath. */
  lessons: readonly ScheduledLesson[];
  nameOf: NameOf;
};

/** What opens over the calendar. */
export function CalendarSheets({ sheets, show, lessons, nameOf }: Props) {
  const { lesson, planned, inbox, availability } = sheets;
  const { user } = useAuth();
  const { title } = useCourses();
  const { topicOf } = useLessonTopics(lesson ? [lesson] : [], true, user?.isAdmin ? undefined : user?.uid);

  const planNext = (last: ScheduledLesson, start: Date) =>
    show({ lesson: null, planned: { start, preset: presetOf(last) } });

  return (
    <>
      <LessonSheet
        item={lesson}
        studentName={nameOf(lesson?.studentId)}
        instructorName={nameOf(lesson?.instructorId)}
        courseTitle={title(lesson?.courseId)}
        topicInfo={lesson ? topicOf(lesson) : undefined}
        nameOf={nameOf}
        onPlanNext={planNext}
        onClose={() => show({ lesson: null })}
      />
      <NewLessonSheet planned={planned} lessons={lessons} onClose={() => show({ planned: null })} />
      <InboxSheet open={inbox} nameOf={nameOf} onClose={() => show({ inbox: false })} />
      <AvailabilitySheet open={availability} onClose={() => show({ availability: false })} />
    </>
  );
}
