// Where an interactive lesson goes on. The school keeps the student's place; the phone only reads it from the session.

import type { FragmentBody, FragmentScreen, ScreenAnchor } from '#/content/screens/types';
import type { AnswerResult, PracticeSession, SessionItem } from '#/learning/sessions/types';

/** The screen of a fragment that is shown, perhaps to read a place again and then return to a question. */
export type ScreensStep = {
  kind: 'SCREENS';
  fragmentId: string;
  /** From 0. */
  screenIndex: number;
  highlightAnchorId?: string | null;
  resumePosition?: number | null;
};

/** What an interactive lesson shows. All but the feedback can be told from the session at any time. */
export type PlayerStep =
  | ScreensStep
  | { kind: 'QUESTION'; position: number }
  | { kind: 'FEEDBACK'; position: number; response: AnswerResult }
  | { kind: 'CHECK_INTRO' }
  | { kind: 'RESULT' };

type Items = Pick<PracticeSession, 'items'>;

/** One of the final questions. */
export const isCheck = ({ role }: SessionItem) => role === 'CHECK';
export const isOpen = ({ answer }: SessionItem) => !answer;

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
export function screensExit({ resumePosition, highlightAnchorId, fragmentId }: ScreensStep): ScreensExit {
  if (typeof resumePosition === 'number') return { kind: 'QUESTION', position: resumePosition };
  return highlightAnchorId ? { kind: 'REFRESH' } : { kind: 'REPORT_SCREENS_DONE', fragmentId };
}

type Body = FragmentBody | null | undefined;
type AnchorId = string | null | undefined;

/** The final questions are answered without a look into the lesson. */
export const isLessonPhase = ({ role }: Pick<SessionItem, 'role'>) => role === 'IN_LESSON' || role === 'SIMILAR';

export const anchorIn = (body: Body, anchorId: AnchorId): ScreenAnchor | null =>
  (anchorId && body?.screens?.flatMap(({ anchors = [] }) => anchors).find(({ id }) => id === anchorId)) || null;

/** Whether the place stands out on this screen: an anchor may also mean a screen as a whole. */
export function isMarkedOn(screen: FragmentScreen | undefined, anchorId: AnchorId): boolean {
  const { line, step, nodeId } = screen?.anchors?.find(({ id }) => id === anchorId) ?? {};
  return (line ?? step ?? nodeId) !== undefined;
}

/** The id may also be that of a screen. */
function screenIndexForAnchor(body: Body, anchorId: AnchorId): number {
  const screenId = anchorIn(body, anchorId)?.screenId ?? anchorId;
  return Math.max(0, body?.screens?.findIndex(({ id }) => id === screenId) ?? 0);
}

/**
 * After a wrong response the lesson can show once more where it was explained. `body` is that of the fragment that the
 * response leads back to.
 */
export function restudyStep({ returnTo, next }: AnswerResult, body: Body, inLesson: boolean): ScreensStep | null {
  if (!returnTo || !inLesson) return null;
  const { fragmentId, anchorId } = returnTo;
  return {
    kind: 'SCREENS',
    fragmentId,
    screenIndex: screenIndexForAnchor(body, anchorId),
    ...(anchorId && { highlightAnchorId: anchorId }),
    ...(next && { resumePosition: next.position }),
  };
}
