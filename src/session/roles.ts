export const TENANT_ROLES = ['TENANT_OWNER', 'TENANT_ADMIN', 'TEACHER', 'STUDENT', 'BILLING_MANAGER'] as const;
export const STAFF_ROLES = ['TENANT_OWNER', 'TENANT_ADMIN', 'TEACHER'] as const;
export const ADMIN_ROLES = ['TENANT_OWNER', 'TENANT_ADMIN'] as const;

/** The one role that decides what a person's app looks like. */
export type AppRole = 'owner' | 'admin' | 'instructor' | 'billing' | 'student';

export function roleFor(roles: readonly string[]): AppRole {
  if (roles.includes('TENANT_OWNER')) return 'owner';
  if (roles.includes('TENANT_ADMIN')) return 'admin';
  if (roles.includes('TEACHER')) return 'instructor';
  return roles.includes('BILLING_MANAGER') && !roles.includes('STUDENT') ? 'billing' : 'student';
}

export const roleOf = (user: { roles: readonly string[] } | null) => roleFor(user?.roles ?? []);

export const ROLE_LABEL: Record<AppRole, string> = {
  owner: 'Właściciel',
  admin: 'Administrator',
  instructor: 'Nauczyciel',
  billing: 'Finanse',
  student: 'Uczeń',
};

/** What a role of the service is called; one that this app doesn't know keeps its code. */
export const roleLabel = (role: string) =>
  TENANT_ROLES.some((known) => known === role) ? ROLE_LABEL[roleFor([role])] : role;
