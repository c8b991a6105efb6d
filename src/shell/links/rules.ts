// From an address of the service to a screen of the app and the school that it speaks of, which need not be the one
// that is open.

import { appRouteForWebPath } from '#/notifications/paths';
import type { Membership } from '#/session/user';

/** `tenantSub` is the school that the link names, if it names one. */
export type IncomingLink = { href: string; tenantSub: string | null };

const WEB_ADDRESS = /^https?:\/\/([^/?#]*)([^?#]*)(?:\?([^#]*))?/i;
const SCHOOL_LABEL = /^[a-z0-9](?:[a-z0-9-]{0,61}[a-z0-9])?$/;
/** Hosts of the service itself, never a school. */
const RESERVED_LABELS = new Set(['www', 'app', 'api', 'auth', 'console', 'downloads', 'status']);

/** The label in front of the apex domain, empty for the apex itself; null for a host of someone else. */
function labelOf(host: string, apex: string): string | null {
  const name = host.toLowerCase().replace(/:\d*$/, '').replace(/\.$/, '');
  const domain = apex.toLowerCase();
  if (name === domain) return '';
  const label = name.endsWith(`.${domain}`) ? name.slice(0, -domain.length - 1) : '';
  return label && !label.includes('.') ? label : null;
}

function schoolInQuery(query: string): string | null {
  const label = new URLSearchParams(query).get('szkola')?.toLowerCase() ?? '';
  return SCHOOL_LABEL.test(label) && !RESERVED_LABELS.has(label) ? label : null;
}

/** Null for an address that is none of the service's. */
export function mapIncomingLink(url: string, apex: string): IncomingLink | null {
  const [, host = '', path = '', query = ''] = WEB_ADDRESS.exec(url.trim()) ?? [];
  const label = host && labelOf(host, apex);
  if (label === null || !host) return null;
  const tenantSub = label && !RESERVED_LABELS.has(label) ? label : schoolInQuery(query);
  return { href: appRouteForWebPath(path || '/', query), tenantSub };
}

type Resolution = { navigate: string | null; pending: IncomingLink | null };

/** A link of another school waits until the person has agreed to change to it. */
export function resolveIncomingLink(
  link: IncomingLink,
  storedSub: string | null | undefined,
  initial: boolean,
): Resolution {
  if (link.tenantSub && link.tenantSub !== storedSub) return { navigate: initial ? '/' : null, pending: link };
  return { navigate: link.href, pending: null };
}

/** What to do for a link or a notification of a school. */
export type TenantDecision =
  | { kind: 'open' }
  /** Another school of this person: ask before changing to it. */
  | { kind: 'switch'; membership: Membership }
  /** A school that this account has no way into. */
  | { kind: 'foreign' };

export function pushTenantDecision(
  data: Record<string, unknown>,
  currentTenantId: string | null | undefined,
  memberships: readonly Membership[],
): TenantDecision {
  const { tenantId } = data;
  if (typeof tenantId !== 'string' || !tenantId || !currentTenantId || tenantId === currentTenantId)
    return { kind: 'open' };
  const membership = memberships.find(({ tid }) => tid === tenantId);
  return membership ? { kind: 'switch', membership } : { kind: 'foreign' };
}

export function linkTenantDecision(
  tenantSub: string | null,
  currentTenantId: string | null | undefined,
  memberships: readonly Membership[],
): TenantDecision {
  if (!tenantSub || memberships.length === 0) return { kind: 'open' };
  const membership = memberships.find(({ sub }) => sub.toLowerCase() === tenantSub.toLowerCase());
  return membership
    ? pushTenantDecision({ tenantId: membership.tid }, currentTenantId, memberships)
    : { kind: 'foreign' };
}
