// How a finished session went, and whether that is worth a party.

import type { DailyGoal } from '#/learning/practice/types';
import type { SessionSummary } from '#/learning/sessions/types';

export const accuracyPct = ({ total, correct }: Pick<SessionSummary, 'total' | 'correct'>) =>
  total > 0 ? Math.round((100 * correct) / total) : 0;

/** `goalBefore` is how many of the day's sessions were done before this one, where that is known. */
export function goalJustReached(goalBefore: number | null, { goal, done }: DailyGoal): boolean {
  if (goal <= 0 || done < goal) return false;
  return goalBefore === null ? done === goal : goalBefore < goal;
}

export function celebrate(summary: SessionSummary, goalBefore: number | null, gamification: boolean): boolean {
  if (summary.kind === 'TEST' || summary.kind === 'PREVIEW' || summary.total === 0) return false;
  return summary.perfect || (gamification && goalJustReached(goalBefore, summary.dailyGoal));
}
