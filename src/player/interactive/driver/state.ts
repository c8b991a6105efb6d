import { createStore, type Store } from '#/api/store';
import type { PracticeSession, SessionSummary } from '#/learning/sessions/types';
import type { PlayerStep } from '../steps/types';

export type LessonState = {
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
  /** By the question's position. */
  hints: Record<number, string>;
  /** The positions of the questions whose hint was asked for, whatever came of it. */
  hintUsed: number[];
  summary: SessionSummary | null;
};

export type LessonStore = Store<LessonState>;

export const createLesson = (): LessonStore =>
  createStore<LessonState>({
    session: null,
    resumed: false,
    failure: null,
    step: null,
    wholeNote: false,
    busy: false,
    notice: null,
    hints: {},
    hintUsed: [],
    summary: null,
  });

export const toggleWholeNote = <View extends { wholeNote: boolean }>(view: View): View => ({
  ...view,
  wholeNote: !view.wholeNote,
});
