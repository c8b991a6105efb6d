import type { QueryClient } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { invalidateScheduling } from '#/scheduling/writing/write';
import { affectsAiCredits, affectsPractice, affectsSchedule } from './rules';

/** Reads again what a notification of this type tells of. */
export function refreshFor(type: string, cache: QueryClient) {
  const refresh = (root: string) => void cache.invalidateQueries({ queryKey: [root] });
  refresh(ROOT.notifications);
  if (affectsSchedule(type)) invalidateScheduling(cache);
  if (type === 'AI_SUMMARY_READY') refresh(ROOT.aiArtifacts);
  if (affectsAiCredits(type)) refresh(ROOT.aiCredits);
  if (type === 'MESSAGE_RECEIVED') refresh(ROOT.conversations);
  if (affectsPractice(type)) refresh(ROOT.practice);
}
