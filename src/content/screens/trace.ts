import type { TraceScreen, TraceStep } from './types';

/** Where somebody stands in a trace. It never changes: a move gives another one. */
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

/** Any number is a place: those outside the steps are the first and the last one. */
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
