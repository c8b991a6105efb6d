// The signed-in account as the service knows it, and the copy that the device keeps of it.

import { call, tenantClient } from '#/api/client';
import { isRecord } from '#/api/problems';
import { storage } from '#/platform/storage/storage';

/** A legal document that the person must accept before going on. */
export type PendingLegalDocument = {
  kind: string;
  version: string;
  scope: 'SCHOOL' | 'PERSONAL';
  versionId: string;
};

/** One school of the account, as the service lists it. */
export type ServerMembership = {
  subdomain: string;
  tenantId: string;
  userId: string;
  roles: string[];
  tenantName?: string;
};

/** The account as the service describes it for one school. Fields beyond the known ones stay in it. */
export type SessionUser = {
  userId: string;
  tenantId: string;
  subdomain: string;
  roles: string[];
  memberships: ServerMembership[];
  email: string;
  fullName: string;
  pendingLegalAcceptance?: PendingLegalDocument[];
  features?: string[];
};

/** One school of the account, as the app holds it. `uid` is known once a school is chosen. */
export type Membership = { sub: string; tid: string; uid?: string; roles: string[]; name?: string };

export const fetchSession = (sub: string | null): Promise<unknown> => call(tenantClient(sub).GET('/me'));

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

/** Checks the reply of "/me". A missing name does not lock anyone out; a missing id or role list does. */
export function sessionUserOf(reply: unknown): SessionUser {
  const user = isRecord(reply) ? reply.user : undefined;
  if (!isRecord(user)) {
    const contents = isRecord(reply) ? Object.keys(reply).join(',') || 'pusty obiekt' : String(reply);
    throw new Error(`GET /me: brak pola user w odpowiedzi (${contents})`);
  }
  for (const field of ['userId', 'tenantId', 'subdomain'])
    if (typeof user[field] !== 'string') throw new Error(`GET /me: brak pola user.${field}`);
  if (!Array.isArray(user.roles)) throw new Error('GET /me: brak pola user.roles');
  return {
    ...(user as SessionUser),
    email: textOf(user.email),
    fullName: textOf(user.fullName),
    memberships: Array.isArray(user.memberships) ? user.memberships : [],
  };
}

export const membershipOf = ({ subdomain, tenantId, userId, roles, tenantName }: ServerMembership): Membership => ({
  sub: subdomain,
  tid: tenantId,
  uid: userId,
  roles,
  name: tenantName,
});

const SESSION_KEY = 'pelvan.session';

/** The user that was kept; a damaged copy counts as none. */
export async function loadCachedMe(): Promise<SessionUser | null> {
  try {
    const user = sessionUserOf({ user: JSON.parse((await storage.get(SESSION_KEY)) ?? 'null') });
    return user.memberships.every(isRecord) ? user : null;
  } catch {
    return null;
  }
}

/** Keeps the user for the next start; null forgets the one that was kept. Never fails. */
export async function saveCachedMe(user: SessionUser | null): Promise<void> {
  await (user ? storage.set(SESSION_KEY, JSON.stringify(user)) : storage.remove(SESSION_KEY)).catch(() => {});
}
