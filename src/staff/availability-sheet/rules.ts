// Hours of duty and of time off, as they are set.

import { DAY_MINUTES, patternDiff, type MinuteRange, type DutyPattern } from '#/scheduling/availability/duty-hours';
import type { AvailabilityTemplate } from '#/scheduling/availability/types';

const MIN_BLOCK_MINUTES = 15;

/** The two fields of a block keep its start before its end. */
export const withStart = ({ to }: MinuteRange, picked: number): MinuteRange => ({
  from: Math.max(0, Math.min(picked, to - MIN_BLOCK_MINUTES)),
  to,
});

/** A clock has no 24:00: midnight as an end is the end of the day. */
export const withEnd = ({ from }: MinuteRange, picked: number): MinuteRange => ({
  from,
  to: Math.min(DAY_MINUTES, Math.max(picked || DAY_MINUTES, from + MIN_BLOCK_MINUTES)),
});

const FIRST_BASE = 480;
const PAUSE_BEFORE = 60;
const BLOCK_MINUTES = 120;

/** An hour after the last block, two hours long; null when the day has no room for it. */
export function nextBlock(blocks: readonly MinuteRange[]): MinuteRange | null {
  const from = (blocks.at(-1)?.to ?? FIRST_BASE) + PAUSE_BEFORE;
  const to = Math.min(DAY_MINUTES, from + BLOCK_MINUTES);
  return to - from >= MIN_BLOCK_MINUTES ? { from, to } : null;
}

/** Whether the edited days differ from what is stored. */
export function isChanged(templates: readonly AvailabilityTemplate[], edited: DutyPattern): boolean {
  const { toDeactivate, toCreate } = patternDiff(templates, edited);
  return toDeactivate.length + toCreate.length > 0;
}

/** 7.5 h dyżuru */
export const dutyHint = (minutes: number) =>
  minutes > 0 ? `${Math.round(minutes / 6) / 10} h dyżuru` : 'Brak dyżuru w tym dniu';
