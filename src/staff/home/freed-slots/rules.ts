import { errorMessage } from '#/api/error-text';
import { requestErrorMessage, schedulingCode } from '#/scheduling/writing/failures';

/** The student already has a proposal for this lesson. */
export const isPending = (failure: unknown) => schedulingCode(failure) === 'proposal_already_pending';

export const offerFailure = (failure: unknown) =>
  schedulingCode(failure) === 'plan_stale'
    ? 'Ten termin przestał pasować — lista się odświeży.'
    : requestErrorMessage(failure, errorMessage(failure, 'Nie udało się wysłać propozycji.'));
