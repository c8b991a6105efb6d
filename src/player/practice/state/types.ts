import type {
  Answer,
  AnswerResult,
  PracticeSession,
  QuestionResponse,
  SessionItem,
  SessionSummary,
} from '#/learning/sessions/types';
import type { ItemResult } from '#/player/questions/types';

/** "playing" leads to "finishing" and on to "summary"; a failed finish leads back. */
type PlayerPhase = 'loading' | 'playing' | 'failed' | 'finishing' | 'summary';

/**
 * An answer that was sent and has no verdict yet. As long as nobody knows whether it was stored, it is sent again as it
 * was: to its key, the server takes nothing else.
 */
export type PendingAnswer = Answer & { key: string };

/** `seq` tells two equal gains apart. */
export type PointsGain = { points: number; seq: number };

export type PlayerError = {
  /**
   * "retry": nobody knows whether the answer was stored, and it can be sent again. "server": the answer was refused, and
   * may be changed. "finish": the session could not be finished.
   */
  kind: 'retry' | 'server' | 'finish';
  text: string;
};

/** All that a player knows of a running session. Questions go by their position. */
export type PlayerState = {
  phase: PlayerPhase;
  session: PracticeSession | null;
  /** Those of the session, and the questions that have come back since. */
  items: SessionItem[];
  drafts: Record<number, QuestionResponse>;
  results: Record<number, ItemResult>;
  /** Null when no question is left to show. */
  current: number | null;
  /** In the order first shown. */
  seen: number[];
  /** Right answers in a row. */
  combo: number;
  bestCombo: number;
  points: number;
  gain: PointsGain | null;
  pending: Record<number, PendingAnswer>;
  /** The question whose answer is on its way while the student waits for it. */
  sending: number | null;
  error: PlayerError | null;
  summary: SessionSummary | null;
  /** Why the session has ended, where that needs a word. */
  endNote: string | null;
  /** Why it could not begin; null where the address itself was not enough. */
  startError: unknown;
  /** Grows with each verdict that arrives. */
  answeredSeq: number;
  /** Since the last success. */
  finishFailures: number;
  /** Flashcards that show their answer. */
  revealed: number[];
  /** The ids of questions that were reported. */
  flagged: string[];
};

export type PlayerAction =
  | { type: 'loaded' | 'synced'; session: PracticeSession }
  | { type: 'startFailed'; error: unknown }
  | { type: 'retryStart' | 'next' | 'skip' }
  | { type: 'draft'; position: number; response: QuestionResponse }
  | { type: 'send'; pending: PendingAnswer }
  | { type: 'answered'; result: AnswerResult }
  /** Without a `refusal`, no usable reply came. */
  | { type: 'failed'; position: number; refusal: string | null }
  | { type: 'goto' | 'reveal'; position: number }
  | { type: 'flag'; questionId: string }
  | { type: 'finishing'; note?: string }
  | { type: 'finished'; summary: SessionSummary }
  | { type: 'finishFailed'; text: string };

/** A question in the map of a test; `n` is what it is called there. */
export type NavCell = { position: number; n: number; state: 'current' | 'answered' | 'skipped' | 'todo' };
