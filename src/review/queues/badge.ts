/** How many works and reports wait for a review. None come in yet. */
export const useReviewBadge = (_enabled: boolean): number => 0;

/** A count as a tab shows it. */
export const badgeLabel = (count: number): number | '99+' | undefined =>
  count > 99 ? '99+' : Math.max(0, count) || undefined;
