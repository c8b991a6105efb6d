// How the seeds write homework down.

import type { SentAssignment, SentAttachment, SentSubmission } from '#/learning/homework/api.ts';
import { at, idOf } from '../base/index.ts';
import { user } from '../people/people.ts';

/** What other subjects call a task by: `assignmentId('plotek')`. */
export const assignmentId = (name: string) => idOf(`assignment/${name}`);
/** Under which the files of daily reports are sent. It is no homework. */
export const reportAssignmentId = assignmentId('daily-report');

/** What a student handed in: Zofia, unless told otherwise. */
export const submission = (
  name: string,
  all: readonly SentAssignment[],
  fields: Partial<SentSubmission>,
): SentSubmission => ({
  id: idOf(`submission/${fields.studentId ?? 'zofia'}/${name}/${fields.attempt ?? 1}`),
  assignmentId: assignmentId(name),
  courseId: all.find(({ id }) => id === assignmentId(name))!.courseId,
  studentId: user('zofia').id,
  attempt: 1,
  submittedAt: at(-4, '18:20'),
  status: 'SUBMITTED',
  reviewRequired: true,
  ...fields,
});

/** A picture or text that comes with a hand-in; its content is drawn when someone opens it. */
export const attachment = (fileName: string, fields: Partial<SentAttachment> = {}): SentAttachment => ({
  id: idOf(`attachment/${fileName}`),
  fileName,
  kind: 'IMAGE',
  contentType: 'image/png',
  sizeBytes: 2048,
  hasThumb: true,
  previewable: true,
  feedback: false,
  ...fields,
});
