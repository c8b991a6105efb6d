// Duty hours while they are edited: whole days that differ from what is stored.

import { DAY_MINUTES, patternDiff, type DutyPattern, type MinuteRange } from '#/scheduling/availability/duty-hours';
import type { AvailabilityTemplate } from '#/scheduling/availability/types';
import { MIN_BLOCK_MINUTES } from '../hours';

const FIRST_BASE = 480;
const PAUSE_BEFORE = 60;
const BLOCK_MINUTES = 120;

/** An hour after the last block, two hours long; null when the day has no room for it. */
export function nextBlock(blocks: readonly MinuteRange[]): MinuteRange | null {
  const from = (blocks.at(-1)?.to ?? FIRST_BASE) + PAUSE_BEFORE;
  const to = Math.min(DAY_MINUTES, from + BLOCK_MINUTES);
  return to - from >= MIN_BLOCK_MINUTES ? { from, to } : null;
}

export function isChanged(templates: readonly AvailabilityTemplate[], edited: DutyPattern): boolean {
  const { toDeactivate, toCreate } = patternDiff(templates, edited);
  return toDeactivate.length + toCreate.length > 0;
}

/** 7.5 h dyżuru */
export const dutyHint = (minutes: number) =>
  minutes > 0 ? `${Math.round(minutes / 6) / 10} h dyżuru` : 'Brak dyżuru w tym dniu';
