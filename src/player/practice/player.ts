// Takes a session from the student to the school and back: only here is it started, answered and handed in.

import { onlineManager, type QueryClient } from '@tanstack/react-query';
import { Keyboard } from 'react-native';
import { newIdempotencyKey } from '#/api/client';
import { waitAtMost } from '#/api/requests/time-limit';
import { finishing } from '#/api/stay';
import { createStore } from '#/api/store';
import { refreshAfterCompletion } from '#/courses/coverage/refresh';
import { PRACTICE_KEY } from '#/learning/practice/queries';
import { classifyAnswerError, FINISH_RETRY_TEXT, problemDetail, REFUSED_TEXT } from '#/learning/sessions/failures';
import { answerItem, finishSession, getSession, startSession } from '#/learning/sessions/queries';
import type { AnswerResult, PracticeSession, PracticeStart, QuestionResponse } from '#/learning/sessions/types';
import { MY_TESTS_KEY } from '#/learning/tests/queries';
import { hasAnswer } from '../question/rules';
import { hasTimeLeft } from './bar/time';
import { initialPlayer, playerReducer } from './reducer';
import { after409, answerFrozen, pendingFor, type PendingAnswer, type PlayerAction } from './state';
import { feelVerdict, tellLostHandIn, tellLostResponse, tellResult } from './telling';

/** How long a hand-in lets a response go first that is on its way already. */
const LAST_RESPONSE_MS = 3000;
const TIME_UP_NOTE = 'Czas minął — sprawdzian oddany automatycznie.';

export type Player = ReturnType<typeof createPlayer>;

