import { isWaiting } from '#/api/read';
import { useStudentBrief, useAiArtifacts } from '#/courses/artifacts/queries';
import type { AiArtifact } from '#/courses/artifacts/types';
import { LessonBriefCard } from '#/scheduling/brief/LessonBriefCard';
import { useLessonBrief } from '#/scheduling/brief/queries';
import { briefParts } from '#/scheduling/brief/rules';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { Section, AiLabel, Card, MarkdownLite, Chip } from '#/ui';
import { artifactAiLabel } from '#/ui/marks/ai-label';

type Props = { lesson: ScheduledLesson; studentName?: string };

/** Whether anything of what follows is still on its way. */
export function useAreTextsWaiting({ id, studentId }: ScheduledLesson, isComing: boolean, isHeld: boolean): boolean {
  const brief = useLessonBrief(id, isComing);
  const aboutStudent = useStudentBrief(isComing ? studentId : null);
  const artifacts = useAiArtifacts({ sessionId: id }, isHeld);
  return [brief, aboutStudent, artifacts].some(isWaiting);
}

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

/** What AI wrote about a held lesson: the teacher's summary, and whether the student has got one. */
export function AfterLesson({ lessonId }: { lessonId: string }) {
  const artifacts = useAiArtifacts({ sessionId: lessonId }).data;
  const forTeacher = artifacts?.find(({ type }) => type === 'TEACHER_SUMMARY');
  const forStudent = artifacts?.find(({ type }) => type === 'STUDENT_SUMMARY');
  if (!forTeacher && !forStudent) return null;
  return (
    <Section title="Po lekcji" bare first>
      {forTeacher && <AiText artifact={forTeacher} />}
      {forStudent && <StudentSummaryChip summary={forStudent} />}
    </Section>
  );
}

function StudentSummaryChip({ summary: { status, reviewStatus } }: { summary: AiArtifact }) {
  if (status === 'PUBLISHED') return <Chip label="podsumowanie ucznia opublikowane" tone="positive" />;
  if (reviewStatus === 'REJECTED') return <Chip label="podsumowanie odrzucone" tone="warn" />;
  return <Chip label="podsumowanie ucznia czeka na recenzję" tone="warn" />;
}

/** What AI wrote for a teacher, marked as such. */
const AiText = ({ artifact }: { artifact: AiArtifact }) => (
  <Card kind="panel" style={{ gap: 6 }}>
    <AiLabel label={artifactAiLabel(artifact)} />
    <MarkdownLite compact text={artifact.content} />
  </Card>
);
