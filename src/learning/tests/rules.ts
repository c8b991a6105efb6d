// How a test stands for the student, and what can be done with it now.

import type { Instant } from '#/ui/dates';
import { dueLabel } from '../dates';
import type { TestItem } from './queries';
import type { MyTestState, PracticeTest } from './types';

export type TestCardState =
  | { kind: 'loading' | 'error' | 'result' }
  | { kind: 'unavailable'; reason: string }
  | { kind: 'inProgress'; sessionId: string }
  /** `retry`: it isn't the first attempt. */
  | { kind: 'available'; retry: boolean };

const isAhead = (at: string | null, now: Instant): at is string => Date.parse(at ?? '') > new Date(now).getTime();

/** Still to come, and the test can be handed in until then. */
export const closingLabel = ({ closesAt }: Pick<PracticeTest, 'closesAt'>, now: Instant) =>
  isAhead(closesAt, now) ? dueLabel(closesAt, now) : null;

/** Why there is nothing to do with the test. */
function unavailableText(test: PracticeTest, { reason, attempts, maxAttempts }: MyTestState, now: Instant): string {
  if (reason?.trim()) return reason.trim();
  if (test.closed || test.status === 'CLOSED') return 'Sprawdzian jest zamknięty.';
  if (isAhead(test.opensAt, now)) return `Otwiera się ${dueLabel(test.opensAt, now)}.`;
  if (maxAttempts > 0 && attempts >= maxAttempts) return 'Wykorzystano wszystkie podejścia.';
  return 'Sprawdzian jest teraz niedostępny.';
}

export function testCardState(
  test: PracticeTest,
  my: MyTestState | null,
  now: Instant = new Date(),
  failed = false,
): TestCardState {
  if (!my) return { kind: failed ? 'error' : 'loading' };
  if (my.inProgressSessionId) return { kind: 'inProgress', sessionId: my.inProgressSessionId };
  if (my.canStart) return { kind: 'available', retry: my.attempts > 0 };
  return my.best ? { kind: 'result' } : { kind: 'unavailable', reason: unavailableText(test, my, now) };
}

/** The test that the student is in the middle of. */
export function runningTest(items: readonly TestItem[]) {
  for (const { test, my } of items) if (my?.inProgressSessionId) return { test, sessionId: my.inProgressSessionId };
  return null;
}

/** What a student should see first. */
const RANKS: Record<TestCardState['kind'], number> = {
  inProgress: 0,
  available: 1,
  loading: 2,
  error: 2,
  unavailable: 3,
  result: 4,
};
export const testRank = ({ kind }: TestCardState) => RANKS[kind];
export const testNeedsAction = ({ kind }: TestCardState) => kind === 'inProgress' || kind === 'available';

export type TestScore = {
  pct: number | null;
  /** Right ones of all questions: 9/12. */
  share: string;
  /** Both in one line: 75% · 9/12. */
  line: string;
  passed: boolean;
};

/** The best attempt. */
export function testScore(my: MyTestState | null): TestScore | null {
  if (!my?.best) return null;
  const { scorePct, correct, total, passed } = my.best;
  const pct = scorePct === null ? null : Math.round(scorePct);
  const share = `${correct}/${total}`;
  return { pct, share, line: pct === null ? share : `${pct}% · ${share}`, passed };
}
