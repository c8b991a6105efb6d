import { useStudentBrief } from '#/courses/artifacts/queries';
import { LessonBriefCard } from '#/scheduling/brief/LessonBriefCard';
import { useLessonBrief } from '#/scheduling/brief/queries';
import { briefParts } from '#/scheduling/brief/rules';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { Section } from '#/ui';
import { AiText } from './AiText';

type Props = { lesson: ScheduledLesson; studentName?: string };

/** What to know before a student's lesson; nothing while there is nothing to know. */
export function BeforeLesson({ lesson, studentName }: Props) {
  const brief = useLessonBrief(lesson.id).data;
  const aboutStudent = useStudentBrief(lesson.studentId).data;
  if (!(brief && briefParts(brief)) && !aboutStudent) return null;
  return (
    <Section title="Przed lekcją" bare first>
      <LessonBriefCard lessonId={lesson.id} nameOf={(id) => (id === lesson.studentId ? studentName : undefined)} />
      {aboutStudent && <AiText artifact={aboutStudent} />}
    </Section>
  );
}
