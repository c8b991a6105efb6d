// What else a session tells.

import type { InteractiveContent, PracticeSession, SessionItem } from '#/learning/sessions/types';

const fragmentsOf = ({ interactive }: Pick<PracticeSession, 'interactive'>) => interactive?.fragments ?? [];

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
 * The parts passed and the final questions answered, of all there are, from 0 to 1. For a bar over the whole lesson, which
 * no screen has yet.
 */
export function answeredShare(session: PracticeSession): number {
  const { passed, total } = passedFragments(session);
  const checks = session.items.filter(({ role }) => role === 'CHECK');
  const all = total + checks.length;
  return all === 0 ? 0 : (passed + checks.filter(({ answer }) => answer).length) / all;
}

/**
 * The fragment that is remembered least; one that nobody has measured yet counts as remembered. For advice on what to
 * repeat, which no screen gives yet.
 */
export const weakestFragmentId = (session: PracticeSession): string | null =>
  [...fragmentsOf(session)].sort((a, b) => (a.retrievability ?? 1) - (b.retrievability ?? 1))[0]?.fragmentId ?? null;
