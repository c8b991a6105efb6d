import { useAiArtifacts } from '#/courses/artifacts/queries';
import type { AiArtifact } from '#/courses/artifacts/types';
import { Chip, Section } from '#/ui';
import { AiText } from './AiText';

/** What AI wrote about a held lesson: the teacher's summary, and how the student's stands. */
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
