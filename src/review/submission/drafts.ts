import { useClosedDrafts } from '#/api/closed-drafts';
import { ROOT } from '#/api/keys';
import { fetchSubmission } from './api';

const PLACE = 'grade/';

/** Where points and comment are until the grade is stored. */
export const gradePlace = (submissionId: string) => PLACE + submissionId;

export const useClosedGrades = () =>
  useClosedDrafts(ROOT.review, PLACE, fetchSubmission, ({ status }) => status === 'SUBMITTED');
