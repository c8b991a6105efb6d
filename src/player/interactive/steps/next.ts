// Where a lesson goes on. The school keeps the student's place; the phone only reads it from the session.

import type { PracticeSession, SessionItem } from '#/learning/sessions/types';
import type { PlayerStep, ScreensStepNow } from './types';

type Items = Pick<PracticeSession, 'items'>;

const isCheck = ({ role }: SessionItem) => role === 'CHECK';
const isOpen = ({ answer }: SessionItem) => !answer;

const sortedItems = ({ items }: Items) => [...items].sort((a, b) => a.position - b.position);

/** The next question about a fragment, but for the final ones. */
const nextOpenItem = (session: Items, fragmentId: string): SessionItem | null =>
  sortedItems(session).find((item) => item.fragmentId === fragmentId && isOpen(item) && !isCheck(item)) ?? null;

/** The first final question that is still open. */
export const firstCheckPosition = (session: Items): number | null =>
  sortedItems(session).find((item) => isCheck(item) && isOpen(item))?.position ?? null;

export function initialStep(session: PracticeSession): PlayerStep {
  if (session.status === 'FINISHED') return { kind: 'RESULT' };
  const fragment = session.interactive?.fragments.find(({ status }) => status !== 'PASSED');
  if (fragment) {
    const { fragmentId, status } = fragment;
    const item = status === 'PENDING' ? null : nextOpenItem(session, fragmentId);
    return item ? { kind: 'QUESTION', position: item.position } : { kind: 'SCREENS', fragmentId, screenIndex: 0 };
  }
  const position = firstCheckPosition(session);
  if (position === null) return { kind: 'RESULT' };
  const hasBegun = session.items.some((item) => isCheck(item) && !isOpen(item));
  return hasBegun ? { kind: 'QUESTION', position } : { kind: 'CHECK_INTRO' };
}

type ScreensExit =
  | { kind: 'QUESTION'; position: number }
  | { kind: 'REFRESH' }
  | { kind: 'REPORT_SCREENS_DONE'; fragmentId: string };

/** What follows the last screen: a place read again leads back, and only a first reading is reported. */
export function screensExit({ resumePosition, highlightAnchorId, fragmentId }: ScreensStepNow): ScreensExit {
  if (typeof resumePosition === 'number') return { kind: 'QUESTION', position: resumePosition };
  return highlightAnchorId ? { kind: 'REFRESH' } : { kind: 'REPORT_SCREENS_DONE', fragmentId };
}
