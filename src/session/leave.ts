import { writesFinished } from '#/api/stay';
import { unsent } from '#/api/unsent';
import { clearAttachmentCache } from '#/files/open/download-cache';
import { attachmentStore } from '#/messaging/drafts/store';
import { clearOutboxStorage } from '#/messaging/outbox/storage';
import { clearImageCaches } from '#/platform/files/images';
import { forgetNames } from './people/names';
import { unregisterPush } from './push';

/** Removes what a person leaves on the device in a school: files, drafts, unsent messages, pictures, names. Never
 * fails. */
export async function clearLocalFiles(): Promise<void> {
  const steps = [
    clearAttachmentCache,
    async () => attachmentStore.reset(),
    unsent.clear,
    clearOutboxStorage,
    clearImageCaches,
    forgetNames,
  ];
  for (const step of steps) await step().catch(() => {});
}

/**
 * Before a sign-out or another school: what was saved last is finished, the schools stop sending notifications, and once
 * `end` has ended the stay the device keeps nothing.
 */
export async function leaveSchools(subs: readonly (string | null)[], end: () => void): Promise<void> {
  await Promise.all([writesFinished(), unregisterPush(subs)]);
  end();
  // Work that is refused now goes on to its next step at once. By the next turn of the event loop all of it has ended.
  await new Promise((resolve) => setTimeout(resolve));
  await clearLocalFiles();
}
