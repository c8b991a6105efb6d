import type { AnswerResult } from '#/learning/sessions/types';
import type { ScreensStep } from '../copy/progress';

/** What an interactive lesson shows. All but the feedback can be told from the session at any time. */
export type PlayerStep =
  | ({ kind: 'SCREENS' } & ScreensStep)
  | { kind: 'QUESTION'; position: number }
  | { kind: 'FEEDBACK'; position: number; response: AnswerResult }
  | { kind: 'CHECK_INTRO' }
  | { kind: 'RESULT' };

export type ScreensStepNow = Extract<PlayerStep, { kind: 'SCREENS' }>;
