import { useEffect } from 'react';
import { unsent } from '#/api/unsent';
import { fetchSubmission } from './api';

const PLACE = 'grade/';

/** Where points and comment are until the grade is stored. */
export const gradePlace = (submissionId: string) => PLACE + submissionId;

async function closeGraded() {
  for (const id of unsent.about(PLACE)) {
    const status = await fetchSubmission(id).then(
      (submission) => submission.status,
      () => 'SUBMITTED',
    );
    if (status !== 'SUBMITTED') unsent.close((place) => place === gradePlace(id));
  }
}

/**
 * Once a colleague has graded a hand-in, nobody is asked any more about what was typed for it. `waiting` is how many
 * there are to grade: it changes then.
 */
export const useClosedGrades = (waiting: number) =>
  useEffect(() => {
    void closeGraded();
    unsent.onRestored(() => void closeGraded());
  }, [waiting]);
