import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { ROOT } from '#/api/keys';
import { nullOn404 } from '#/api/problems';
import { unsent } from '#/api/unsent';
import { fetchSubmission } from './api';

const PLACE = 'grade/';

/** Where points and comment are until the grade is stored. */
export const gradePlace = (submissionId: string) => PLACE + submissionId;

/** Gives how many are left to be sent. */
async function closeGraded() {
  for (const id of unsent.about(PLACE)) {
    const submission = await nullOn404(fetchSubmission(id));
    if (submission?.status !== 'SUBMITTED') unsent.close((place) => place === gradePlace(id));
  }
  return unsent.about(PLACE).length;
}

/**
 * Once a colleague has graded a hand-in, nobody is asked any more about what was typed for it. That is looked at with
 * the lists, so after each grade.
 */
export function useClosedGrades() {
  const { refetch } = useQuery({ queryKey: [ROOT.review, 'left-grades'], queryFn: closeGraded });
  useEffect(() => unsent.onRestored(() => void refetch()), [refetch]);
}
