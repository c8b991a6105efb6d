// How far a student is in an interactive lesson, and what comes next.

import type { FragmentProgress, PracticeSession, SessionItem } from '#/learning/sessions/types';

/** The screen of a fragment that is shown, perhaps to read a place again and then return to a question. */
export type ScreensStep = {
  fragmentId: string;
  /** From 0. */
  screenIndex: number;
  highlightAnchorId?: string | null;
  resumePosition?: number | null;
};

const isCheck = ({ role }: SessionItem) => role === 'CHECK';
const isOpen = ({ answer }: SessionItem) => !answer;

/** The share that is done, from 0 to 1: each screen, each passed fragment and each final question counts as one. */
export function lessonShare(
  { items, interactive }: Pick<PracticeSession, 'items' | 'interactive'>,
  screensOf: (fragmentId: string) => number,
  step: ScreensStep | null,
): number {
  const sizeOf = ({ fragmentId }: FragmentProgress) => Math.max(1, screensOf(fragmentId));
  const doneOf = (fragment: FragmentProgress) => {
    const screens = sizeOf(fragment);
    if (fragment.status === 'PASSED') return screens + 1;
    if (fragment.status === 'SCREENS_DONE') return screens;
    return step?.fragmentId === fragment.fragmentId ? Math.min(screens, step.screenIndex + 1) : 0;
  };
  const fragments = interactive?.fragments ?? [];
  const checks = items.filter(isCheck);
  const total = fragments.reduce((sum, fragment) => sum + sizeOf(fragment) + 1, checks.length);
  const done = fragments.reduce((sum, fragment) => sum + doneOf(fragment), checks.filter((one) => !isOpen(one)).length);
  return total === 0 ? 0 : done / total;
}

/** "2 z 4" among the questions of the same fragment, or among the final ones. */
export function questionPlace(items: readonly SessionItem[], item: SessionItem) {
  if (item.role === 'SIMILAR') return null;
  const peers = items.filter((one) =>
    isCheck(item) ? isCheck(one) : !isCheck(one) && one.role !== 'SIMILAR' && one.fragmentId === item.fragmentId,
  );
  if (!peers.some(({ position }) => position === item.position)) return null;
  return { current: peers.filter(({ position }) => position <= item.position).length, total: peers.length };
}

/** What the main button under a screen leads to. */
export function screensPrimaryLabel({ items, interactive }: PracticeSession, step: ScreensStep): string {
  if (step.highlightAnchorId || typeof step.resumePosition === 'number') return 'Rozumiem, dalej';
  const open = items.filter(isOpen);
  if (open.some((item) => !isCheck(item) && item.fragmentId === step.fragmentId)) return 'Przejdź do pytań';
  const isElsewhere = ({ fragmentId, status }: FragmentProgress) =>
    fragmentId !== step.fragmentId && status !== 'PASSED';
  if (interactive?.fragments.some(isElsewhere)) return 'Dalej';
  return open.some(isCheck) ? 'Przejdź do pytań' : 'Zakończ lekcję';
}
