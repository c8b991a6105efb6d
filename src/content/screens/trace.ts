import type { TraceScreen, TraceStep } from './types';

/** A position in a trace. It is immutable: moving returns a new one. */
export type TraceModel = Readonly<{
  count: number;
  /** From 0. */
  index: number;
  step?: TraceStep;
  lines: readonly number[];
  note: string;
  state: NonNullable<TraceStep['state']>;
  isFirst: boolean;
  isLast: boolean;
  next: () => TraceModel;
  prev: () => TraceModel;
  goTo: (index: number) => TraceModel;
}>;

/** Accepts any number; those out of range become the first or the last step. */
function modelAt(steps: readonly TraceStep[], at: number): TraceModel {
  const last = Math.max(steps.length - 1, 0);
  const index = Math.min(Math.max(Math.trunc(at) || 0, 0), last);
  const step = steps[index];
  return Object.freeze({
    count: steps.length,
    index,
    step,
    lines: step?.lines ?? [],
    note: step?.note ?? '',
    state: step?.state ?? [],
    isFirst: index === 0,
    isLast: index === last,
    next: () => modelAt(steps, index + 1),
    prev: () => modelAt(steps, index - 1),
    goTo: (to) => modelAt(steps, to),
  });
}

export const createTrace = (screen: Pick<TraceScreen, 'steps'>, start = 0) => modelAt(screen.steps ?? [], start);
