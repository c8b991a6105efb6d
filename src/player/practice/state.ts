// What a player knows of a running session, and what its screens want to know of that.

import type {
  AnswerResult,
  ItemResponse,
  PracticeSession,
  QuestionResponse,
  SessionItem,
  SessionSummary,
} from '#/learning/sessions/types';
import { isKnownQuestionType } from '../question/rules';
import type { ItemResult } from '../question/types';

/** "playing" leads to "finishing" and on to "summary"; a failed finish leads back. */
type PlayerPhase = 'loading' | 'playing' | 'failed' | 'finishing' | 'summary';

/**
 * A response that was sent and has no verdict yet. As long as nobody knows whether it was stored, it is sent again as
 * it was: under its key, the school takes nothing else.
 */
export type PendingAnswer = ItemResponse & { key: string };

/** `seq` tells two equal gains apart. */
export type PointsGain = { points: number; seq: number };

type PlayerError = {
  /**
   * "retry": nobody knows whether the response was stored, and it can be sent again. "server": it was refused, and may
   * be changed. "finish": the session could not be finished.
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
  /** Right responses in a row. */
  combo: number;
  bestCombo: number;
  points: number;
  gain: PointsGain | null;
  pending: Record<number, PendingAnswer>;
  /** The question whose response is on its way while the student waits for it. */
  sending: number | null;
  error: PlayerError | null;
  summary: SessionSummary | null;
  /** Why the session has ended, where that needs a word. */
  endNote: string | null;
  /** Responses that didn't reach the school before the end. */
  lost: number[];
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
  | { type: 'loaded' | 'synced' | 'timed'; session: PracticeSession }
  | { type: 'startFailed'; error: unknown }
  | { type: 'retryStart' | 'next' | 'skip' | 'notOver' }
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

const SEND_RETRY_TEXT = 'Nie udało się wysłać odpowiedzi.';

type Part<Fields extends keyof PlayerState> = Pick<PlayerState, Fields>;

export const answeredCount = ({ results }: Part<'results'>) => Object.keys(results).length;

export const allAnswered = ({ items, results }: Part<'items' | 'results'>) =>
  items.length > 0 && items.every(({ position }) => results[position]);

/**
 * Another question is open, so the one on screen can be left for later. In practice it is one that the app knows: two
 * others would lead to each other for ever.
 */
export const canSkip = ({ session, items, results, current }: Part<'session' | 'items' | 'results' | 'current'>) =>
  session?.kind === 'TEST'
    ? items.length - answeredCount({ results }) > 1
    : items.some(({ position, type }) => position !== current && !results[position] && isKnownQuestionType(type));

/** The response is on its way, or nobody knows whether it arrived: it stays as it is. */
export const answerFrozen = ({ pending }: Part<'pending'>, position: number) => pending[position] !== undefined;

/** A response that waits to be sent again goes as it was, whatever is given now. */
export const pendingFor = (
  { pending }: Part<'pending'>,
  position: number,
  answer: { response: QuestionResponse; timeMs: number },
  newKey: () => string,
): PendingAnswer => pending[position] ?? { position, ...answer, key: newKey() };

/** What went wrong, as far as it concerns the question on screen. A hand-in and a response can both have failed. */
export function errorsOf({ pending, current, sending, error }: PlayerState): PlayerError[] {
  const isLost = current !== null && current !== sending && pending[current];
  const lost = { kind: 'retry' as const, text: SEND_RETRY_TEXT };
  return [...(error ? [error] : []), ...(isLost ? [lost] : [])];
}

/** From 0 to 1. */
export function progressOf(state: Part<'phase' | 'items' | 'results'>): number {
  if (state.phase === 'summary') return 1;
  return state.items.length > 0 ? answeredCount(state) / state.items.length : 0;
}

const inOrder = (items: readonly SessionItem[]) => [...items].sort((a, b) => a.position - b.position);

/** What number a question has, from 1; 0 for none. */
export const ordinalOf = (items: readonly SessionItem[], position: number | null) =>
  inOrder(items).findIndex((item) => item.position === position) + 1;

/** "3 z 12" */
export const placeOf = ({ items }: Part<'items'>, position: number) =>
  `${ordinalOf(items, position)} z ${items.length}`;

export const testNav = ({ items, results, seen, current }: Part<'items' | 'results' | 'seen' | 'current'>) =>
  inOrder(items).map(({ position }, index): NavCell => {
    const state = results[position] ? 'answered' : seen.includes(position) ? 'skipped' : 'todo';
    return { position, n: index + 1, state: position === current ? 'current' : state };
  });

export const lostResponseText = (items: readonly SessionItem[], position: number) =>
  `Nie udało się wysłać odpowiedzi na pytanie ${ordinalOf(items, position)}.`;

/** What the end has to say beside its result. */
export const endNoteOf = ({ endNote, lost, items }: Part<'endNote' | 'lost' | 'items'>) =>
  [endNote, ...lost.map((position) => lostResponseText(items, position))].filter(Boolean).join(' ') || null;

/** The next open question after the current one; after the last one it goes on from the first. */
export function nextUnanswered(
  positions: readonly number[],
  answered: ReadonlySet<number>,
  current: number | null,
): number | null {
  const sorted = [...positions].sort((a, b) => a - b);
  const place = current === null ? -1 : sorted.indexOf(current);
  const others = place < 0 ? sorted : [...sorted.slice(place + 1), ...sorted.slice(0, place)];
  return others.find((position) => !answered.has(position)) ?? null;
}

/**
 * The school refused a response because of how the session stands there: it is over ("finish"), it holds that response
 * already ("state"), or the response is simply not taken ("error"). A test that takes no response has been closed.
 */
export function after409(
  { status, kind, items }: Pick<PracticeSession, 'status' | 'kind' | 'items'>,
  position: number,
): 'finish' | 'state' | 'error' {
  if (status === 'FINISHED') return 'finish';
  if (items.some((item) => item.position === position && item.answer)) return 'state';
  return kind === 'TEST' ? 'finish' : 'error';
}
