// What the school means when it refuses because of how the session stands there.
import { ApiError } from '#/api/problems';

/** Every conflict uses up a hint. */
export const isHintUnavailable = (failure: unknown) => failure instanceof ApiError && failure.status === 409;

/** The lesson goes on in another session, perhaps on another phone. */
export const isSessionReplaced = (failure: unknown) =>
  failure instanceof ApiError && failure.status === 409 && failure.code === 'lesson_session_replaced';

/** The session has gone on without this phone. */
export const shouldRefetchSession = (failure: unknown) => isHintUnavailable(failure) && !isSessionReplaced(failure);
