// A session on its way between the student and the school: the one place that starts it, sends answers and hands it in.
import { onlineManager, type QueryClient } from '@tanstack/react-query';
import { Keyboard } from 'react-native';
import { newIdempotencyKey } from '#/api/client';
import { waitAtMost } from '#/api/requests/time-limit';
import { finishing } from '#/api/stay';
import { createStore } from '#/api/store';
import { refreshAfterCompletion } from '#/courses/coverage/refresh';
import { PRACTICE_KEY } from '#/learning/practice/queries';
import { answerItem, finishSession, getSession, startSession } from '#/learning/sessions/api';
import { classifyAnswerError, FINISH_RETRY_TEXT, problemDetail, REFUSED_TEXT } from '#/learning/sessions/failures';
import type { AnswerResult, PracticeSession, PracticeStart, QuestionResponse } from '#/learning/sessions/types';
import { MY_TESTS_KEY } from '#/learning/tests/queries';
import { after409, hasAnswer } from '../questions/rules';
import { pendingFor } from './state/reading';
import { initialPlayer, playerReducer } from './state/reducer';
import type { PendingAnswer, PlayerAction } from './state/types';
import { tellVerdict } from './telling';

/** How long a hand-in lets an answer go first that is on its way already. */
const LAST_ANSWER_MS = 3000;

export type Player = ReturnType<typeof createPlayer>;

export function createPlayer(cache: QueryClient) {
  const store = createStore(initialPlayer);
  let isThere = true;
  /** When the question on screen appeared. */
  let shownAt = Date.now();
  let answering: Promise<unknown> = Promise.resolve();

  const dispatch = (action: PlayerAction) => {
    const { current } = store.get();
    store.set((state) => playerReducer(state, action));
    if (store.get().current !== current) shownAt = Date.now();
  };
  const isPlaying = () => isThere && store.get().phase === 'playing';

  let ask: () => Promise<PracticeSession>;
  let isAsking = false;

  async function begin(asked = ask): Promise<void> {
    if (isAsking) return;
    ask = asked;
    isAsking = true;
    try {
      const session = await asked();
      if (isThere) dispatch({ type: 'loaded', session });
    } catch (error) {
      if (isThere) dispatch({ type: 'startFailed', error });
    }
    isAsking = false;
  }

  async function finish(note?: string): Promise<void> {
    const { session, phase } = store.get();
    if (!session || phase !== 'playing') return;
    Keyboard.dismiss();
    dispatch({ type: 'finishing', note });
    try {
      await waitAtMost(LAST_ANSWER_MS, answering);
      const summary = await finishing(finishSession(session.id));
      void cache.invalidateQueries({ queryKey: PRACTICE_KEY });
      if (summary.quiz) refreshAfterCompletion(cache, session.courseId);
      dispatch({ type: 'finished', summary });
    } catch (failure) {
      dispatch({ type: 'finishFailed', text: problemDetail(failure) ?? FINISH_RETRY_TEXT });
    }
  }

  /** The school takes no answer at this position. How the session stands there tells why. */
  async function settle({ id, kind }: PracticeSession, position: number, detail: string | null) {
    const session = await getSession(id).catch(() => null);
    // Meanwhile the student may have left, or the time be up.
    if (!isPlaying()) return;
    const outcome = session ? after409(session, position) : 'error';
    if (outcome === 'finish') {
      const isOver = kind === 'TEST' ? 'Sprawdzian został zamknięty albo minął czas.' : 'Sesja jest już zakończona.';
      void finish(detail ?? isOver);
    } else if (session && outcome === 'state') {
      dispatch({ type: 'synced', session });
    } else {
      dispatch({ type: 'failed', position, refusal: detail ?? REFUSED_TEXT });
    }
  }

  async function sendAnswer(session: PracticeSession, answer: PendingAnswer) {
    const { position } = answer;
    let result: AnswerResult;
    try {
      result = await finishing(answerItem(session.id, answer, answer.key));
    } catch (failure) {
      if (!isThere) return;
      const outcome = classifyAnswerError(failure);
      const detail = problemDetail(failure);
      if (outcome === 'conflict') await settle(session, position, detail);
      else dispatch({ type: 'failed', position, refusal: outcome === 'retry' ? null : (detail ?? REFUSED_TEXT) });
      return;
    }
    if (!isThere) return;
    dispatch({ type: 'answered', result });
    const hasNothingToShow = session.kind === 'TEST' || result.result === 'RECORDED';
    // The student may have gone to another question while this one was on its way.
    if (hasNothingToShow && store.get().current === position) dispatch({ type: 'next' });
    tellVerdict(session.kind, store.get().items, result);
  }

  /** An answer that waits to be sent again goes as it was, whatever is given now. */
  function send(response: QuestionResponse = {}) {
    const state = store.get();
    const { session, current, sending } = state;
    if (!session || current === null || sending || !isPlaying() || !onlineManager.isOnline()) return;
    const timeMs = Math.max(0, Date.now() - shownAt);
    const pending = pendingFor(state, current, { response, timeMs }, newIdempotencyKey);
    Keyboard.dismiss();
    dispatch({ type: 'send', pending });
    answering = sendAnswer(session, pending);
  }

  return {
    get: store.get,
    subscribe: store.subscribe,
    dispatch,
    finish,
    start: (request: PracticeStart) => {
      const key = newIdempotencyKey();
      return begin(() =>
        startSession(request, key).finally(() => void cache.invalidateQueries({ queryKey: MY_TESTS_KEY })),
      );
    },
    load: (sessionId: string) => begin(() => getSession(sessionId)),
    retryStart: () => {
      dispatch({ type: 'retryStart' });
      void begin();
    },
    send,
    /** Sends the answer on screen, if it is complete. */
    check: () => {
      const { items, current, drafts } = store.get();
      const item = items.find(({ position }) => position === current);
      const draft = item && drafts[item.position];
      if (draft && hasAnswer(item.type, item.view, draft)) send(draft);
    },
    /** The screen comes, and goes. What arrives after that is dropped; only a hand-in still counts. */
    enter: () => {
      isThere = true;
      return () => {
        isThere = false;
      };
    },
  };
}
