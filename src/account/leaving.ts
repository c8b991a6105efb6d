// The ways out of a school. All ask first when something would be lost.

import { unsent } from '#/api/unsent';
import { callWarning } from '#/live/call';
import { attachmentStore } from '#/messaging/drafts/store';
import { confirm } from '#/platform/dialogs';
import { hasUnsavedInput } from '#/platform/window/unsaved';
import { useAuth } from '#/session/auth';

const hasUnsentMessages = () => attachmentStore.allOutbox().some(({ serverId }) => !serverId);
const hasTypedWork = () => unsent.isAny() || attachmentStore.hasDrafts() || hasUnsavedInput();

/** What a question says before a person leaves a school: all that would be lost. */
export const lossWarning = (): string | undefined =>
  [
    hasUnsentMessages() && 'Wiadomości, które jeszcze się nie wysłały, zostaną usunięte z tego telefonu.',
    hasTypedWork() && 'Niewysłane teksty, pliki i zmiany przepadną.',
    callWarning(),
  ]
    .filter(Boolean)
    .join('\n\n') || undefined;

const asksToSignOut = (message = lossWarning()) =>
  confirm({ title: 'Wylogować się?', message, confirm: 'Wyloguj', cancel: 'Zostań', destructive: true });

/** Signs out after a question. */
export function useSignOut() {
  const { signOut } = useAuth();
  return async () => {
    if (await asksToSignOut()) await signOut();
  };
}

/** Signs out from where there is little else to do: at once, if nothing gets lost. */
export function useQuickSignOut() {
  const { signOut } = useAuth();
  return async () => {
    if (!lossWarning() || (await asksToSignOut())) await signOut();
  };
}

/** Leads to the choice of a school. */
export function useChangeSchool() {
  const { clearTenant } = useAuth();
  return async () => {
    const message = lossWarning();
    const isSure =
      !message || (await confirm({ title: 'Zmienić szkołę?', message, confirm: 'Zmień', destructive: true }));
    if (isSure) await clearTenant();
  };
}
