// The signed-in person: who they are in this school, and the school itself.

import type { ServerMembership, SessionUser } from '#/session/user.ts';
import { iso, newId, onReset, Problem, routes, storageOf } from '../base/index.ts';
import { pendingDocuments } from './legal.ts';
import { users, type AccountName, type User } from './people.ts';

const membershipsOf = (account: User['account']): ServerMembership[] =>
  users
    .filter((one) => one.account === account)
    .map(({ id, roles, school }) => ({
      subdomain: school.subdomain,
      tenantId: school.id,
      userId: id,
      roles,
      tenantName: school.name,
    }));

/** The user that an account is in the school it names, or in its only one. */
export function enter(account: AccountName, subdomain?: string): User {
  const mine = users.filter((one) => one.account === account);
  if (subdomain) {
    const me = mine.find(({ school }) => school.subdomain === subdomain);
    if (!me) throw new Problem(403, 'tenant_host_mismatch');
    return me;
  }
  const [me, ...others] = mine;
  if (!me) throw new Problem(403, 'tenant_context_missing');
  if (others.length === 0) return me;
  throw new Problem(403, 'tenant_ambiguous', {
    memberships: membershipsOf(account).map((one) => ({ ...one, userId: undefined })),
  });
}

const sessionUser = (me: User): SessionUser => ({
  userId: me.id,
  tenantId: me.school.id,
  subdomain: me.school.subdomain,
  roles: me.roles,
  memberships: membershipsOf(me.account),
  email: me.email,
  fullName: me.fullName,
  pendingLegalAcceptance: pendingDocuments(me),
  features: ['CODE_TASKS'],
});

const deletionRequests = new Map<string, string>();
onReset(() => deletionRequests.clear());

export const accountRoutes = routes()
  .get('/me', (c) => c.json({ user: sessionUser(c.var.me) }))

  .post('/me/account-deletion', (c) => {
    const { id } = c.var.me;
    const createdAt = deletionRequests.get(id);
    if (createdAt) throw new Problem(409, 'deletion_already_requested', { createdAt });
    const requestedAt = iso();
    deletionRequests.set(id, requestedAt);
    return c.json({ id: newId(), requestedAt }, 201);
  })

  .get('/tenant', (c) => {
    const { id, name, subdomain } = c.var.me.school;
    return c.json({ id, name, subdomain });
  })

  .get('/tenant/storage', (c) => c.json(storageOf(c.var.me.school)));
