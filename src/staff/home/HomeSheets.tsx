import { DecisionsSheet } from '#/scheduling/decisions/DecisionsSheet';
import { useLessonTopics } from '#/scheduling/topics/queries';
import { useCurrentUser } from '#/session/auth';
import { useCourses, type NameOf } from '#/session/people/directory';
import { AttendanceSheet } from '../AttendanceSheet';
import { LessonSheet } from '../lesson-sheet/LessonSheet';
import type { HomeSheet } from './rules';

type Props = {
  open: HomeSheet | null;
  onClose: () => void;
  nameOf: NameOf;
};

export function HomeSheets({ open, onClose, nameOf }: Props) {
  const { uid, isAdmin } = useCurrentUser();
  const { title } = useCourses();
  const lesson = open?.kind === 'lesson' ? open.lesson : null;
  const { topicOf } = useLessonTopics(lesson ? [lesson] : [], true, isAdmin ? undefined : uid);
  return (
    <>
      <LessonSheet
        item={lesson}
        studentName={nameOf(lesson?.studentId)}
        instructorName={nameOf(lesson?.instructorId)}
        courseTitle={title(lesson?.courseId)}
        topicInfo={lesson ? topicOf(lesson) : undefined}
        nameOf={nameOf}
        onClose={onClose}
      />
      <AttendanceSheet lesson={open?.kind === 'attendance' ? open.lesson : null} nameOf={nameOf} onClose={onClose} />
      <DecisionsSheet
        open={open?.kind === 'decisions'}
        tab={open?.kind === 'decisions' ? open.tab : undefined}
        nameOf={nameOf}
        onClose={onClose}
      />
    </>
  );
}
