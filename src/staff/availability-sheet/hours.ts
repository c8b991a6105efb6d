// The hours of a block of duty and of time off, as their two fields set them.

import { DAY_MINUTES, type MinuteRange } from '#/scheduling/availability/duty-hours';

export const MIN_BLOCK_MINUTES = 15;

export const withStart = ({ to }: MinuteRange, picked: number): MinuteRange => ({
  from: Math.max(0, Math.min(picked, to - MIN_BLOCK_MINUTES)),
  to,
});

/** A clock has no 24:00: midnight as an end is the end of the day. */
export const withEnd = ({ from }: MinuteRange, picked: number): MinuteRange => ({
  from,
  to: Math.min(DAY_MINUTES, Math.max(picked || DAY_MINUTES, from + MIN_BLOCK_MINUTES)),
});
