// Lessons at the same time stand side by side.

import { byStart } from '#/scheduling/terms/order';
import type { Term } from '#/scheduling/terms/types';

/** `level` counts from the left among `levels` equal columns of the day. */
export type ColumnPlacement<T> = { item: T; level: number; levels: number };

/** Puts lessons that overlap, directly or through others, side by side in as few columns as they need. */
export function layoutColumn<T extends Term>(items: readonly T[]): ColumnPlacement<T>[] {
  const placed: ColumnPlacement<T>[] = [];
  let cluster: ColumnPlacement<T>[] = [];
  let active: { until: number; level: number }[] = [];

  const closeCluster = () => {
    const levels = Math.max(0, ...cluster.map(({ level }) => level)) + 1;
    placed.push(...cluster.map((one) => ({ ...one, levels })));
    cluster = [];
  };

  for (const item of [...items].sort(byStart)) {
    const start = Date.parse(item.startsAt);
    active = active.filter(({ until }) => until > start);
    if (active.length === 0) closeCluster();
    const taken = new Set(active.map(({ level }) => level));
    let level = 0;
    while (taken.has(level)) level++;
    active.push({ until: Date.parse(item.endsAt), level });
    cluster.push({ item, level, levels: 1 });
  }
  closeCluster();
  return placed;
}
