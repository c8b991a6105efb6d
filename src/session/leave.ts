// A stay in a school has two endings. Whoever leaves takes everything along. When the service has ended it, nobody
// asked for that: what the person has not sent yet waits on the device until they sign in again, or somebody else does.

import { writesFinished } from '#/api/stay';
import { unsent } from '#/api/unsent';
import { clearAttachmentCache } from '#/files/open/download-cache';
import { forgetPickedFiles } from '#/files/pick';
import { forgetStudentFiles } from '#/files/student/forms';
import { resetChosenCourse } from '#/learning/course/chosen';
import { forgetPlaces } from '#/learning/notes/places';
import { forgetChoices } from '#/live/lobby/choices';
import { attachmentStore } from '#/messaging/drafts/store';
import { clearOutboxStorage } from '#/messaging/outbox/keeping';
import { clearImageCaches } from '#/platform/files/images';
import { storage } from '#/platform/storage/storage';
import { clearTray, forgetTap } from '#/platform/system/push';
import { resetActivation } from '#/shell/gates/activation';
import { forgetNames } from './people/names';
import { leaveAddress, unregisterPush } from './push';
import { saveCachedMe, type SessionUser } from './user';

type Store = () => Promise<void> | void;

/** What the school can give again, and what only mattered while the person was here. */
const COPIES: readonly Store[] = [
  () => attachmentStore.reset(),
  forgetStudentFiles,
  forgetNames,
  forgetPlaces,
  resetActivation,
  () => saveCachedMe(null),
  clearAttachmentCache,
  clearImageCaches,
  clearTray,
];

/** What exists nowhere else, and where to go on from. */
const WORK: readonly Store[] = [
  unsent.clear,
  clearOutboxStorage,
  forgetPickedFiles,
  resetChosenCourse,
  forgetChoices,
  forgetTap,
];

/** All begin at once, and with what they hold in memory: nobody may see it while the device is still busy. */
async function forget(stores: readonly Store[]): Promise<void> {
  await Promise.allSettled(stores.map(async (store) => store()));
}

/** Removes all that a person leaves on the device. Never fails. */
export const clearLocalFiles = () => forget([...COPIES, ...WORK]);

/** Says whose work the device holds. It goes first when they leave, so that an app closed on the way out keeps none. */
const OWNER = 'pelvan.stay';
const ownerOf = ({ tenantId, userId }: SessionUser) => `${tenantId}/${userId}`;
const readOwner = () => storage.get(OWNER).catch(() => null);

/**
 * Before a sign-out or another school: what was saved last is finished, the schools stop sending notifications, and
 * once `end` has ended the stay the device keeps nothing.
 */
export async function leaveSchools(subs: readonly (string | null)[], end: () => void): Promise<void> {
  await storage.remove(OWNER).catch(() => {});
  await Promise.all([writesFinished(), unregisterPush(subs)]);
  end();
  // Work that is refused now goes on to its next step at once. By the next turn of the event loop all of it has ended.
  await new Promise((resolve) => setTimeout(resolve));
  await clearLocalFiles();
}

/** After the service has ended a stay. Gives whether somebody's work still waits for them. */
export async function restWork(): Promise<boolean> {
  unsent.rest();
  const [owner] = await Promise.all([readOwner(), forget(COPIES)]);
  if (owner === null) await forget(WORK);
  return owner !== null;
}

/** Before anything shows to a person: what somebody else has left is deleted, their own work waits. */
export async function takeOver(me: SessionUser): Promise<void> {
  const owner = await readOwner();
  if (owner === ownerOf(me)) return;
  if (owner !== null) await Promise.all([clearLocalFiles(), leaveAddress()]);
  await storage.set(OWNER, ownerOf(me)).catch(() => {});
}
