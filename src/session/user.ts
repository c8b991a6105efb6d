/** A legal document that the person must accept before going on. */
export type PendingLegalDocument = {
  kind: string;
  version: string;
  scope: 'SCHOOL' | 'PERSONAL';
  versionId: string;
};

/** One school of the account, as the server lists it. */
export type ServerMembership = {
  subdomain: string;
  tenantId: string;
  userId: string;
  roles: string[];
  tenantName?: string;
};

/** The account as the server describes it for one school. Fields beyond the known ones stay in it. */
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
