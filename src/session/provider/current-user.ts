/*
 * Turns the account the service gives into the user that `useAuth` hands out, with initials and
 * role flags worked out from it.
 */
import type { CurrentUser } from '../auth';
import { initialsOf } from '../people/initials';
import { ADMIN_ROLES, roleFor, STAFF_ROLES } from '../roles';
import type { SessionUser } from '../user';

export function currentUserOf(me: SessionUser): CurrentUser {
  const { userId, email, fullName, tenantId, roles } = me;
  // One matching role is enough, and asking for none gives false.
  const hasRole = (...wanted: readonly string[]) => wanted.some((role) => roles.includes(role));
  return {
    sub: userId,
    uid: userId,
    username: email,
    email,
    name: fullName,
    initials: initialsOf(fullName),
    tenantId,
    roles,
    hasRole,
    isStaff: hasRole(...STAFF_ROLES),
    isAdmin: hasRole(...ADMIN_ROLES),
    isBilling: roleFor(roles) === 'billing',
    pendingLegalAcceptance: me.pendingLegalAcceptance ?? [],
    features: me.features ?? [],
  };
}
