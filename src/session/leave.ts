import { clearAttachmentCache } from '../files/download-cache';
import { attachmentStore } from '../messaging/drafts/store';
import { clearOutboxStorage } from '../messaging/outbox/storage';
import { clearImageCaches } from '../platform/images';
import { unregisterPush } from './push';

/** Removes what a person leaves on the device in a school: files, drafts, unsent messages, pictures. Never fails. */
export async function clearLocalFiles(): Promise<void> {
  const steps = [clearAttachmentCache, async () => attachmentStore.reset(), clearOutboxStorage, clearImageCaches];
  for (const step of steps) await step().catch(() => {});
}

/** Before a sign-out or another school: the schools stop sending notifications, and the device keeps nothing. */
export async function leaveSchools(subs: readonly (string | null)[]): Promise<void> {
  await unregisterPush(subs);
  await clearLocalFiles();
}
