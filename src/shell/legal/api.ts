import { appClient, call } from '#/api/client';
import type { PendingLegalDocument } from '#/session/user';

type LegalDocument = { title: string; version: string; draft: boolean; contentHtml: string };

export const getLegalDocument = ({ kind, version }: PendingLegalDocument) =>
  call<LegalDocument>(appClient().GET('/public/legal/{kind}/{version}', { params: { path: { kind, version } } }));

const versionIdsByScope = (pending: readonly PendingLegalDocument[], scope: PendingLegalDocument['scope']) =>
  pending.filter((one) => one.scope === scope).map(({ versionId }) => versionId);

/** First what is accepted for the school, then the person's own consents. */
export async function acceptLegal(pending: readonly PendingLegalDocument[]): Promise<void> {
  const school = versionIdsByScope(pending, 'SCHOOL');
  const personal = versionIdsByScope(pending, 'PERSONAL');
  if (school.length > 0) await call(appClient().POST('/tenant/legal/accept', { body: { versionIds: school } }));
  if (personal.length > 0) await call(appClient().POST('/me/legal-consents', { body: { versionIds: personal } }));
}