export function createPlayer(cache: QueryClient) {
  const store = createStore(initialPlayer);
  let isThere = true;
  /** When the question on screen appeared. */
  let shownAt = Date.now();
  /** All responses that were sent, one after the other. */
  let delivery: Promise<unknown> = Promise.resolve();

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

  /** Responses without a reply that the school doesn't hold either. */
  async function findLost({ id }: PracticeSession): Promise<number[]> {
    const waiting = Object.values(store.get().pending).map(({ position }) => position);
    if (waiting.length === 0) return [];
    const now = await waitAtMost(LAST_RESPONSE_MS, getSession(id)).catch(() => null);
    return waiting.filter((position) => !now?.items.some((item) => item.position === position && item.answer));
  }

  /** Only the school knows: the device's clock may have been changed since the session was read. */
  async function hasTime({ id, status, clockOffsetMs }: PracticeSession): Promise<boolean> {
    const session = await getSession(id, clockOffsetMs);
    const isLeft = hasTimeLeft(session);
    // Once the time is up, the school closes a test by itself. Before that, it was handed in on another device.
    dispatch({ type: 'timed', session: isLeft ? session : { ...session, status } });
    return isLeft;
  }

  async function finish(note?: string, isForTime = false): Promise<void> {
    const { session, phase } = store.get();
    if (!session || phase !== 'playing') return;
    dispatch({ type: 'finishing', note });
    try {
      if (isForTime && (await hasTime(session))) return dispatch({ type: 'notOver' });
      await waitAtMost(LAST_RESPONSE_MS, sendLost());
      const lost = await findLost(session);
      const summary = await finishing(finishSession(session.id));
      if (summary.quiz) refreshAfterCompletion(cache, session.courseId);
      for (const position of lost) dispatch({ type: 'failed', position, refusal: REFUSED_TEXT });
      dispatch({ type: 'finished', summary });
      if (!isThere) tellResult(summary);
    } catch (failure) {
      dispatch({ type: 'finishFailed', text: problemDetail(failure) ?? FINISH_RETRY_TEXT });
      if (!isThere) tellLostHandIn(session, failure);
    }
    // After a failure too: only the reply may have been lost.
    void cache.invalidateQueries({ queryKey: PRACTICE_KEY });
  }

  /** Said below the question, with the result, or in a toast to whoever is no longer there. */
  function refuse(position: number, failure: unknown) {
    const { items, current, phase } = store.get();
    const isSeen = isPlaying() ? current === position : isThere && phase === 'finishing';
    dispatch({ type: 'failed', position, refusal: problemDetail(failure) ?? REFUSED_TEXT });
    if (!isSeen) tellLostResponse(items, position, failure);
  }

  /** The school takes no response at this position. How the session stands there tells why. */
  async function settle(played: PracticeSession, position: number, failure: unknown, isAgain: boolean) {
    const { id, kind, clockOffsetMs } = played;
    const session = await getSession(id, clockOffsetMs).catch(() => null);
    const outcome = session ? after409(session, position) : 'error';
    const stored = session?.items.find((item) => item.position === position)?.answer;
    if (session && outcome === 'state' && isPlaying() && store.get().current === position) {
      dispatch({ type: 'synced', session });
    } else if (stored) {
      dispatch({ type: 'answered', result: { ...stored, position } });
    } else if (outcome === 'finish' && isPlaying() && !isAgain) {
      const reason = kind === 'TEST' ? 'Sprawdzian został zamknięty albo minął czas.' : 'Sesja jest już zakończona.';
      const note = problemDetail(failure) ?? reason;
      dispatch({ type: 'failed', position, refusal: note });
      void finish(note);
    } else {
      refuse(position, failure);
    }
  }

  /** Gives whether the school has replied. A response that goes once more may be refused for that alone. */
  async function deliver(session: PracticeSession, pending: PendingAnswer, isAgain: boolean): Promise<boolean> {
    const { position } = pending;
    let result: AnswerResult;
    try {
      result = await finishing(answerItem(session.id, pending, pending.key));
    } catch (failure) {
      const outcome = classifyAnswerError(failure);
      if (outcome === 'conflict') await settle(session, position, failure, isAgain);
      else if (outcome === 'server') refuse(position, failure);
      else {
        dispatch({ type: 'failed', position, refusal: null });
        // Whoever leaves has it sent once more.
        if (!isThere && isAgain) tellLostResponse(store.get().items, position, failure);
      }
      return outcome !== 'retry';
    }
    dispatch({ type: 'answered', result });
    const hasNothingToShow = session.kind === 'TEST' || result.result === 'RECORDED';
    // The student may have gone to another question while this one was on its way.
    if (hasNothingToShow && store.get().current === position) dispatch({ type: 'next' });
    if (isThere) feelVerdict(session.kind, result.result);
    return true;
  }

  /** Responses that got no reply go once more, as they were, for as long as the school replies. */
  async function resend(): Promise<void> {
    const { session, pending } = store.get();
    for (const lost of Object.values(pending)) {
      const { position } = lost;
      const { current, sending, pending: still } = store.get();
      if (!session || (isThere && !onlineManager.isOnline())) return;
      if (position === sending || still[position] !== lost) continue;
      if (isPlaying() && current === position) dispatch({ type: 'send', pending: lost });
      if (!(await deliver(session, lost, true))) return;
    }
  }

  const sendLost = () => (delivery = delivery.then(resend));

  /** A response that waits to be sent again goes as it was, whatever is given now. */
  function send(response: QuestionResponse = {}) {
    const state = store.get();
    const { session, current, sending } = state;
    if (!session || current === null || sending !== null || !isPlaying() || !onlineManager.isOnline()) return;
    const timeMs = Math.max(0, Date.now() - shownAt);
    const pending = pendingFor(state, current, { response, timeMs }, newIdempotencyKey);
    Keyboard.dismiss();
    dispatch({ type: 'send', pending });
    const sent = deliver(session, pending, answerFrozen(state, current));
    delivery = Promise.all([sent, delivery]).then(([hasReplied]) => (hasReplied ? resend() : undefined));
  }

  return {
    get: store.get,
    subscribe: store.subscribe,
    dispatch,
    finish,
    /** Hands in a session whose time seems to be up. If the school gives more, it goes on. */
    endOnTime: () => finish(TIME_UP_NOTE, true),
    /** Has a test go on by the school's clock. */
    checkTime: async () => {
      const { session } = store.get();
      return session?.deadlineAt && isPlaying() ? hasTime(session) : true;
    },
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
    /** On from a question: of quick taps that come before the next one is drawn, the first does it. */
    goOn: (position: number, way: 'next' | 'skip' = 'next') => {
      if (store.get().current === position) dispatch({ type: way });
    },
    send,
    sendLost,
    /** Sends the response on screen, if it is complete. */
    check: () => {
      const { items, current, drafts } = store.get();
      const item = items.find(({ position }) => position === current);
      const draft = item && drafts[item.position];
      if (draft && hasAnswer(item.type, item.view, draft)) send(draft);
    },
    /** The screen comes, and goes. What fails after that is told in a toast. */
    enter: () => {
      isThere = true;
      return () => {
        isThere = false;
        void sendLost();
      };
    },
  };
}
