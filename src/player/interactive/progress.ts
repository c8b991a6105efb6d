// How far a student is in an interactive lesson, and what comes next.

import type { FragmentProgress, InteractiveContent, PracticeSession, SessionItem } from '#/learning/sessions/types';
import { isCheck, isOpen, type ScreensStep } from './steps';

const fragmentsOf = ({ interactive }: Pick<PracticeSession, 'interactive'>) => interactive?.fragments ?? [];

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
  const fragments = fragmentsOf({ interactive });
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
export function screensPrimaryLabel(session: PracticeSession, step: ScreensStep): string {
  if (step.highlightAnchorId || typeof step.resumePosition === 'number') return 'Rozumiem, dalej';
  const open = session.items.filter(isOpen);
  if (open.some((item) => !isCheck(item) && item.fragmentId === step.fragmentId)) return 'Przejdź do pytań';
  const isElsewhere = ({ fragmentId, status }: FragmentProgress) =>
    fragmentId !== step.fragmentId && status !== 'PASSED';
  if (fragmentsOf(session).some(isElsewhere)) return 'Dalej';
  return open.some(isCheck) ? 'Przejdź do pytań' : 'Zakończ lekcję';
}

export function passedFragments(session: PracticeSession): { passed: number; total: number } {
  const fragments = fragmentsOf(session);
  return { passed: fragments.filter(({ status }) => status === 'PASSED').length, total: fragments.length };
}

/** Whether the student has done anything of it before. */
export const isBegun = (session: PracticeSession) =>
  session.items.some(({ answer }) => answer) || fragmentsOf(session).some(({ status }) => status !== 'PENDING');

/** The fragments whose text has changed since it was loaded: the questions are about the new one. */
export function needsContentRefetch(session: PracticeSession, content: InteractiveContent | undefined): string[] {
  if (!content) return [];
  const hashes = new Map(content.fragments.map(({ id, bodyHash }) => [id, bodyHash]));
  return fragmentsOf(session)
    .filter(({ fragmentId, expectedBodyHash: hash }) => typeof hash === 'string' && hash !== hashes.get(fragmentId))
    .map(({ fragmentId }) => fragmentId);
}

/** A question gives one hint, and one without a role none. */
export const hintOffered = ({ hintAvailable, role }: Pick<SessionItem, 'hintAvailable' | 'role'>, isAsked: boolean) =>
  !isAsked && hintAvailable !== false && Boolean(role);

/**
 * The parts passed and the final questions answered, of all there are, from 0 to 1. For a bar over the whole lesson,
 * which no screen has yet.
 */
export function answeredShare(session: PracticeSession): number {
  const { passed, total } = passedFragments(session);
  const checks = session.items.filter(isCheck);
  const all = total + checks.length;
  return all === 0 ? 0 : (passed + checks.filter((one) => !isOpen(one)).length) / all;
}

/**
 * The fragment that is remembered least; one that nobody has measured yet counts as remembered. For advice on what to
 * repeat, which no screen gives yet.
 */
export const weakestFragmentId = (session: PracticeSession): string | null =>
  [...fragmentsOf(session)].sort((a, b) => (a.retrievability ?? 1) - (b.retrievability ?? 1))[0]?.fragmentId ?? null;

/** How long to wait for the word that a student's progress has changed. */
const PROGRESS_FRAME_WAIT_MS = 5000;

type Wait = { frameAt?: number | null; now: number; startedAt: number; windowMs?: number };

/** For a screen that waits for that word. None does yet: each reads the progress again. */
export function progressWaitState({ frameAt, now, startedAt, windowMs = PROGRESS_FRAME_WAIT_MS }: Wait) {
  if (typeof frameAt === 'number') return 'arrived';
  return now - startedAt >= windowMs ? 'timeout' : 'waiting';
}
