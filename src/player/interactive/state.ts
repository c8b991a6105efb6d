// An interactive lesson as the phone holds it, and how it is kept in step with the school's.

import { problemCode, statusOf } from '#/api/problems';
import { finishing } from '#/api/stay';
import { createStore } from '#/api/store';
import { getSession } from '#/learning/sessions/queries';
import type { PracticeSession, SessionSummary } from '#/learning/sessions/types';
import type { PlayerStep } from './steps';

type LessonState = {
  session: PracticeSession | null;
  /** The student had been in this lesson before. */
  resumed: boolean;
  /** Why the lesson can't go on. */
  failure: unknown;
  /** Null is the welcome. */
  step: PlayerStep | null;
  /** The screens of a fragment stand below each other, as one note. */
  wholeNote: boolean;
  busy: boolean;
  /** A line about what has just happened. */
  notice: string | null;
  /** How many there were: the second of two that say the same is heard too. */
  notices: number;
  /** By the question's position. */
  hints: Record<number, string>;
  /** The positions of the questions whose hint was asked for, whatever came of it. */
  hintUsed: number[];
  summary: SessionSummary | null;
};

export const toggleWholeNote = <View extends { wholeNote: boolean }>(view: View): View => ({
  ...view,
  wholeNote: !view.wholeNote,
});

/** Every conflict uses up a hint. */
export const isHintUnavailable = (failure: unknown) => statusOf(failure) === 409;

/** The lesson goes on in another session, perhaps on another phone. */
export const isSessionReplaced = (failure: unknown) =>
  statusOf(failure) === 409 && problemCode(failure) === 'lesson_session_replaced';

/** The session has gone on without this phone. */
export const shouldRefetchSession = (failure: unknown) => isHintUnavailable(failure) && !isSessionReplaced(failure);

type SessionCallOutcome<T> =
  | { ok: true; value: T }
  /** `refetched` is the session as the school has it, where that was the reason. */
  | { ok: false; refetched: PracticeSession | null; error: unknown };

export function createLessonState() {
  const store = createStore<LessonState>({
    session: null,
    resumed: false,
    failure: null,
    step: null,
    wholeNote: false,
    busy: false,
    notice: null,
    notices: 0,
    hints: {},
    hintUsed: [],
    summary: null,
  });
  const set = (fields: Partial<LessonState>) =>
    store.set((state) => ({ ...state, ...fields, notices: state.notices + (fields.notice ? 1 : 0) }));
  let changes = 0;

  const keep = (session: PracticeSession) => {
    changes++;
    set({ session });
    return session;
  };

  /** What comes after the session has changed here is out of date, and dropped. */
  async function refetchSession(): Promise<PracticeSession | null> {
    const { session } = store.get();
    if (!session) return null;
    const before = changes;
    const read = await getSession(session.id);
    return before === changes ? keep(read) : store.get().session;
  }

  async function withSession<T>(send: (sessionId: string) => Promise<T>): Promise<SessionCallOutcome<T>> {
    const { session } = store.get();
    if (!session) return { ok: false, refetched: null, error: new Error('no session') };
    set({ busy: true });
    try {
      return { ok: true, value: await finishing(send(session.id)) };
    } catch (error) {
      if (isSessionReplaced(error)) set({ failure: error });
      const refetched = shouldRefetchSession(error) ? await refetchSession().catch(() => null) : null;
      return { ok: false, refetched, error };
    } finally {
      set({ busy: false });
    }
  }

  return { store, set, keep, refetchSession, withSession };
}
