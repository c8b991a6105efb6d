import { appClient, call, idem } from '#/api/client';

export type AccountDeletionRequest = {
  requestId: string;
  /** An ISO instant. */
  createdAt: string;
};

/** Asks the school to delete the account. Repeated with the same key, it is one request. */
export async function requestAccountDeletion(body: { reason?: string }, key?: string): Promise<AccountDeletionRequest> {
  const reply = await call<{ id: string; requestedAt: string }>(
    appClient().POST('/me/account-deletion', { params: { header: idem(key) }, body }),
  );
  return { requestId: reply.id, createdAt: reply.requestedAt };
}
