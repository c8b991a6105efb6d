// What the screens want to know of a player's state.

import type { QuestionResponse, SessionItem } from '#/learning/sessions/types';
import type { NavCell, PendingAnswer, PlayerError, PlayerState } from './types';

const SEND_RETRY_TEXT = 'Nie udało się wysłać odpowiedzi.';

type Part<Fields extends keyof PlayerState> = Pick<PlayerState, Fields>;

export const answeredCount = ({ results }: Part<'results'>) => Object.keys(results).length;

export const allAnswered = ({ items, results }: Part<'items' | 'results'>) =>
  items.length > 0 && items.every(({ position }) => results[position]);

/** Another question is open, so the one on screen can be left for later. */
export const canSkip = (state: Part<'items' | 'results'>) => state.items.length - answeredCount(state) > 1;

/** The answer is on its way, or nobody knows whether it arrived: it stays as it is. */
export const answerFrozen = ({ pending }: Part<'pending'>, position: number) => pending[position] !== undefined;

/** An answer that waits to be sent again goes as it was, whatever is given now. */
export const pendingFor = (
  { pending }: Part<'pending'>,
  position: number,
  answer: { response: QuestionResponse; timeMs: number },
  newKey: () => string,
): PendingAnswer => pending[position] ?? { position, ...answer, key: newKey() };

/** What went wrong, as far as it concerns the question on screen. A hand-in and an answer can both have failed. */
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

export const testNav = ({ items, results, seen, current }: Part<'items' | 'results' | 'seen' | 'current'>) =>
  inOrder(items).map(({ position }, index): NavCell => {
    const state = results[position] ? 'answered' : seen.includes(position) ? 'skipped' : 'todo';
    return { position, n: index + 1, state: position === current ? 'current' : state };
  });
