import { plural } from '../dates';

/** What a tab says about the new things behind it: a count, or a text such as "99+". */
export type NavBadge = number | string | undefined;

/** A count in as little room as a badge has. */
export const badgeLabel = (count: number): number | '99+' | undefined =>
  count > 99 ? '99+' : Math.max(0, count) || undefined;

export const hasBadge = (badge: NavBadge): badge is number | string =>
  badge !== undefined && badge !== 0 && badge !== '';

/** "Wiadomości, 3 nowe": the tab's name for screen readers. */
export function tabLabel(title: string, badge: NavBadge): string {
  if (!hasBadge(badge)) return title;
  const count = Number.parseInt(String(badge), 10);
  if (Number.isNaN(count)) return `${title}, ${badge}`;
  if (typeof badge === 'string' && badge.endsWith('+')) return `${title}, ${badge} nowych`;
  return `${title}, ${plural(count, 'nowa', 'nowe', 'nowych')}`;
}
