// What it means that the session could not be loaded.

import { errorMessage } from '#/api/error-text';
import { ApiError, messageOf } from '#/api/problems';
import type { Membership, ServerMembership } from './user';

/** What the screen of a session that could not be loaded shows. */
export type SessionFailure = { message: string; code?: string; status?: number; detail?: string };

type SessionFailureClass =
  /** The account has several schools, and none was named. */
  | 'ambiguous'
  /** The account has no school yet. */
  | 'none'
  /** The selected school is not one of the account's. */
  | 'reselect'
  /** Go on with the user that is held. */
  | 'ignore'
  | 'error';

export function classifySessionFailure(
  failure: unknown,
  { hasTenant, holdsSession }: { hasTenant: boolean; holdsSession: boolean },
): SessionFailureClass {
  const code = failure instanceof ApiError && failure.status === 403 ? failure.code : undefined;
  if (code === 'tenant_ambiguous') return 'ambiguous';
  if (code === 'tenant_context_missing') return 'none';
  if (hasTenant && (code === 'tenant_host_mismatch' || code === 'tenant_select_mismatch')) return 'reselect';
  return holdsSession ? 'ignore' : 'error';
}

/** The schools to choose from, which an "ambiguous" failure brings along. */
export function choicesOf(failure: unknown): Membership[] {
  const { memberships } = ((failure instanceof ApiError && failure.body) || {}) as { memberships?: unknown };
  if (!Array.isArray(memberships)) return [];
  return (memberships as Partial<ServerMembership>[]).flatMap((entry) =>
    entry?.subdomain && entry.tenantId
      ? { sub: entry.subdomain, tid: entry.tenantId, roles: entry.roles ?? [], name: entry.tenantName }
      : [],
  );
}

export function describeSessionFailure(failure: unknown): SessionFailure {
  const message = errorMessage(failure, 'Nie udało się pobrać danych konta. Spróbuj ponownie.');
  if (!(failure instanceof ApiError)) return { message, detail: messageOf(failure) };
  return { message, status: failure.status, ...(failure.code && { code: failure.code }) };
}

/** Which screen stands between a signed-in person and the app, if any. */
export function sessionGate({
  needsTenantChoice,
  sessionError,
  hasUser,
}: {
  needsTenantChoice: boolean;
  sessionError: boolean;
  hasUser: boolean;
}): 'picker' | 'error' | null {
  if (needsTenantChoice) return 'picker';
  if (hasUser) return null;
  return sessionError ? 'error' : 'picker';
}
