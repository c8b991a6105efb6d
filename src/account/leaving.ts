// The ways out of a school. All ask first when something would be lost.
import { unsentWarning } from '#/messaging/outbox/unsent';
import { confirm } from '#/platform/dialogs';
import { useAuth } from '#/session/auth';

const asksToSignOut = (message = unsentWarning()) =>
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
    if (!unsentWarning() || (await asksToSignOut())) await signOut();
  };
}

/** Leads to the choice of a school. */
export function useChangeSchool() {
  const { clearTenant } = useAuth();
  return async () => {
    const message = unsentWarning();
    const isSure =
      !message || (await confirm({ title: 'Zmienić szkołę?', message, confirm: 'Zmień', destructive: true }));
    if (isSure) await clearTenant();
  };
}
