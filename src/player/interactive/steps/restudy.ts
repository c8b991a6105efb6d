// After a wrong answer the lesson can show once more where it was explained.

import type { FragmentBody, FragmentScreen, ScreenAnchor } from '#/content/screens/types';
import type { AnswerResult, SessionItem } from '#/learning/sessions/types';
import type { ScreensStepNow } from './types';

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

/** `body` is that of the fragment that the answer leads back to. */
export function restudyStep({ returnTo, next }: AnswerResult, body: Body, inLesson: boolean): ScreensStepNow | null {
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
