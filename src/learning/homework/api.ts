import { appClient, call, callList, idem } from '#/api/client';
import { type Sent, withDefaults } from '#/api/requests/http';
import type { Assignment, HomeworkSummary, MyCodeTask, Submission, SubmissionAttachment } from './types';

export type SentAssignment = Sent<Assignment>;
export type SentAttachment = Sent<Omit<SubmissionAttachment, 'gone'>> & { deleted?: boolean; purged?: boolean };
export type SentSubmission = Omit<Submission, 'attachments' | 'grade' | 'returnedFeedback' | 'returnedAt'> & {
  attachments?: SentAttachment[];
  grade?: { points: number; comment?: string | null; gradedBy?: string | null; gradedAt: string } | null;
  returned?: { comment?: string | null; returnedAt?: string } | null;
};
export type SentSummary = { open: number; lessons?: { lessonId?: string | null; open: number; total: number }[] };

const toAssignment = (sent: SentAssignment): Assignment => ({
  ...withDefaults(sent, { title: '', practiceLessonIds: [] }),
  lessonId: sent.lessonId ?? null,
  studentId: sent.studentId ?? null,
  instructions: sent.instructions ?? null,
  dueAt: sent.dueAt ?? null,
  aiLabel: sent.aiLabel ?? null,
  codeTask: sent.codeTask ?? null,
});

export const toAttachment = ({ deleted, purged, ...attachment }: SentAttachment): SubmissionAttachment => ({
  ...withDefaults(attachment, { fileName: '', contentType: '' }),
  note: attachment.note ?? null,
  gone: Boolean(deleted || purged),
});

const toSubmission = ({ attachments, grade, returned, ...submission }: SentSubmission): Submission => ({
  ...submission,
  attachments: (attachments ?? []).map(toAttachment),
  grade: grade
    ? {
        points: grade.points,
        feedback: grade.comment ?? null,
        gradedBy: grade.gradedBy ?? null,
        gradedAt: grade.gradedAt,
      }
    : null,
  returnedFeedback: returned?.comment ?? null,
  returnedAt: returned?.returnedAt ?? null,
});

export async function listAssignments(courseId: string): Promise<Assignment[]> {
  const sent = await callList<SentAssignment>(appClient().GET('/assignments', { params: { query: { courseId } } }));
  return sent.map(toAssignment);
}

export async function listSubmissions(courseId: string): Promise<Submission[]> {
  const sent = await callList<SentSubmission>(appClient().GET('/submissions', { params: { query: { courseId } } }));
  return sent.map(toSubmission);
}

export async function getHomeworkSummary(courseId: string): Promise<HomeworkSummary> {
  const { open, lessons = [] } = await call<SentSummary>(
    appClient().GET('/assignments/my/summary', { params: { query: { courseId } } }),
  );
  return { open, lessons: lessons.map((lesson) => ({ ...lesson, lessonId: lesson.lessonId ?? null })) };
}

export async function getMyCodeTask(assignmentId: string): Promise<MyCodeTask> {
  const task = await call<MyCodeTask>(
    appClient().GET('/code-tasks/my/{assignmentId}', { params: { path: { assignmentId } } }),
  );
  const last = task.lastSubmission;
  return { ...task, lastSubmission: last && withDefaults(last, { tests: { passed: 0, total: 0 } }) };
}

/** What a student sends for one task. */
export type HandIn = { courseId: string; assignmentId: string; content: string; attachmentIds: readonly string[] };

export const submitWork = (
  assignmentId: string,
  content: string,
  key?: string,
  attachmentIds: readonly string[] = [],
) =>
  call<{ id: string }>(
    appClient().POST('/submissions', {
      params: { header: idem(key) },
      body: {
        assignmentId,
        ...(content.trim() && { content }),
        ...(attachmentIds.length > 0 && { attachmentIds }),
      },
    }),
  );
