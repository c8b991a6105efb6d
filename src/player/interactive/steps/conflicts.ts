// What the school means when it refuses because of how the session stands there.

import { problemCode, statusOf } from '#/api/problems';

/** Every conflict uses up a hint. */
export const isHintUnavailable = (failure: unknown) => statusOf(failure) === 409;

/** The lesson goes on in another session, perhaps on another phone. */
export const isSessionReplaced = (failure: unknown) =>
  statusOf(failure) === 409 && problemCode(failure) === 'lesson_session_replaced';

/** The session has gone on without this phone. */
export const shouldRefetchSession = (failure: unknown) => isHintUnavailable(failure) && !isSessionReplaced(failure);
