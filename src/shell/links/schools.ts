// Links and notifications belong to a school, which need not be the one that is open.

import type { Membership } from '#/session/user';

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
