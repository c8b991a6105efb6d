import type { QueryClient } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { refreshWidgets } from '#/widgets/refresh';

/** Everything on screen that may show another picture once the schedule has changed. */
export const SCHEDULING_QUERY_ROOTS = [
  ROOT.lessons,
  ROOT.lessonSeries,
  ROOT.termProposals,
  ROOT.inbox,
  ROOT.liveSessions,
  ROOT.todo,
  ROOT.topicCoverage,
  ROOT.freeSlots,
] as const;

/** The end of every change of the schedule, whoever made it: one of our writes, a push or a live event. */
export function invalidateScheduling(client: QueryClient) {
  void refreshWidgets({ force: true });
  for (const root of SCHEDULING_QUERY_ROOTS) void client.invalidateQueries({ queryKey: [root] });
}
