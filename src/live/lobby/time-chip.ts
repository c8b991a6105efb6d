import type { ScheduledLesson } from '#/scheduling/lessons/types';
import type { ChipTone } from '#/ui';

const MINUTE_MS = 60_000;

/** How far away the lesson is. */
export function timeChip(
  { startsAt, endsAt }: Pick<ScheduledLesson, 'startsAt' | 'endsAt'>,
  now: number,
): { label: string; tone: ChipTone } {
  const start = Date.parse(startsAt);
  if (now > Date.parse(endsAt)) return { label: 'po czasie', tone: 'muted' };
  if (now >= start) return { label: 'trwa', tone: 'lime' };
  const minutes = Math.round((start - now) / MINUTE_MS);
  if (minutes < 1) return { label: 'zaraz', tone: 'lime' };
  if (minutes < 60) return { label: `za ${minutes} min`, tone: 'info' };
  if (minutes < 1440) return { label: `za ${Math.round(minutes / 60)} h`, tone: 'info' };
  return { label: `za ${Math.round(minutes / 1440)} dni`, tone: 'muted' };
}
