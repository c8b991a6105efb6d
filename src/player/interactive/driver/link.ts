// The session as the phone holds it, and how it is kept in step with the school's.

import { finishing } from '#/api/stay';
import { getSession } from '#/learning/sessions/api';
import type { PracticeSession } from '#/learning/sessions/types';
import { isSessionReplaced, shouldRefetchSession } from '../steps/conflicts';
import type { LessonState, LessonStore } from './state';

type SessionCallOutcome<T> =
  | { ok: true; value: T }
  /** `refetched` is the session as the school has it, where that was the reason. */
  | { ok: false; refetched: PracticeSession | null; error: unknown };

export function createLink(store: LessonStore) {
  const set = (fields: Partial<LessonState>) => store.set((state) => ({ ...state, ...fields }));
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

  return { set, keep, refetchSession, withSession };
}
