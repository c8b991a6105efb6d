import type { AiArtifact, ArtifactType, ReviewStatus } from './types';

const FOR_TEACHERS: readonly ArtifactType[] = ['TEACHER_SUMMARY', 'PRE_LESSON_BRIEF', 'DAILY_BRIEF'];

export const audienceOf = (type: ArtifactType) => (FOR_TEACHERS.includes(type) ? 'TEACHER' : 'STUDENT');

export function reviewStatusOf(status: string, decision: string | null | undefined): ReviewStatus {
  if (status === 'PENDING_REVIEW' || status === 'REJECTED') return status;
  if (status !== 'PUBLISHED') return 'AI_DRAFT';
  return decision === 'EDITED_APPROVED' || decision === 'APPROVED' ? decision : 'PUBLISHED';
}

const publishedAt = (artifact: AiArtifact) => artifact.publishedAt ?? artifact.createdAt;

/** The newest published summary of a class, and the digest made from it. */
export function pickStudentSummary(artifacts: readonly AiArtifact[] | null | undefined) {
  const published = artifacts?.filter(({ status }) => status === 'PUBLISHED') ?? [];
  let summary: AiArtifact | undefined;
  for (const one of published)
    if (one.type === 'STUDENT_SUMMARY' && (!summary || publishedAt(one) > publishedAt(summary))) summary = one;
  const digest = summary && published.find((one) => one.type === 'STUDENT_DIGEST' && one.parentId === summary.id);
  return { summary, digest };
}

/** A summary's text without its markdown marks, on one line. */
export const plainLead = (markdown: string) =>
  markdown
    .replace(/`([^`]*)`/g, '$1')
    .replace(/\*\*([^*]+)\*\*/g, '$1')
    .replace(/^#+\s*/gm, '')
    .replace(/\s+/g, ' ')
    .trim();
