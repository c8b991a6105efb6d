// An interactive lesson between the student and the school: sends what the student does, and decides what is shown.

import type { QueryClient } from '@tanstack/react-query';
import { errorMessage } from '#/api/error-text';
import { plainText } from '#/content/inline/short-markup';
import { CURRICULUM_KEY } from '#/courses/curriculum/queries';
import { PRACTICE_KEY } from '#/learning/practice/queries';
import * as school from '#/learning/sessions/queries';
import type { AnswerResult, PracticeSession, QuestionResponse } from '#/learning/sessions/types';
import { announce } from '#/platform/reading/announce';
import { showNotice } from '#/ui/notices';
import { isBegun } from './progress';
import { createLessonState, toggleWholeNote } from './state';
import { firstCheckPosition, initialStep, screensExit, type PlayerStep, type ScreensStep } from './steps';

const REFRESHED = 'Odświeżono stan lekcji.';
const AGAIN = ' Spróbuj ponownie.';
const CHECK_FAILED = `Nie udało się sprawdzić odpowiedzi.${AGAIN}`;
const FINISH_FAILED = `Nie udało się policzyć wyniku.${AGAIN}`;
const SCREENS_FAILED = 'Nie udało się przejść dalej. Spróbuj ponownie.';

/** The school opens the next lesson a moment after it has closed this one. */
export const UNLOCKED_AFTER_MS = 5000;

const withAnswer = (session: PracticeSession, { position, ...answer }: AnswerResult): PracticeSession => ({
  ...session,
  items: session.items.map((item) => (item.position === position ? { ...item, answer } : item)),
});

export function createLessonPlayer(cache: QueryClient, courseId: string, lessonId: string) {
  const { store, set, keep, refetchSession, withSession } = createLessonState();
  let isStarted = false;
  let isThere = true;
  /** Since when the student has had time for the question on screen. */
  let startedAt = Date.now();

  const moveTo = (step: PlayerStep) => set({ step, notice: null });
  const applyRefreshed = (session: PracticeSession) => set({ step: initialStep(session), notice: REFRESHED });

  /** Whoever has left the lesson reads it in a toast. */
  const fail = (text: string) => {
    if (isThere) set({ notice: text });
    else showNotice({ title: text.replace(AGAIN, ''), body: 'Wróć do lekcji i spróbuj ponownie.', tone: 'error' });
  };

  async function start() {
    if (isStarted) return;
    isStarted = true;
    set({ failure: null });
    try {
      const session = keep(await school.startSession({ courseId, kind: 'INTERACTIVE', lessonId }));
      set({ resumed: isBegun(session) });
    } catch (failure) {
      isStarted = false;
      set({ failure });
    }
  }

  /** Goes on where the school has the student; without a connection, where the phone last knew them. */
  async function next() {
    set({ busy: true });
    const session = (await refetchSession().catch(() => null)) ?? store.get().session;
    set({ busy: false });
    startedAt = Date.now();
    if (session) moveTo(initialStep(session));
  }

  async function screensExitNow(step: ScreensStep) {
    startedAt = Date.now();
    const exit = screensExit(step);
    // A question that the last response has added may not have come yet.
    const isHere = exit.kind === 'QUESTION' && store.get().session?.items.some((one) => one.position === exit.position);
    if (isHere) return moveTo(exit);
    if (exit.kind !== 'REPORT_SCREENS_DONE') return next();
    const reported = await withSession((id) => school.reportScreensDone(id, exit.fragmentId));
    if (reported.ok) moveTo(initialStep(keep(reported.value)));
    else if (reported.refetched) applyRefreshed(reported.refetched);
    else set({ notice: errorMessage(reported.error, SCREENS_FAILED) });
  }

  async function check(position: number, response: QuestionResponse) {
    const timeMs = Math.max(0, Date.now() - startedAt);
    const answered = await withSession((id) => school.answerItem(id, { position, response, timeMs }));
    if (answered.ok) {
      const { session } = store.get();
      if (session) keep(withAnswer(session, answered.value));
      moveTo({ kind: 'FEEDBACK', position, response: answered.value });
      // What else the response has changed can come a little later, or with the next step.
      refetchSession().catch(() => {});
    } else if (answered.refetched) applyRefreshed(answered.refetched);
    else fail(CHECK_FAILED);
  }

  async function askHint(position: number) {
    const asked = await withSession((id) => school.requestHint(id, position));
    const { hints, hintUsed } = store.get();
    if (asked.ok) {
      set({ hints: { ...hints, [position]: asked.value.hint } });
      if (isThere) announce(`Podpowiedź: ${plainText(asked.value.hint)}`);
    }
    set({ hintUsed: [...hintUsed, position] });
  }

  async function finish() {
    if (store.get().summary) return;
    set({ notice: null });
    const finished = await withSession(school.finishSession);
    if (!finished.ok) return fail(FINISH_FAILED);
    set({ summary: finished.value });
    void cache.invalidateQueries({ queryKey: PRACTICE_KEY });
    setTimeout(() => {
      for (const queryKey of [PRACTICE_KEY, CURRICULUM_KEY]) void cache.invalidateQueries({ queryKey });
    }, UNLOCKED_AFTER_MS);
  }

  /** One thing at a time: the second of two quick presses does nothing. */
  const alone =
    <Given extends unknown[]>(run: (...given: Given) => Promise<void>) =>
    (...given: Given) => {
      if (!store.get().busy) void run(...given);
    };

  return {
    get: store.get,
    subscribe: store.subscribe,
    start: () => void start(),
    /** The screen comes, and goes. */
    enter: () => {
      isThere = true;
      void start();
      return () => {
        isThere = false;
      };
    },
    begin: () => {
      const { session } = store.get();
      startedAt = Date.now();
      if (session) set({ step: initialStep(session) });
    },
    beginCheck: () => {
      const { session } = store.get();
      const position = session && firstCheckPosition(session);
      startedAt = Date.now();
      if (position !== null) set({ step: { kind: 'QUESTION', position } });
    },
    moveTo,
    setStep: (step: PlayerStep) => set({ step }),
    toggleWholeNote: () => store.set(toggleWholeNote),
    screensExitNow: alone(screensExitNow),
    check: alone(check),
    askHint: alone(askHint),
    next: alone(next),
    finish: alone(finish),
  };
}
