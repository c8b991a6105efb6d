// The only way in which the state of a player changes. What changes nothing gives back the state it was given.

import type { AnswerResult, AnswerVerdict, PracticeSession, SessionItem } from '#/learning/sessions/types';
import { isPositive } from '../question/rules';
import type { ItemResult } from '../question/types';
import { answerFrozen, nextUnanswered, type PlayerAction, type PlayerState } from './state';

export const initialPlayer: PlayerState = {
  phase: 'loading',
  session: null,
  items: [],
  drafts: {},
  results: {},
  current: null,
  seen: [],
  combo: 0,
  bestCombo: 0,
  points: 0,
  gain: null,
  pending: {},
  sending: null,
  error: null,
  summary: null,
  endNote: null,
  lost: [],
  startError: null,
  answeredSeq: 0,
  finishFailures: 0,
  revealed: [],
  flagged: [],
};

/** The responses that the school holds already. */
const resultsFrom = (items: readonly SessionItem[]): Record<number, ItemResult> =>
  Object.fromEntries(
    items.flatMap(({ position, answer }) => {
      if (!answer) return [];
      const willReturn = items.some(({ requeueOf }) => requeueOf === position);
      return [[position, { ...answer, points: answer.points ?? 0, willReturn }]];
    }),
  );

const appendItem = (items: SessionItem[], item: SessionItem | undefined): SessionItem[] =>
  !item || items.some(({ position }) => position === item.position) ? items : [...items, item];

function nextCombo(combo: number, verdict: AnswerVerdict): number {
  if (verdict === 'RECORDED') return combo;
  return isPositive(verdict) ? combo + 1 : 0;
}

const without = <T>(all: Record<number, T>, position: number): Record<number, T> => {
  const { [position]: _, ...others } = all;
  return others;
};

/** Earlier responses that go once more beside it end no wait for the one that was just given. */
const sendingAfter = ({ sending }: PlayerState, position: number) => (sending === position ? null : sending);

/** The offer to finish once more stays while the student goes on. */
const finishErrorOf = ({ error }: PlayerState) => (error?.kind === 'finish' ? error : null);

const nextOpen = ({ items, results }: PlayerState, current: number | null) =>
  nextUnanswered(
    items.map(({ position }) => position),
    new Set(Object.keys(results).map(Number)),
    current,
  );

const show = (state: PlayerState, current: number | null): PlayerState => ({
  ...state,
  current,
  seen: current === null || state.seen.includes(current) ? state.seen : [...state.seen, current],
  error: finishErrorOf(state),
});

/** The session as the school has it, at its first open question. */
function take(state: PlayerState, session: PracticeSession): PlayerState {
  const { items } = session;
  const next = { ...state, phase: 'playing' as const, session, items, results: resultsFrom(items) };
  const pending = Object.fromEntries(
    Object.entries(state.pending).filter(([position]) => !next.results[Number(position)]),
  );
  return { ...show(next, nextOpen(next, null)), pending, sending: null, error: null };
}

function load(session: PracticeSession): PlayerState {
  const state = take(initialPlayer, session);
  return { ...state, points: Object.values(state.results).reduce((sum, { points }) => sum + points, 0) };
}

function answered(state: PlayerState, { position, appended, ...graded }: AnswerResult): PlayerState {
  const points = graded.points ?? 0;
  const combo = nextCombo(state.combo, graded.result);
  return {
    ...state,
    results: { ...state.results, [position]: { ...graded, points, willReturn: Boolean(appended) } },
    items: appendItem(state.items, appended),
    combo,
    bestCombo: Math.max(state.bestCombo, combo),
    points: state.points + points,
    gain: points > 0 ? { points, seq: (state.gain?.seq ?? 0) + 1 } : state.gain,
    pending: without(state.pending, position),
    sending: sendingAfter(state, position),
    error: finishErrorOf(state),
    answeredSeq: state.answeredSeq + 1,
  };
}

export function playerReducer(state: PlayerState, action: PlayerAction): PlayerState {
  switch (action.type) {
    case 'loaded':
      return load(action.session);
    case 'synced':
      return take(state, action.session);
    case 'timed': {
      const { status, deadlineAt, clockOffsetMs, items } = action.session;
      const session = state.session && { ...state.session, status, deadlineAt, clockOffsetMs };
      const next = { ...state, session, results: { ...resultsFrom(items), ...state.results } };
      const { current } = state;
      const isAnsweredElsewhere = current !== null && next.results[current] && !state.results[current];
      return isAnsweredElsewhere ? show(next, nextOpen(next, current)) : next;
    }
    case 'startFailed':
      return { ...state, phase: 'failed', startError: action.error };
    case 'retryStart':
      return state.phase === 'failed' ? { ...state, phase: 'loading', startError: null } : state;
    case 'draft': {
      const { position, response } = action;
      if (state.results[position] || answerFrozen(state, position)) return state;
      return { ...state, drafts: { ...state.drafts, [position]: response } };
    }
    case 'send': {
      const pending = { ...state.pending, [action.pending.position]: action.pending };
      return { ...state, pending, sending: action.pending.position, error: finishErrorOf(state) };
    }
    case 'answered':
      return answered(state, action.result);
    case 'failed': {
      const { position, refusal } = action;
      const sending = sendingAfter(state, position);
      if (refusal === null) return { ...state, sending };
      const lost = state.phase === 'finishing' ? [...state.lost, position] : state.lost;
      const isShown = state.phase === 'playing' && state.current === position;
      const error = isShown ? { kind: 'server' as const, text: refusal } : state.error;
      return { ...state, sending, pending: without(state.pending, position), error, lost };
    }
    case 'next':
      return show(state, nextOpen(state, state.current));
    case 'skip': {
      const next = nextOpen(state, state.current);
      return next === null ? state : show(state, next);
    }
    case 'goto':
      return state.items.some(({ position }) => position === action.position) ? show(state, action.position) : state;
    case 'reveal':
      return { ...state, revealed: [...state.revealed, action.position] };
    case 'flag':
      return { ...state, flagged: [...state.flagged, action.questionId] };
    case 'finishing':
      return { ...state, phase: 'finishing', error: null, sending: null, endNote: action.note ?? state.endNote };
    case 'notOver':
      return { ...state, phase: 'playing', endNote: null, finishFailures: 0 };
    case 'finished':
      return { ...state, phase: 'summary', summary: action.summary, error: null, pending: {}, finishFailures: 0 };
    case 'finishFailed': {
      const error = { kind: 'finish' as const, text: action.text };
      return { ...state, phase: 'playing', error, finishFailures: state.finishFailures + 1 };
    }
  }
}
